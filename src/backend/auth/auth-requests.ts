import { decodeBase64 } from '../../core/base64';
import { asRecord } from '../../core/json';
import { runWithin } from '../../core/run-within';
import { AuthError } from '../errors';
import { sendJson, type BackendSite, type JsonRequest } from '../http';
import type { BackendUser } from './auth';

/** Other calls wait for a new token, so an answer that got lost on the way must not hold them for minutes. */
const AUTH_TIMEOUT_MS = 15_000;

export const REFRESH_PATH = 'token?grant_type=refresh_token';

/** What a sign-in, a code or a refresh token is exchanged for. */
export interface Tokens {
  readonly accessToken: string;
  readonly refreshToken: string;
  /** By the phone's own clock, in milliseconds, since it may differ from the backend's. */
  readonly expiresAt: number;
  readonly user: BackendUser;
  /** The outside provider's own token, which comes only with the exchange after its consent. */
  readonly providerToken: string | undefined;
}

/** Gives the answer's JSON, or throws an AuthError or an OfflineError. */
export async function requestAuth(site: BackendSite, request: JsonRequest): Promise<unknown> {
  const { status, isOk, body } = await runWithin({ timeoutMs: AUTH_TIMEOUT_MS }, (signal) =>
    sendJson(site, {
      ...request,
      path: `/auth/v1/${request.path}`,
      headers: { 'x-supabase-api-version': '2024-01-01' },
      signal,
    }),
  );
  if (isOk) return body;
  const answer = asRecord(body);
  const code = [answer['error_code'], answer['code'], answer['error']].find(isText) ?? '';
  const message = [answer['msg'], answer['message'], answer['error_description']].find(isText);
  // A page in place of JSON comes from something in between, such as the sign-in page of a public network.
  const isRetryable = status >= 500 || body === undefined;
  throw new AuthError(code, message ?? `Status ${status}`, status, isRetryable);
}

export async function requestTokens(
  site: BackendSite,
  path: string,
  body: Readonly<Record<string, unknown>>,
): Promise<Tokens> {
  const answer = asRecord(await requestAuth(site, { method: 'POST', path, body }));
  const accessToken = answer['access_token'];
  const refreshToken = answer['refresh_token'];
  const user = readUser(answer['user']);
  if (!isText(accessToken) || !isText(refreshToken) || user === undefined) throw createUnreadable();
  const providerToken = answer['provider_token'];
  return {
    accessToken,
    refreshToken,
    expiresAt: Date.now() + Number(answer['expires_in']) * 1000,
    user,
    providerToken: isText(providerToken) ? providerToken : undefined,
  };
}

export async function requestUser(site: BackendSite, request: JsonRequest): Promise<BackendUser> {
  const user = readUser(await requestAuth(site, request));
  if (user === undefined) throw createUnreadable();
  return user;
}

export function createMissingSession(): AuthError {
  return new AuthError('', 'Auth session missing!', 400, false);
}

/** The session of an access token. It stays the same over refreshes. */
export function readSessionId(accessToken: string): string | undefined {
  const [, claims, signature, ...rest] = accessToken.split('.');
  if (claims === undefined || signature === undefined || rest.length > 0) return undefined;
  try {
    const bytes = decodeBase64(claims.replaceAll('-', '+').replaceAll('_', '/'));
    const text = new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    const id = asRecord(JSON.parse(text))['session_id'];
    return isText(id) ? id : undefined;
  } catch {
    return undefined;
  }
}

export function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

function readUser(value: unknown): BackendUser | undefined {
  const user = asRecord(value);
  const id = user['id'];
  if (!isText(id)) return undefined;
  const identities = Array.isArray(user['identities']) ? user['identities'].map(asRecord) : [];
  return {
    id,
    email: readText(user['email']),
    emailConfirmedAt: readText(user['email_confirmed_at']),
    newEmail: readText(user['new_email']),
    isAnonymous: user['is_anonymous'] === true,
    identities: identities.map((identity) => ({
      identityId: String(identity['identity_id']),
      provider: String(identity['provider']),
      data: asRecord(identity['identity_data']),
    })),
    metadata: asRecord(user['user_metadata']),
  };
}

function readText(value: unknown): string | undefined {
  return isText(value) ? value : undefined;
}

/** An answer that is no answer says nothing about the session, so the same call may work later. */
function createUnreadable(): AuthError {
  return new AuthError('', 'Unreadable answer', undefined, true);
}
