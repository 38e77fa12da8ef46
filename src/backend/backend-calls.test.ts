import { expect, test } from 'vitest';
import { isSignedIn, type BackendArea } from '../../dev/backend/area';
import { TimeoutError } from '../core/run-within';
import type { ConnectedBackend } from './connect';
import { startStandIn } from './testing';

/**
 * Names carry their schema, as in 'chats.add'. The bare 'forget' is reached without a schema
 * option.
 */
const area: BackendArea = {
  name: 'test',
  tables: [
    {
      name: 'chats.notes',
      key: ['id'],
      blank: () => ({ id: 0, text: '' }),
      mayRead: isSignedIn,
      insert: (sent) => sent,
    },
  ],
  functions: { 'chats.add': ({ a, b }) => Number(a) + Number(b), forget: () => undefined },
  edgeFunctions: { echo: (body) => body },
};

/**
 * The askers share one signature, so that the tables and loops below can swap them freely.
 */
const read = (backend: ConnectedBackend): Promise<unknown> =>
  backend.query((tables) => tables.schema('chats').from('notes').select('*').eq('id', 1));
const call = (backend: ConnectedBackend): Promise<unknown> => backend.call('forget');
const invoke = (backend: ConnectedBackend): Promise<unknown> => backend.invoke('echo', { a: 1 });

test('queries and functions give their answers as the signed-in user', async () => {
  const { createPhone } = await startStandIn([area]);
  const app = createPhone().start();
  await app.auth.signUpAnonymously();
  const notes = { schema: 'chats' };
  const insert = app.query((tables) =>
    tables.schema('chats').from('notes').insert({ id: 1, text: 'a' }),
  );
  // The insert asks for no rows back, so its answer is empty; the read after it proves the write.
  expect(await insert).toEqual([]);
  expect(await read(app)).toEqual([{ id: 1, text: 'a' }]);
  expect(await app.call('add', { a: 1, b: 2 }, notes)).toBe(3);
  expect(await call(app)).toBeUndefined();
  expect(await invoke(app)).toEqual({ a: 1 });
});

/**
 * The null details must reach the caller as an empty string, which is why the expected error
 * overrides them after the spread.
 */
const refusal = { code: 'P0001', message: 'cooldown:90', details: null, hint: 'seconds=90' };

const failures: [string, typeof read, Record<string, unknown>, object][] = [
  ['a read', read, { cut: 'before' }, { name: 'OfflineError' }],
  ['a call', call, { cut: 'after' }, { name: 'OfflineError' }],
  ['an edge function', invoke, { cut: 'before' }, { name: 'OfflineError' }],
  [
    'a read',
    read,
    { status: 503, body: '<html>' },
    { name: 'RequestError', status: 503, code: '' },
  ],
  [
    'a call',
    call,
    { status: 503, body: '<html>' },
    { name: 'RequestError', status: 503, code: '' },
  ],
  [
    'a call',
    call,
    { status: 400, body: refusal },
    { name: 'RequestError', status: 400, ...refusal, details: '' },
  ],
  [
    'an edge function',
    invoke,
    { status: 429, body: { error: 'limit' } },
    { status: 429, body: { error: 'limit' } },
  ],
];

test.each(failures)(
  '%s fails at once, without further tries (%#)',
  async (_name, ask, answer, error) => {
    const { standIn, createPhone } = await startStandIn([area]);
    const app = createPhone().start();
    await app.auth.signUpAnonymously();
    const countCalls = (): number => (standIn.switch('calls') as unknown[]).length;
    const callsBefore = countCalls();
    // Ten bad answers outlast a hidden retry, which would otherwise succeed and go unnoticed.
    standIn.switch('answer', { times: 10, ...answer });
    await expect(ask(app)).rejects.toMatchObject(error);
    expect(countCalls()).toBe(callsBefore + 1);
  },
);

const HOUR_MS = 3_600_000;
const fetchUser = (backend: ConnectedBackend): Promise<unknown> => backend.auth.fetchUser();

test.each([
  ['ahead', -2],
  ['behind', 2],
])('a phone whose clock is two hours %s keeps its session', async (_name, hoursBehind) => {
  const { standIn, createPhone } = await startStandIn([area]);
  const countRenewals = (): number =>
    (standIn.switch('calls') as { readonly name: string }[]).filter(({ name }) =>
      name.endsWith('refresh_token'),
    ).length;
  // Moving the backend by -2 hours leaves the phone two hours ahead. This comes before the
  // sign-up, so the token is issued under the skewed clock.
  standIn.switch('clock', { advanceMs: hoursBehind * HOUR_MS });
  const phone = createPhone();
  await phone.start().auth.signUpAnonymously();
  const app = phone.start();
  for (const ask of [read, call, invoke, fetchUser]) await ask(app);
  expect(countRenewals()).toBe(0);

  // Somebody sets the phone's clock back: the token is over, and only the backend knows.
  for (const [index, ask] of [read, call, invoke, fetchUser].entries()) {
    standIn.switch('clock', { advanceMs: 2 * HOUR_MS });
    // Three calls are refused together but must share one renewal, so the count grows by one per
    // round: 1, 2, 3, 4. A call refused late finds the token already replaced and just uses the
    // new one.
    await Promise.all([ask(app), ask(app), ask(app)]);
    expect(countRenewals()).toBe(index + 1);
  }
});

test('a call ends with its time, or when nobody wants it any more', async () => {
  const { standIn, createPhone } = await startStandIn([area]);
  // Nobody signs up here, so no token request comes first and the delay falls on the call itself.
  const app = createPhone().start();
  // At 300 ms the answer comes long after the 30 ms limit.
  standIn.switch('answer', { times: 10, delayMs: 300 });
  await expect(app.call('forget', {}, { timeoutMs: 30 })).rejects.toBeInstanceOf(TimeoutError);
  const abort = new AbortController();
  const reading = app.query((tables) => tables.from('notes').select('*'), { signal: abort.signal });
  abort.abort();
  await expect(reading).rejects.toMatchObject({ name: 'AbortError' });
});
