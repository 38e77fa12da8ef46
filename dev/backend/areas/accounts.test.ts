/*
 * Runs the account, channel and telemetry calls against a backend that each test case starts for
 * itself, so that no state passes between cases. Within one case the steps build on each other: an
 * answer depends on the names, flags and identities that earlier calls have left in the store.
 * Most checks read the answer as a client gets it; the telemetry one looks at the rows in the
 * store.
 */
import { randomUUID } from 'node:crypto';
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, test } from 'vitest';
import { CALLBACK, createTestClient, signIn, startTestBackend } from '../test-client.ts';
import { telemetryEvents } from './service.ts';

// Newcomer_1 fits with 10 characters. The others fail one rule each: tomasgk differs only in case
// from a name in use, ab is under 3 characters, twelve_signs has 12 where 11 is the limit, and ñ
// is outside the permitted letters.
test.each([
  ['Newcomer_1', true],
  ['tomasgk', false],
  ['ab', false],
  ['twelve_signs', false],
  ['señor', false],
])('the name %s is free before anybody signs in: %s', async (p_username, isFree) => {
  const client = createTestClient(await startTestBackend());
  expect((await client.rpc('is_username_available', { p_username })).data).toBe(isFree);
});

test('an account gets one name, from the call or from its sign-up', async () => {
  const backend = await startTestBackend();
  const ensure = async (client: SupabaseClient, parameters?: object) =>
    (await client.rpc('ensure_my_profile', parameters)).data as unknown;
  expect(await ensure(createTestClient(backend))).toEqual({ result: 'unauthenticated' });

  const client = await signIn(backend, 'nameless@quorvel.example');
  expect(await ensure(client)).toEqual({ result: 'need_username' });
  expect(await ensure(client, { p_username: 'no way' })).toEqual({ result: 'invalid' });
  expect(await ensure(client, { p_username: 'TOMASGK' })).toEqual({ result: 'taken' });
  // No profile exists at this point, so the flag waits in account_flags. Creating the profile
  // copies it, which the has_password check at the end relies on.
  await client.rpc('mark_my_password_set');
  // The next call passes no name and must fall back on this one.
  await client.auth.updateUser({ data: { username: 'Somebody' } });
  expect(await ensure(client)).toEqual({ result: 'created', profile_username: 'Somebody' });
  // An existing profile is answered before the wish is looked at, so Other changes nothing.
  expect(await ensure(client, { p_username: 'Other' })).toEqual({
    result: 'exists',
    profile_username: 'Somebody',
  });
  const { data } = await client.from('profiles').select().single();
  expect(data).toMatchObject({ username: 'Somebody', has_password: true });
});

test.each([
  ['TomasGK', { name: 'NightShard', id: 'UCquorvelNightShard00002' }, 'linked'],
  ['TomasGK', { name: 'Lía Montes', id: 'UCquorvelLiaMontes000001' }, 'channel_taken'],
  ['TomasGK', { name: 'New', id: 'UCnobodyKnowsThisOne00000' }, 'pending'],
  ['TomasGK', undefined, 'no_channel'],
])('%s links the channel %j: %s', async (name, channel, result) => {
  const backend = await startTestBackend();
  const client = await signIn(backend, name);
  const invoke = async (provider_token: unknown) => {
    const body = { provider_token };
    const { data, error } = await client.functions.invoke('link-youtube-channel', { body });
    return (error === null ? data : await (error.context as Response).json()) as unknown;
  };
  // The missing Google identity is found before the token is looked up, so a made-up token still
  // gets this answer. After the identity is linked, the same token fails with google_token
  // instead.
  expect(await invoke('x')).toEqual({ error: 'google_not_linked' });
  backend.switch('oauth', { provider: 'google', account: { id: 'new', channel } });
  const options = { redirectTo: CALLBACK, skipBrowserRedirect: true, scopes: 'youtube.readonly' };
  const { data } = await client.auth.linkIdentity({ provider: 'google', options });
  const { location } = (await backend.switch('open', { url: data.url! })) as { location: string };
  const code = new URL(location).searchParams.get('code')!;
  const { session } = (await client.auth.exchangeCodeForSession(code)).data;
  expect(await invoke('x')).toEqual({ error: 'google_token' });
  expect(await invoke(session?.provider_token)).toMatchObject({ ok: true, result });
});

test('telemetry takes each event once, also from people who are not signed in', async () => {
  const backend = await startTestBackend();
  const event = { id: randomUUID(), name: 'app_open', at: '2026-01-01T00:00:00Z' };
  const parameters = { p_device_id: randomUUID(), p_session_id: randomUUID(), p_events: [event] };
  // The client without a session sends first. The second sending has the same event id and adds
  // nothing, so the one row keeps user_id null.
  for (const client of [createTestClient(backend), await signIn(backend, 'TomasGK')])
    expect((await client.rpc('telemetry_ingest', parameters)).error).toBeNull();
  expect(backend.store.rows(telemetryEvents)).toMatchObject([{ name: 'app_open', user_id: null }]);
});
