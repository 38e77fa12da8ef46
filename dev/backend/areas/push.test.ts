/*
 * Follows one push token from a refused call without a sign-in through two users to its removal.
 * The order matters: the second user must take the token over before the first tries to unregister
 * it.
 */
import { expect, test } from 'vitest';
import { createTestClient, signIn, startTestBackend } from '../test-client.ts';
import { pushDevices } from './push.ts';

test('a phone gets the messages of its last user, whom no other can take off it', async () => {
  const backend = await startTestBackend();
  const device = { p_token: 'token', p_language: 'pt-BR', p_build: 103 };
  const nobody = createTestClient(backend);
  expect((await nobody.rpc('register_push_device', device)).error).not.toBeNull();

  const [tomas, marta] = [await signIn(backend, 'TomasGK'), await signIn(backend, 'ModMarta')];
  await tomas.rpc('register_push_device', device);
  // Sends no build, so null in the row below shows that the 103 of the former user was not kept.
  await marta.rpc('register_push_device', { p_token: 'token', p_language: 'ru' });
  await tomas.rpc('unregister_push_device', { p_token: 'token' });
  const { data } = await marta.auth.getUser();
  expect(backend.store.rows(pushDevices)).toMatchObject([
    { token: 'token', user_id: data.user?.id, language: 'ru', build: null },
  ]);
  await marta.rpc('unregister_push_device', { p_token: 'token' });
  expect(backend.store.rows(pushDevices)).toEqual([]);
});
