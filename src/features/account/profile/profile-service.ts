import { backendProvider, type Backend } from '../../../backend/backend';
import { asRecord } from '../../../core/json';
import { provider } from '../../../core/state/provider';
import { AuthFailure, isNetworkFailure } from '../session/auth-failure';

/** What the backend says when it is asked to make sure that the profile exists. */
export type ProfileResult =
  | 'created'
  | 'exists'
  | 'needUsername'
  | 'taken'
  | 'unauthenticated'
  | 'invalid';

export interface AccountProfile {
  readonly hasPassword: boolean;
}

const RESULTS: Readonly<Record<string, ProfileResult>> = {
  created: 'created',
  exists: 'exists',
  need_username: 'needUsername',
  taken: 'taken',
  unauthenticated: 'unauthenticated',
};

/** As long as a sign-in may take. A connection that has gone silent would keep the button busy for minutes. */
export const ACCOUNT_CALL = { timeoutMs: 15_000 };

/** The account's own row: the username, and whether there is a password. It only throws AuthFailures. */
export class ProfileService {
  readonly #backend: Backend;

  constructor(backend: Backend) {
    this.#backend = backend;
  }

  /** Without a username the backend takes the one of the sign-up. */
  ensureMyProfile(username?: string): Promise<ProfileResult> {
    return run(async () => {
      const parameters = username === undefined ? {} : { p_username: username };
      return readResult(await this.#backend.call('ensure_my_profile', parameters, ACCOUNT_CALL));
    });
  }

  isUsernameAvailable(username: string): Promise<boolean> {
    return run(async () => {
      const parameters = { p_username: username };
      return (await this.#backend.call('is_username_available', parameters, ACCOUNT_CALL)) === true;
    });
  }

  markPasswordSet(): Promise<void> {
    return run(async () => {
      await this.#backend.call('mark_my_password_set', {}, ACCOUNT_CALL);
    });
  }

  /** Undefined without a session or without a profile. */
  fetchAccountProfile(): Promise<AccountProfile | undefined> {
    return run(async () => {
      const userId = this.#backend.auth.session?.user.id;
      if (userId === undefined) return undefined;
      const rows = await this.#backend.query(
        (tables) => tables.from('profiles').select('*').eq('user_id', userId),
        ACCOUNT_CALL,
      );
      const [row] = rows;
      if (row === undefined) return undefined;
      if (rows.length > 1 || typeof row['username'] !== 'string')
        throw new TypeError('The profile is broken');
      return { hasPassword: row['has_password'] === true };
    });
  }
}

export const profileServiceProvider = provider(
  'profileService',
  (ref) => new ProfileService(ref.watch(backendProvider)),
  { keepAlive: true },
);

async function run<Result>(call: () => Promise<Result>): Promise<Result> {
  try {
    return await call();
  } catch (error) {
    if (error instanceof AuthFailure) throw error;
    throw new AuthFailure(isNetworkFailure(error) ? 'network' : 'unknown');
  }
}

/** The answer comes as a row or as a list of one. */
function readResult(answer: unknown): ProfileResult {
  const { result } = asRecord(Array.isArray(answer) ? answer[0] : answer);
  if (result === undefined || result === null) return 'invalid';
  if (typeof result !== 'string') throw new TypeError('The result is no text');
  return Object.hasOwn(RESULTS, result) ? RESULTS[result]! : 'invalid';
}
