import { Emitter } from '../../core/stream';
import { AuthError, EdgeFunctionError, RequestError } from '../errors';
import type { BackendSite } from '../http';
import type { AuthChange, BackendSession, BackendUser, ProviderToken } from './auth';
import {
  createMissingSession,
  isText,
  readSessionId,
  REFRESH_PATH,
  requestTokens,
} from './auth-requests';

/** The app and the room panel are two pages with one storage, and this is how they share the session. */
export type SessionStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

export interface StoredSession {
  readonly accessToken: string;
  readonly refreshToken: string;
  readonly expiresAt: number;
  readonly user: BackendUser;
  readonly providerToken?: ProviderToken | undefined;
}

const STORAGE_KEY = 'quorvel.session';

/** A call that leaves with an older token may arrive after its end. */
const TRAVEL_TIME_MS = 10_000;

/** Renewing early leaves several tries, and the realtime connection never holds an expired token. */
const RENEW_AHEAD_MS = 120_000;

/** Only these words of the backend end a session. Everything else may be over in a moment. */
const END_OF_SESSION = new Set([
  'refresh_token_not_found',
  'refresh_token_already_used',
  'session_not_found',
  'session_expired',
  'user_not_found',
  'user_banned',
]);

/**
 * Holds the session, mirrored from the storage so that it can be read without waiting. Nothing but the user's own
 * sign-out and a refusal by the backend ends it; a network that fails never does.
 */
export class SessionKeeper {
  readonly changes = new Emitter<AuthChange>();
  readonly #site: BackendSite;
  readonly #storage: SessionStorage;
  #text: string | null = null;
  #stored: StoredSession | undefined;
  #session: BackendSession | undefined;
  #renewal: Promise<StoredSession> | undefined;

  constructor(site: BackendSite, storage: SessionStorage) {
    this.#site = site;
    this.#storage = storage;
    this.#text = storage.getItem(STORAGE_KEY);
    this.#mirror(parseSession(this.#text));
  }

  get stored(): StoredSession | undefined {
    return this.#stored;
  }

  get session(): BackendSession | undefined {
    return this.#session;
  }

  get isExpired(): boolean {
    return this.#stored !== undefined && endsWithin(this.#stored, 0);
  }

  /** Takes over what the other page has stored meanwhile. */
  sync(): void {
    const text = this.#storage.getItem(STORAGE_KEY);
    if (text === this.#text) return;
    this.#text = text;
    this.#replace(parseSession(text), false);
  }

  save(next: StoredSession, isRecovery = false): BackendSession {
    this.#write(JSON.stringify(next));
    this.#replace(next, isRecovery);
    return this.#session!;
  }

  clear(): void {
    this.#write(null);
    this.#replace(undefined, false);
  }

  /** A token that works now, renewed if need be; undefined when nobody is signed in. */
  async freshToken(): Promise<string | undefined> {
    this.sync();
    const stored = this.#stored;
    if (stored === undefined || !endsWithin(stored, TRAVEL_TIME_MS)) return stored?.accessToken;
    return (await this.renew()).accessToken;
  }

  /**
   * Asks with a token that works. The phone's clock may be wrong, so the backend has the last word: a call that it
   * refused for an expired token had no effect, and is made once more with a new one.
   */
  async askWithToken<Answer>(ask: (token: string | undefined) => Promise<Answer>): Promise<Answer> {
    const token = await this.freshToken();
    const userId = this.#session?.user.id;
    try {
      return await ask(token);
    } catch (error) {
      if (token === undefined || !isTokenRefused(error)) throw error;
      if (this.#stored?.accessToken === token) this.#stored = { ...this.#stored, expiresAt: 0 };
      const newToken = await this.freshToken();
      // What one user asked for must not happen in the name of the next.
      if (this.#session?.user.id !== userId) throw error;
      return ask(newToken);
    }
  }

  async renewIfDue(): Promise<void> {
    this.sync();
    if (this.#stored !== undefined && endsWithin(this.#stored, RENEW_AHEAD_MS)) await this.renew();
  }

  /** All who ask while a renewal is under way share it. */
  renew(): Promise<StoredSession> {
    this.#renewal ??= this.#renew().finally(() => {
      this.#renewal = undefined;
    });
    return this.#renewal;
  }

  /** For a call with the session's token that was refused: the session may be what the backend no longer knows. */
  noteRefusal(error: unknown, token: string): void {
    if (isEndOfSession(error) && this.#stored?.accessToken === token) this.clear();
  }

  async #renew(): Promise<StoredSession> {
    // The backend ends a session whose long used tokens turn up again, so the other page's newest one counts.
    this.sync();
    const before = this.#stored;
    if (before === undefined) throw createMissingSession();
    const isReplaced = (): boolean => {
      this.sync();
      return this.#stored?.refreshToken !== before.refreshToken;
    };
    try {
      const body = { refresh_token: before.refreshToken };
      const tokens = await requestTokens(this.#site, REFRESH_PATH, body);
      // Who signed out or in meanwhile must not be overruled by a late answer.
      if (!isReplaced()) this.save({ ...tokens, providerToken: undefined });
    } catch (error) {
      // The other page may have renewed the session with the same refresh token, and been faster.
      if (!isReplaced()) {
        const isUsable = !endsWithin(this.#stored ?? before, 0);
        if (isEndOfSession(error) && !isUsable) this.clear();
        throw error;
      }
    }
    if (this.#stored === undefined) throw createMissingSession();
    return this.#stored;
  }

  #write(text: string | null): void {
    try {
      if (text === null) this.#storage.removeItem(STORAGE_KEY);
      else this.#storage.setItem(STORAGE_KEY, text);
    } catch {
      // A full storage costs the session only at the next start.
    }
    this.#text = this.#storage.getItem(STORAGE_KEY);
  }

  #replace(next: StoredSession | undefined, isRecovery: boolean): void {
    const formerUserId = this.#session?.user.id;
    const session = this.#mirror(next);
    if (session === undefined) {
      if (formerUserId !== undefined) this.changes.emit({ type: 'signedOut' });
    } else if (isRecovery) this.changes.emit({ type: 'passwordRecovery', session });
    else if (formerUserId !== session.user.id) this.changes.emit({ type: 'signedIn', session });
    else this.changes.emit({ type: 'updated', session });
  }

  #mirror(stored: StoredSession | undefined): BackendSession | undefined {
    this.#stored = stored;
    this.#session = stored && {
      accessToken: stored.accessToken,
      sessionId: readSessionId(stored.accessToken),
      user: stored.user,
    };
    return this.#session;
  }
}

export function isEndOfSession(error: unknown): boolean {
  return error instanceof AuthError && !error.isRetryable && END_OF_SESSION.has(error.code);
}

function isTokenRefused(error: unknown): boolean {
  if (error instanceof AuthError) return error.code === 'bad_jwt';
  return (
    (error instanceof RequestError || error instanceof EdgeFunctionError) && error.status === 401
  );
}

function endsWithin({ expiresAt }: StoredSession, marginMs: number): boolean {
  return expiresAt - Date.now() <= marginMs;
}

function parseSession(text: string | null): StoredSession | undefined {
  if (text === null) return undefined;
  try {
    const stored = JSON.parse(text) as StoredSession;
    // Only this file writes the entry, so one look tells a whole session from a damaged one.
    const { accessToken, refreshToken, user } = stored;
    return [accessToken, refreshToken, user.id].every(isText) ? stored : undefined;
  } catch {
    return undefined;
  }
}
