/*
 * Runs the device id, its secret and the nick through the real providers, over preferences in
 * memory and a backend that answers from a script. A call goes through a container's services to
 * that backend, which logs the call's name and device id; the tests compare this log with the
 * answers and the stored preferences. Containers opened from one phone share preferences and
 * backend, but not what their providers remember. A refusal for not_owner has the stored id
 * replaced and the call repeated, and several tests follow that path.
 */
import { expect, test, vi } from 'vitest';
import { backendProvider, type Backend, type Row } from '../../backend/backend';
import { OfflineError, RequestError } from '../../backend/errors';
import { MemoryPreferences, preferencesProvider } from '../../platform/preferences';
import { replaceLogSink } from '../app-log';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { loadDeviceIdentity, readDeviceIdentity, rotateDeviceIdentity } from './device-identity';
import { loadDeviceSecret } from './device-secret';
import {
  deviceCallsProvider,
  deviceNickServiceProvider,
  deviceSecretSyncProvider,
  nickSyncReactionsProvider,
} from './providers';

const UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/;
/**
 * One shared object, so that toBe can show that the very same error comes back. Its text matters:
 * the same status and code with 'gone' lead to no second try.
 */
const NOT_OWNER = new RequestError(400, 'P0001', 'refused: not_owner (device)');

type Answer = (deviceId: string, parameters: Row) => unknown;

/**
 * Names without an entry in answers resolve to undefined, so the registration that follows a
 * replaced id succeeds unless a test scripts it.
 */
interface PhoneOptions {
  readonly stored?: Readonly<Record<string, string>>;
  readonly answers?: Readonly<Record<string, Answer>>;
  readonly rows?: () => readonly Row[];
  readonly afterSync?: () => Promise<void>;
}

/** One entry of the app over a backend that only answers, which here has to happen in an exact order. */
function createPhone({ stored = {}, answers = {}, rows = () => [], afterSync }: PhoneOptions = {}) {
  const preferences = new MemoryPreferences(stored);
  const calls: string[] = [];
  const backend = {
    call: async (name: string, parameters: Row = {}) => {
      const deviceId = String(parameters['p_device_id']);
      // Logged before the answer, so refused calls and calls that never settle are in the list
      // too, in the order in which they began.
      calls.push(`${name} ${deviceId}`);
      return answers[name]?.(deviceId, parameters);
    },
    query: async () => rows(),
  } as unknown as Backend;
  const open = () =>
    new Container({
      overrides: [
        override(preferencesProvider, () => preferences),
        override(backendProvider, () => backend),
        override(nickSyncReactionsProvider, () => (afterSync ? [afterSync] : [])),
      ],
    });
  const container = open();
  const ping = (id: string, from = container) =>
    from.read(deviceCallsProvider).callDeviceRpc('ping', id, (sent) => ({ p_device_id: sent }));
  return { preferences, calls, container, open, ping, readId: () => preferences.get('device_id') };
}

test('keeps the id and the nick, and makes what is missing', async () => {
  const preferences = new MemoryPreferences({ device_id: '' });
  const made = await loadDeviceIdentity(preferences);
  expect(made.deviceId).toMatch(UUID);
  expect(made.nick).toBe(`Jugador-${made.deviceId.slice(0, 6).toUpperCase()}`);
  expect(await loadDeviceIdentity(preferences)).toEqual(made);
  await preferences.set('nick', 'Ana');
  const replaced = await rotateDeviceIdentity(preferences);
  expect(replaced.nick).toBe('Ana');
  expect(replaced.deviceId).not.toBe(made.deviceId);
});

test('replaces only a secret that is too short', async () => {
  // 31 is one short of the minimum. The new secret is 32 random bytes, 256 bits at 6 bits a
  // character, so 43 characters without padding.
  const short = new MemoryPreferences({ device_secret: 'x'.repeat(31) });
  expect(await loadDeviceSecret(short)).toMatch(/^[\w-]{43}$/);
  // Exactly 32 is enough, and only the length counts: '=' is not among the characters of a
  // generated secret.
  const long = new MemoryPreferences({ device_secret: '='.repeat(32) });
  expect(await loadDeviceSecret(long)).toBe('='.repeat(32));
});

test('shares one new id among all calls that were refused', async () => {
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { ping: (id) => (id === 'first' ? Promise.reject(NOT_OWNER) : id) },
  });
  const answers = await Promise.all([phone.ping('first'), phone.ping('first')]);
  const newId = await phone.readId();
  expect(newId).toMatch(UUID);
  expect(answers).toEqual([newId, newId]);
  expect((await readDeviceIdentity(phone.container)).deviceId).toBe(newId);
});

test('every holder of an old id speaks with the newest after two replacements', async () => {
  const refused = new Set(['first']);
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { ping: (id) => (refused.has(id) ? Promise.reject(NOT_OWNER) : id) },
  });
  const panel = phone.open(); // Holds the first id all the time, with a memory of its own.
  const second = await phone.ping('first');
  refused.add(String(second));
  const third = await phone.ping(String(second));
  expect(new Set(['first', second, third]).size).toBe(3);
  expect(await phone.ping('first')).toBe(third);
  expect(await phone.ping(String(second))).toBe(third);
  // The panel still sends 'first' and is refused. replaceDeviceId then finds the third id stored,
  // which differs from the refused one, and takes it over instead of rotating again.
  expect(await phone.ping('first', panel)).toBe(third);
  expect(await phone.readId()).toBe(third);
});

test('a call that is repeated waits for a second replacement that is under way', async () => {
  const refused = new Set(['first']);
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { ping: (id) => (refused.has(id) ? Promise.reject(NOT_OWNER) : id) },
  });
  const second = String(await phone.ping('first'));
  refused.add(second);
  // Both start before the second id is replaced. If the repeat from 'first' rotated on its own,
  // the two answers would differ.
  const [fromSecond, fromFirst] = await Promise.all([phone.ping(second), phone.ping('first')]);
  expect(fromFirst).toBe(fromSecond);
  expect(fromFirst).toBe(await phone.readId());
});

// The number is how often ping goes out: 2 is the first try and one repeat under a new id, 1 means
// no repeat. An OfflineError isn't taken for a refusal even with not_owner in its text.
test.each([
  ['a refusal that lasts', NOT_OWNER, 2],
  ['another refusal', new RequestError(400, 'P0001', 'gone'), 1],
  ['a lost connection', new OfflineError('not_owner'), 1],
])('passes on %s', async (_, error, times) => {
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { ping: () => Promise.reject(error) },
  });
  await expect(phone.ping('first')).rejects.toBe(error);
  // Only pings count, since a replaced id also starts a registration of the secret on the same
  // backend.
  expect(phone.calls.filter((call) => call.startsWith('ping'))).toHaveLength(times);
  const id = await phone.readId();
  await expect(phone.ping('first')).rejects.toBe(error);
  expect(await phone.readId()).toBe(id); // A refusal that lasts uses up no further ids.
});

test('a replacement that fails leaves the first error, and is tried again', async () => {
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { ping: (id) => (id === 'first' ? Promise.reject(NOT_OWNER) : id) },
  });
  // One write fails during the replacement, and the caller must then see the refusal and not
  // 'full'.
  const write = vi.spyOn(phone.preferences, 'set').mockRejectedValueOnce(new Error('full'));
  await expect(phone.ping('first')).rejects.toBe(NOT_OWNER);
  write.mockRestore();
  expect(await phone.ping('first')).toBe(await phone.readId());
});

test('registers the secret within its time, and never logs it', async () => {
  vi.useFakeTimers();
  const lines: string[] = [];
  replaceLogSink((line) => lines.push(line));
  const secret = 'secret'.repeat(8);
  let answer: Answer = () => new Promise(() => {});
  const phone = createPhone({
    stored: { device_id: 'first', device_secret: secret, device_secret_ready: 'before' },
    answers: { register_device_secret: (...call) => answer(...call) },
  });
  const sync = phone.container.read(deviceSecretSyncProvider);
  const late = sync.sync();
  // The whole time limit of a registration. The async form also lets the reads of the preferences
  // settle, without which that limit would not be running yet.
  await vi.advanceTimersByTimeAsync(5000);
  expect(await late).toBe(false);
  expect(await phone.preferences.get('device_secret_ready')).toBe('before');
  answer = () => Promise.reject(new RequestError(400, 'P0001', `no such ${secret}`));
  expect(await sync.sync()).toBe(false);
  // A wrong secret would throw in here and be caught as a failed registration, so it shows up as
  // false in the next check.
  answer = (_, parameters) => expect(parameters['p_secret']).toBe(secret);
  expect(await sync.sync()).toBe(true);
  expect(await phone.preferences.get('device_secret_ready')).toBe('first');
  expect(lines).toEqual([
    'Secreto del dispositivo: no se pudo registrar (TimeoutError)',
    'Secreto del dispositivo: no se pudo registrar (RequestError)',
  ]);
  // The last test waits for a real timeout of 5 ms, which would never fire on a stopped clock.
  vi.useRealTimers();
});

// Without a room only the nick is sent, yet the reactions still run. Here not_owner is an ordinary
// answer and not an error, so the call isn't repeated, and neither appearance nor reactions
// follow.
test.each([
  ['ok', 'room', ['sync_my_room_nick first', 'apply_my_appearance first'], 1],
  ['ok', undefined, ['sync_my_room_nick first'], 1],
  ['not_owner', 'room', ['sync_my_room_nick first'], 0],
])(
  'after the answer %s in room %s publishes what belongs there',
  async (word, room, calls, reactions) => {
    // It has to return a promise, because the provider calls catch on the result.
    const afterSync = vi.fn<() => Promise<void>>(async () => {});
    const phone = createPhone({
      stored: { device_id: 'first' },
      answers: { sync_my_room_nick: () => word },
      rows: () => (room === undefined ? [] : [{ room_id: room }]),
      afterSync,
    });
    expect(await phone.container.read(deviceNickServiceProvider).syncRoomNickGuarded()).toBe(word);
    expect(phone.calls).toEqual(calls);
    expect(afterSync).toHaveBeenCalledTimes(reactions);
  },
);

test('a name is only put on a device whose secret is known', async () => {
  const phone = createPhone({
    stored: { device_id: 'first' },
    answers: { register_device_secret: () => new Promise((resolve) => setTimeout(resolve, 5)) },
  });
  // Begun before the sync, yet the name has to go out second: waitUntilIdle waits for whichever
  // sync is the newest when it is asked.
  const nick = phone.container.read(deviceNickServiceProvider).syncRoomNickGuarded();
  void phone.container.read(deviceSecretSyncProvider).sync();
  await nick;
  expect(phone.calls).toEqual(['register_device_secret first', 'sync_my_room_nick first']);
});
