import { createHash } from 'node:crypto';
import type { Call, Table } from '../../area.ts';
import { refuse } from '../../http.ts';
import type { Row } from '../../store.ts';

type Device = {
  readonly device_id: string;
  readonly user_id: string;
  readonly secret_hash: string | null;
  /** A simulated player who keeps the place without signs of life. */
  readonly is_held: boolean;
};

/** Whose phone is whose. Everybody can read the ids of others in a room, so an id alone proves nothing. */
export const devices: Table<Device> = {
  name: 'devices',
  key: ['device_id'],
  blank: () => ({ device_id: '', user_id: '', secret_hash: null, is_held: false }),
};

const UUID_V4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
const SHORTEST_SECRET = 32;

/** The caller's own device. One that nobody has is the caller's from now on: its registration may still be under way. */
export function readOwnDevice({ p_device_id: id }: Row, { store, userId = '' }: Call): string {
  const device_id = checkDeviceId(id);
  const device =
    store.find(devices, { device_id }) ?? store.insert(devices, { device_id, user_id: userId });
  if (device.user_id !== userId) throw refuse('not_owner');
  return device_id;
}

/** Whoever knows the secret holds the phone, also with another account than before. */
export function registerSecret(parameters: Row, { store, userId = '' }: Call): void {
  const { p_secret: secret } = parameters;
  const device_id = checkDeviceId(parameters['p_device_id']);
  if (typeof secret !== 'string' || secret.length < SHORTEST_SECRET) throw refuse('weak_secret');
  const secret_hash = createHash('sha256').update(secret).digest('hex');
  const device = store.find(devices, { device_id });
  const isProved =
    device === undefined ||
    (device.secret_hash === null ? device.user_id === userId : device.secret_hash === secret_hash);
  if (!isProved) throw refuse('not_owner');
  store.put(devices, { device_id, user_id: userId, secret_hash });
}

function checkDeviceId(id: unknown): string {
  if (typeof id === 'string' && UUID_V4.test(id)) return id;
  throw refuse('invalid_device');
}
