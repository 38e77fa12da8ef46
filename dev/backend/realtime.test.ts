/*
 * Drives the realtime server through the real Supabase client. Each test starts a backend of its
 * own, signs clients in, and then changes rows or sockets through backend.switch. What follows
 * arrives over a socket at some later moment, so the tests wait with eventually before they
 * compare.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, test } from 'vitest';
import { eventually } from '../testing/eventually.ts';
import { createTestClient, signIn, startTestBackend } from './test-client.ts';

/** Joins a topic and keeps what it tells. */
async function listen(client: SupabaseClient, name: string, filter?: string) {
  const changes: unknown[] = [];
  const states: string[] = [];
  const channel = client
    .channel(name)
    .on(
      'postgres_changes',
      { event: '*', schema: 'public', table: 'stream_channels', ...(filter && { filter }) },
      ({ eventType, new: row, old }) =>
        changes.push([eventType, (row as { display_name?: string }).display_name, old]),
    );
  channel.subscribe((state) => void states.push(state));
  // The join has to be confirmed first: a change goes to the members of that moment and isn't told
  // again to later ones.
  await eventually(() => expect(states.at(-1)).toBe('SUBSCRIBED'));
  return { changes, states, channel };
}

const rename = (id: string, display_name: string) => ({
  table: 'stream_channels',
  upsert: { id, display_name },
});

test('changes go to those who may read the rows and match the filter; a deletion goes to all', async () => {
  const backend = await startTestBackend();
  const client = await signIn(backend, 'TomasGK');
  const all = await listen(client, 'all');
  const one = await listen(client, 'one', 'id=eq.gordopro');
  const signedOut = await listen(createTestClient(backend), 'signed-out');
  backend.switch('rows', rename('gordopro', 'A'));
  backend.switch('rows', rename('old_drone', 'B'));
  backend.switch('rows', { table: 'stream_channels', delete: { id: 'old_drone' } });
  // A deletion carries no record, hence no name, and its old record holds just the key.
  const deletion = ['DELETE', undefined, { id: 'old_drone' }];
  // The deletion is the last change and this client the last to join, so the server sends it this
  // message after all the others.
  await eventually(() => expect(signedOut.changes).toEqual([deletion]));
  expect(all.changes).toEqual([
    ['UPDATE', 'A', { id: 'gordopro' }],
    ['UPDATE', 'B', { id: 'old_drone' }],
    deletion,
  ]);
  // The deletion of 'old_drone' comes through the filter for 'gordopro', because filters are not
  // applied to deletions.
  expect(one.changes).toEqual([['UPDATE', 'A', { id: 'gordopro' }], deletion]);
});

test('rights follow the newest token', async () => {
  const backend = await startTestBackend({ tokenLifetimeSeconds: 600 });
  const client = await signIn(backend, 'TomasGK');
  const { changes } = await listen(client, 'all');
  // 601 seconds against a lifetime of 600: the token has run out, and the member counts as nobody
  // when 'unheard' is told.
  backend.clock.advance(601_000);
  backend.switch('rows', rename('gordopro', 'unheard'));
  await client.auth.refreshSession();
  await client.realtime.setAuth();
  await eventually(() => {
    // The server takes in the new token at a moment the test can't see, so the rename is repeated
    // until one gets through.
    backend.switch('rows', rename('gordopro', 'heard'));
    expect(changes).toContainEqual(['UPDATE', 'heard', { id: 'gordopro' }]);
  });
  expect(changes).not.toContainEqual(['UPDATE', 'unheard', { id: 'gordopro' }]);
});

test('private topics are closed without a right, and pass messages on to the others', async () => {
  const backend = await startTestBackend();
  const join = async (name: string) => {
    const client = await signIn(backend, name);
    const messages: unknown[] = [];
    const states: string[] = [];
    const channel = client.channel('squad', { config: { private: true } });
    channel.on('broadcast', { event: '*' }, ({ event, payload }) =>
      messages.push([event, payload]),
    );
    channel.subscribe((state) => void states.push(state));
    // Any first state will do, since the first join is refused and the later two are accepted.
    await eventually(() => expect(states).not.toEqual([]));
    return { channel, messages, states };
  };
  expect((await join('TomasGK')).states).toEqual(['CHANNEL_ERROR']);

  backend.switch('socket', { do: 'allow', topic: 'squad' });
  const [sender, other] = [await join('TomasGK'), await join('Vera_21')];
  await sender.channel.send({ type: 'broadcast', event: 'typing', payload: { text: 'ñ 🙂' } });
  await eventually(() => expect(other.messages).toHaveLength(1));
  backend.switch('broadcast', { topic: 'squad', event: 'room_change', payload: { removed: true } });
  const fromServer = ['room_change', { removed: true }];
  await eventually(() => expect(other.messages).toHaveLength(2));
  expect(other.messages).toEqual([['typing', { text: 'ñ 🙂' }], fromServer]);
  // The sender didn't ask for its own broadcasts, so it hears just the one from the server, which
  // has no sender to leave out.
  expect(sender.messages).toEqual([fromServer]);
});

test('a dropped socket comes back by itself', async () => {
  const backend = await startTestBackend();
  const { states } = await listen(await signIn(backend, 'TomasGK'), 'all');
  backend.switch('socket', { do: 'drop' });
  await eventually(() => expect(states).toEqual(['SUBSCRIBED', 'CHANNEL_ERROR', 'SUBSCRIBED']));
});
