import type { BackendArea, Call, Table } from '../area.ts';
import { refuse } from '../http.ts';
import type { Row } from '../store.ts';

type PushDevice = {
  readonly token: string;
  readonly user_id: string;
  /** Messages come in this language. */
  readonly language: string;
  /** The installed build, when the phone knows it. */
  readonly build: number | null;
  readonly registered_at: string;
};

/** Where push messages for a user go. */
export const pushDevices: Table<PushDevice> = {
  name: 'push_devices',
  key: ['token'],
  blank: (now) => ({ token: '', user_id: '', language: 'es', build: null, registered_at: now }),
};

export const pushArea: BackendArea = {
  name: 'push',
  tables: [pushDevices],
  functions: { register_push_device: register, unregister_push_device: unregister },
};

/** A phone belongs to whoever has used it last. */
function register({ p_token, p_language, p_build }: Row, { store, clock, userId }: Call): void {
  store.put(pushDevices, {
    token: readToken(p_token),
    user_id: userId!,
    language: String(p_language),
    build: typeof p_build === 'number' ? p_build : null,
    registered_at: clock.timestamp(),
  });
}

/** Late words of a former user must not silence the present one. */
function unregister({ p_token }: Row, { store, userId }: Call): void {
  const own = store.find(pushDevices, { token: readToken(p_token), user_id: userId! });
  if (own !== undefined) store.remove(pushDevices, own);
}

function readToken(token: unknown): string {
  if (typeof token === 'string' && token !== '') return token;
  throw refuse('invalid_token');
}
