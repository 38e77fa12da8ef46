/*
 * Checks a running backend from the outside, through the Supabase client and plain fetch. Each
 * test starts a backend of its own, so rows, ordered answers and the list of calls begin afresh.
 * Switches are used both directly, to prepare answers, and over HTTP.
 */
import { expect, test } from 'vitest';
import { createTestClient, signIn, startTestBackend } from './test-client.ts';

test('rows are read as their rights say, and written by nobody without a rule', async () => {
  const backend = await startTestBackend();
  const [member, visitor] = [await signIn(backend, 'TomasGK'), createTestClient(backend)];
  // Yields the error's code, or else the number of rows; 0 means that the read went through
  // without showing a row.
  const read = async (client: typeof member, table: string) => {
    const { data, error } = await client.from(table).select();
    return error?.code ?? data?.length;
  };
  expect(await read(member, 'profiles')).toBe(1);
  expect(await read(member, 'stream_channels')).toBe(6);
  expect(await read(visitor, 'stream_channels')).toBe(0);
  expect(await read(member, 'account_flags')).toBe(0);
  expect(await read(member, 'no_such_table')).toBe('PGRST205');
  const write = async (client: typeof member) => {
    const { error, status } = await client.from('profiles').insert({ username: 'x' });
    return [status, error?.code];
  };
  // The same missing right gives 403 to somebody who is signed in and 401 to a visitor, as
  // refuseRight looks for a userId.
  expect(await write(member)).toEqual([403, '42501']);
  expect(await write(visitor)).toEqual([401, '42501']);
  expect((await member.from('profiles').select('nick')).error?.code).toBe('42703');
  expect((await member.schema('auth').from('users').select()).error?.code).toBe('PGRST106');
});

test('ordered answers come in place of true ones, for as many calls as wanted', async () => {
  const backend = await startTestBackend();
  const client = await signIn(backend, 'TomasGK');
  const call = async () => {
    const { data, error, status } = await client.rpc('mark_my_password_set');
    return [status, error?.message ?? data];
  };
  // The three orders match by kind and name, by kind alone and by name alone. Each is used up by
  // one call, in the order given, so the fourth call gets the true answer.
  backend.switch('answer', { kind: 'rpc', name: 'mark_my_password_set', error: 'cooldown:90' });
  backend.switch('answer', { kind: 'rpc', status: 503, body: '<h1>Busy</h1>' });
  backend.switch('answer', { name: 'mark_my_password_set', cut: true });
  expect(await call()).toEqual([400, 'cooldown:90']);
  expect(await call()).toEqual([503, '<h1>Busy</h1>']);
  // A connection that is cut leaves the client without a response, which it reports as status 0.
  expect((await call())[0]).toBe(0);
  expect(await call()).toEqual([204, null]);
  const calls = backend.switch('calls') as { name: string }[];
  // Calls with an ordered answer are listed too, as is the sign-in that came before them.
  expect(calls.map(({ name }) => name)).toEqual([
    'token?grant_type=password',
    ...Array.from({ length: 4 }, () => 'mark_my_password_set'),
  ]);
});

test('switches also work over HTTP', async () => {
  const { url } = await startTestBackend();
  const post = async (name: string, body: object) => {
    const response = await fetch(`${url}/_dev/${name}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    return [response.status, await response.json()];
  };
  // The country switch returns nothing, which the router turns into null.
  expect(await post('country', { code: 'MX' })).toEqual([200, null]);
  expect(await post('nonsense', {})).toMatchObject([404, { code: 'PGRST202' }]);
  expect(await (await fetch(`${url}/_dev/mails`)).json()).toEqual([]);
});

test('outside pictures are served with a tag that spares the next download, and nothing beside them', async () => {
  const { url } = await startTestBackend();
  const picture = `${url}/outside/media.example/avatar-decoration-presets/ember_ring.webp?size=96`;
  const first = await fetch(picture);
  expect([first.status, first.headers.get('content-type')]).toEqual([200, 'image/webp']);
  const headers = { 'if-none-match': first.headers.get('etag')! };
  expect((await fetch(picture, { headers })).status).toBe(304);
  for (const path of [
    'avatars/1/a_0f.gif',
    'banners/1/0f.png',
    'guild-tag-badges/1/0f.png',
    'avatar-decoration-presets/ember_ring.png?passthrough=true',
    'decorations/catalog.json?t=1',
  ])
    expect([path, (await fetch(`${url}/outside/discord/${path}`)).status]).toEqual([path, 200]);
  // The slashes are encoded because fetch would resolve a plain '../' itself, and the server would
  // never see it.
  expect((await fetch(`${url}/outside/x/..%2F..%2F..%2Fpackage.json`)).status).toBe(404);
});
