import { randomUUID } from 'node:crypto';
import type { Caller, Context, Table } from '../area.ts';
import type { Row } from '../store.ts';
import type { Tokens } from '../tokens.ts';
import { describeUser, users, type User } from './records.ts';
import { AuthRefusal } from './refusal.ts';

export type Session = {
  readonly id: string;
  readonly user_id: string;
  readonly created_at: string;
};

type RefreshToken = {
  readonly token: string;
  readonly session_id: string;
  /** Milliseconds since 1970; null for the one that is good now. */
  readonly used_at: number | null;
};

export const sessions: Table<Session> = {
  name: 'auth.sessions',
  key: ['id'],
  blank: (now) => ({ id: randomUUID(), user_id: '', created_at: now }),
};

const refreshTokens: Table<RefreshToken> = {
  name: 'auth.refresh_tokens',
  key: ['token'],
  blank: () => ({ token: randomUUID(), session_id: '', used_at: null }),
};

/** How long any used refresh token still gives the same session: several pages may use it at once. */
const REUSE_INTERVAL_MS = 10_000;

/** Who is signed in where. */
export class Sessions {
  readonly #context: Context;
  readonly #tokens: Tokens;

  constructor(context: Context, tokens: Tokens) {
    this.#context = context;
    this.#tokens = tokens;
  }

  /** A new session as the client gets it. */
  open(user: User): Row {
    const { store } = this.#context;
    const session = store.insert(sessions, { user_id: user.id });
    return this.#describe(session, store.insert(refreshTokens, { session_id: session.id }));
  }

  refresh(token: string): Row {
    const { store, clock } = this.#context;
    const given = store.find(refreshTokens, { token });
    const session = given && store.find(sessions, { id: given.session_id });
    if (given === undefined || session === undefined)
      throw new AuthRefusal(
        400,
        'refresh_token_not_found',
        'Invalid Refresh Token: Refresh Token Not Found',
      );
    if (given.used_at === null) {
      store.update(refreshTokens, given, { used_at: clock.now() });
      return this.#describe(session, store.insert(refreshTokens, { session_id: session.id }));
    }
    const [last, current] = store.filter(refreshTokens, { session_id: session.id }).slice(-2);
    // Whoever still has the last one never got the answer to it.
    if (given === last || clock.now() - given.used_at <= REUSE_INTERVAL_MS)
      return this.#describe(session, current!);
    this.end(session); // Whoever uses it so late may have stolen it.
    throw new AuthRefusal(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used');
  }

  /** The caller, who must still have the session that the token was made for. */
  readUser(caller: Caller): User {
    const { store } = this.#context;
    if (caller.sessionId === undefined)
      throw new AuthRefusal(401, 'no_authorization', 'This endpoint requires a Bearer token');
    const user = store.find(users, { id: caller.userId! });
    if (user === undefined || store.find(sessions, { id: caller.sessionId }) === undefined)
      throw new AuthRefusal(
        403,
        'session_not_found',
        'Session from session_id claim in JWT does not exist',
      );
    return user;
  }

  /** Access tokens of an ended session stay good until they expire. */
  end(session: Session): void {
    const { store } = this.#context;
    for (const token of store.filter(refreshTokens, { session_id: session.id }))
      store.remove(refreshTokens, token);
    store.remove(sessions, session);
  }

  endAll(userId: string, isWanted: (session: Session) => boolean = () => true): void {
    const own = this.#context.store.filter(sessions, { user_id: userId });
    for (const session of own.filter(isWanted)) this.end(session);
  }

  #describe(session: Session, { token }: RefreshToken): Row {
    const { store, settings } = this.#context;
    const user = store.find(users, { id: session.user_id })!;
    const claims = {
      sub: user.id,
      email: user.email ?? '',
      role: 'authenticated',
      aud: 'authenticated',
      is_anonymous: user.is_anonymous,
      session_id: session.id,
    };
    return {
      access_token: this.#tokens.create(claims, settings.tokenLifetimeSeconds),
      refresh_token: token,
      token_type: 'bearer',
      expires_in: settings.tokenLifetimeSeconds,
      user: describeUser(user),
    };
  }
}
