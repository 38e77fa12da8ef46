/*
 * Signs claims into three-part tokens and turns the headers of a request back into a caller.
 * Reading recomputes the signature with the key of the same instance, so a token holds only for
 * the Tokens object that created it. A request without a session gives NOBODY, while a bad or
 * expired token ends in a thrown Refusal.
 */
import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { NOBODY, type Caller } from './area.ts';
import type { Clock } from './clock.ts';
import { Refusal, type BackendRequest } from './http.ts';

export interface Claims {
  readonly sub: string;
  readonly session_id: string;
  /** Seconds since 1970. */
  readonly exp: number;
}

/** Signs access tokens (JSON Web Tokens) and reads them again. */
export class Tokens {
  /**
   * Drawn anew for each instance, so tokens from before a restart are refused as invalid.
   */
  readonly #secret = randomBytes(32);
  readonly #clock: Clock;

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  create(
    claims: Omit<Claims, 'exp'> & Readonly<Record<string, unknown>>,
    lifetimeSeconds: number,
  ): string {
    // The clock gives milliseconds and the claims hold whole seconds: 5900 with a lifetime of 60
    // gives iat 5 and exp 65.
    const issuedAt = Math.floor(this.#clock.now() / 1000);
    const times = { iat: issuedAt, exp: issuedAt + lifetimeSeconds };
    // The times come last, so an iat or exp among the claims can't replace them.
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ ...claims, ...times })}`;
    return `${content}.${this.#sign(content).toString('base64url')}`;
  }

  readCallerOf({ headers }: BackendRequest): Caller {
    const token = headers.authorization?.replace(/^Bearer /, '');
    return this.readCaller(token, String(headers['apikey']));
  }

  /** Without a session the client sends its public key in the token's place. */
  readCaller(token: string | undefined, publicKey: string | undefined): Caller {
    if (token === undefined || token === publicKey) return NOBODY;
    const claims = this.#read(token);
    if (claims === undefined) throw refuseToken('JWT invalid');
    if (claims.exp * 1000 <= this.#clock.now()) throw refuseToken('JWT expired');
    return { userId: claims.sub, sessionId: claims.session_id };
  }

  #read(token: string): Claims | undefined {
    const [header, payload, signature, ...others] = token.split('.');
    if (payload === undefined || signature === undefined || others.length > 0) return undefined;
    const expected = this.#sign(`${header}.${payload}`);
    const given = Buffer.from(signature, 'base64url');
    // timingSafeEqual throws for buffers of different lengths, so the lengths are compared first.
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
    return JSON.parse(Buffer.from(payload, 'base64url').toString()) as Claims;
  }

  #sign(content: string): Buffer {
    return createHmac('sha256', this.#secret).update(content).digest();
  }
}

function encode(value: unknown): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

function refuseToken(message: string): Refusal {
  return new Refusal(401, 'PGRST301', message);
}
