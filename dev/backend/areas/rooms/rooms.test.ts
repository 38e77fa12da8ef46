/*
 * Runs the rooms area from the outside: signed-in clients call its functions by name, and the
 * answers and table rows are compared. `startLobby` gives four players without a room, and
 * `startRoom` builds on it with a room that the first leads and the second has joined. Each test
 * starts a backend of its own, so the same invite code can be used again and again. Time is moved
 * by hand through `backend.clock`, and presence is set through `backend.switch`, as no real phones
 * report.
 */
import { randomUUID } from 'node:crypto';
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, test } from 'vitest';
import { signIn, startTestBackend } from '../../test-client.ts';
import { participants, rooms, scores } from './records.ts';

type Values = Record<string, unknown>;

/** Someone with a phone. */
class Player {
  readonly client: SupabaseClient;
  readonly device: string;

  /**
   * A new device by default, so two players on one client are one account with two phones. Passing
   * a device in lets an account speak for a phone that isn't its own.
   */
  constructor(client: SupabaseClient, device = randomUUID() as string) {
    this.client = client;
    this.device = device;
  }

  /** The answer, or the error's message. */
  async call(name: string, parameters: Values = {}): Promise<unknown> {
    // The given parameters come last, so a test can replace the device id.
    const all = { p_device_id: this.device, ...parameters };
    const { data, error } = await this.client.rpc(name, all);
    // Errors and answers end up in the same form, so `not_owner` looks alike here whether it was
    // thrown or returned.
    return error?.message ?? data;
  }

  /**
   * The first player to use a code makes the room; the next ones with the same code join it.
   */
  async enter(code = 'ABCDEFGH'): Promise<string> {
    const rows = await this.call('join_or_create_room_v2', {
      p_invite_code: code,
      p_nick: 'Nick',
      p_game_mode: 'default',
      p_max_clients: 3,
    });
    return (rows as { out_room_id: string }[])[0]!.out_room_id;
  }

  async readRoom(p_room_id: string): Promise<Values | undefined> {
    const { data } = await this.client.from('rooms').select().eq('room_id', p_room_id);
    // Undefined once the room is deleted, which the tests use as proof that it is gone.
    return data?.[0] as Values | undefined;
  }
}

/**
 * The order of the names matters: the tests take the third player as moderator and the fourth as
 * HUD admin.
 */
async function startLobby() {
  // Seeds the accounts alone, so rooms come just from what a test does.
  const backend = await startTestBackend({ seed: ['accounts'] });
  const names = ['TomasGK', 'Vera_21', 'ModMarta', 'HudRamon'];
  // `Promise.all` keeps the order of the names, whichever sign-in is done first.
  const players = await Promise.all(
    names.map(async (name) => new Player(await signIn(backend, name))),
  );
  return { backend, players: players as [Player, Player, Player, Player] };
}

/** A room of the first player that the second one has joined. */
async function startRoom() {
  const lobby = await startLobby();
  const [leader, member] = lobby.players;
  // Awaited before the second player enters, or it would be open who leads.
  const p_room_id = await leader.enter();
  await member.enter();
  return { ...lobby, leader, member, p_room_id };
}

test('the first with a code makes the room and leads it, until it is full', async () => {
  const { players } = await startLobby();
  const join = { p_invite_code: 'ABCDEFGH', p_nick: 'Nick', p_max_clients: 3 };
  const results: unknown[] = [];
  // One after the other, since the order decides who creates the room and who finds it full.
  for (const player of players) results.push(await player.call('join_or_create_room_v2', join));
  const [created] = results as { out_room_id: string }[][];
  const { out_room_id } = created![0]!;
  // The fourth player is turned away but still gets the id of the room.
  expect(results.flat()).toEqual(
    ['created', 'joined', 'joined', 'full'].map((result) => ({ result, out_room_id })),
  );
  // The third player took the last of 3 places, which changed the status from `open` to `full`.
  expect(await players[0].readRoom(out_room_id)).toMatchObject({
    leader_device_id: players[0].device,
    leader_country: 'ES',
    status: 'full',
  });
  // Three small letters don't fit the pattern of eight capitals, so this fails before a room is
  // looked for.
  expect(await players[3].call('join_or_create_room_v2', { ...join, p_invite_code: 'abc' })).toBe(
    'invalid_code',
  );
});

test('a closed room takes nobody, and its code leads nowhere', async () => {
  const { backend, leader, member, players, p_room_id } = await startRoom();
  // Writes the status straight into the table; the two players keep their places.
  backend.switch('rows', { table: 'rooms', upsert: { room_id: p_room_id, status: 'closed' } });
  const guest = players[2];
  expect(await guest.call('claim_slot_v2', { p_room_id, p_nick: 'Nick' })).toBe('gone');
  const join = { p_invite_code: 'ABCDEFGH', p_nick: 'Nick' };
  // The app takes any room that comes back for one that was joined.
  expect(await guest.call('join_or_create_room_v2', join)).toEqual([
    { result: 'gone', out_room_id: null },
  ]);
  // A leader can't change a closed room either, though the device still matches.
  expect(await leader.call(MODE, { p_room_id, p_mode: 'sabotaje' })).toMatchObject([
    { result: 'gone' },
  ]);
  // A member still has a place, and that is checked before the status.
  expect(await member.call('claim_slot_v2', { p_room_id, p_nick: 'Nick' })).toBe('joined');
});

test('a player is in one room at a time, and a room goes with its last player', async () => {
  const { leader, member, p_room_id } = await startRoom();
  // Making a second room takes the leader out of the first, where the member is the one left to
  // lead.
  const other = await leader.enter('OTHERONE');
  expect(await member.readRoom(p_room_id)).toMatchObject({ leader_device_id: member.device });
  // The member was the last one in the first room, so this move deletes it.
  await member.call('claim_slot_v2', { p_room_id: other, p_nick: 'Nick' });
  expect(await member.readRoom(p_room_id)).toBeUndefined();
  expect(await member.call('claim_slot_v2', { p_room_id, p_nick: 'Nick' })).toBe('gone');
});

test('nobody acts for a device of another account, unless the phone proves itself by its secret', async () => {
  const { leader, member, p_room_id } = await startRoom();
  // Signed in as the member, but naming the leader's device.
  const thief = new Player(member.client, leader.device);
  expect(await thief.call('leave_room_v2', { p_room_id })).toBe('not_owner');
  expect(await thief.call('sync_my_room_nick', { p_room_id })).toBe('not_owner');
  const p_secret = 'a secret of thirty-two characters';
  expect(await thief.call('register_device_secret', { p_secret })).toBe('not_owner');
  // The leader, as owner, sets the secret first; after that, knowing it is what counts.
  await leader.call('register_device_secret', { p_secret });
  // One extra character is enough to be refused.
  expect(await thief.call('register_device_secret', { p_secret: `${p_secret}!` })).toBe(
    'not_owner',
  );
  // The right secret hands the device over to the other account, so the next call by its former
  // owner is refused.
  await thief.call('register_device_secret', { p_secret });
  expect(await leader.call('leave_room_v2', { p_room_id })).toBe('not_owner');
  // Even the new owner can't read the table of devices.
  expect((await member.client.from('devices').select()).data).toEqual([]);
});

test('a removed player waits three minutes, with another phone too', async () => {
  const { backend, leader, member, p_room_id } = await startRoom();
  // Without this hold the leader would fall silent during the three minutes and the room would be
  // deleted, so the last claim would get `gone`.
  backend.switch('presence', { device_id: leader.device, hold: true });
  await leader.call('remove_participant_v2', { p_room_id, p_target_device_id: member.device });
  // Same account with a new device id: the wait must be found by the user.
  const otherPhone = new Player(member.client);
  const claim = { p_room_id, p_nick: 'Nick' };
  // A second or more may have passed since.
  expect(await member.call('removal_remaining_seconds', { p_room_id })).toBeGreaterThan(150);
  // Allows 150 to 189 seconds, so a slow run doesn't fail the test.
  expect(await otherPhone.call('claim_slot_v2', claim)).toMatch(/^cooldown:1[5-8]\d$/);
  // Exactly the length of the wait, so nothing of it is left afterwards.
  backend.clock.advance(180_000);
  expect(await member.call('removal_remaining_seconds', { p_room_id })).toBe(0);
  expect(await member.call('claim_slot_v2', claim)).toBe('joined');
});

const MODE = 'set_room_mode_v2';
const TITLE = 'set_room_title_v2';

// Each row starts from a fresh room with 2 players and 3 places. `constructor` is there because a
// plain object would find such an inherited name, while the map of modes doesn't. `thirteen long`
// is 13 characters, one more than a title may have.
test.each<
  [who: 'leader' | 'member' | 'moderator', call: string, parameters: Values, result: unknown]
>([
  ['leader', MODE, { p_mode: 'sabotaje' }, [{ result: 'ok', occupied: 2, capacity: 5 }]],
  [
    'leader',
    MODE,
    { p_mode: 'arcade', p_arcade_slots: 2 },
    [{ result: 'ok', occupied: 2, capacity: 2 }],
  ],
  [
    'leader',
    MODE,
    { p_mode: 'arcade', p_arcade_slots: 5 },
    [{ result: 'invalid', occupied: 2, capacity: 3 }],
  ],
  ['leader', MODE, { p_mode: 'constructor' }, [{ result: 'invalid', occupied: 2, capacity: 3 }]],
  ['member', MODE, { p_mode: 'sabotaje' }, [{ result: 'forbidden', occupied: 0, capacity: 0 }]],
  [
    'moderator',
    'moderator_set_room_mode',
    { p_mode: 'sabotaje' },
    [{ result: 'ok', occupied: 2, capacity: 5 }],
  ],
  ['leader', 'moderator_set_room_title', { p_title: 'Ñandú' }, 'forbidden'],
  ['moderator', 'moderator_set_room_title', { p_title: 'Ñandú' }, 'ok'],
  ['leader', TITLE, { p_title: '¡no!' }, 'invalid'],
  ['leader', TITLE, { p_title: 'thirteen long' }, 'invalid'],
  ['leader', TITLE, { p_title: '' }, 'ok'],
  ['leader', TITLE, { p_title: 'x', p_room_id: randomUUID() }, 'gone'],
  ['leader', 'transfer_leadership_v2', { p_new_leader: randomUUID() }, 'not_member'],
  ['member', 'remove_participant_v2', { p_target_device_id: randomUUID() }, 'forbidden'],
])('%s: %s %j', async (who, name, parameters, result) => {
  const { players, leader, member, p_room_id } = await startRoom();
  // The moderator isn't in the room; the flag of the account is enough.
  const actor = { leader, member, moderator: players[2] }[who];
  // The row's parameters come last, so the `gone` case can put in a room id that doesn't exist.
  expect(await actor.call(name, { p_room_id, ...parameters })).toEqual(result);
});

test('a mode with fewer places than players changes nothing', async () => {
  const { players, leader, p_room_id } = await startRoom();
  // Makes it three players, one more than the two places asked for below.
  await players[2].enter();
  expect(await leader.call(MODE, { p_room_id, p_mode: 'arcade', p_arcade_slots: 2 })).toEqual([
    { result: 'too_many', occupied: 3, capacity: 2 },
  ]);
  // Refusing comes before the update, so both mode and places are as they were.
  expect(await leader.readRoom(p_room_id)).toMatchObject({ game_mode: 'default', max_clients: 3 });
});

/**
 * A fixed start, so that the times in the table below can be read as seconds from 0.
 */
const START = Date.parse('2030-01-01T00:00:00Z');
const at = (seconds: number): string => new Date(START + seconds * 1000).toISOString();

test.each<[name: string, presence: Values, lostAt: number]>([
  ['last seen', { last_seen: at(0) }, 120],
  ['a later phase', { last_seen: at(0), game_phase: 'lobby', game_phase_since: at(30) }, 150],
  [
    'out of the game at once',
    { last_seen: at(5), game_phase: 'fuera', game_phase_since: at(0) },
    125,
  ],
  [
    'out, with the last report',
    { last_seen: at(10), game_phase: 'fuera', game_phase_since: at(0) },
    139.5,
  ],
  [
    'out, and back in the app',
    { last_seen: at(25), game_phase: 'fuera', game_phase_since: at(0) },
    145,
  ],
])('a silent player loses the place: %s', async (_, presence, lostAt) => {
  const { backend, leader, member, p_room_id } = await startRoom();
  // Keeps the leader in place, so the count can drop from 2 to 1 through the member alone.
  backend.switch('presence', { device_id: leader.device, hold: true });
  // The given `last_seen` replaces the clock's time that the switch would put in.
  backend.switch('presence', { device_id: member.device, ...presence });
  const isThereAt = (seconds: number): boolean => {
    // `advance` takes a distance, so the target time is turned into the difference from now.
    backend.clock.advance(START + seconds * 1000 - backend.clock.now());
    return backend.store.filter(participants, { room_id: p_room_id }).length === 2;
  };
  expect(isThereAt(lostAt - 1)).toBe(true);
  // Absent players are looked for every 5 seconds, so the loss may show that much later than it is
  // due.
  expect(isThereAt(lostAt + 5)).toBe(false);
});

test('guests count while they watch, visits for good', async () => {
  const { backend, players, p_room_id } = await startRoom();
  const [, , guest] = players;
  const count = async (table: string): Promise<number> =>
    (await guest.client.from(table).select().eq('room_id', p_room_id)).data!.length;
  // Each call is made twice to show that a second one by the same guest adds no row.
  for (const name of [
    'spectator_ping_v2',
    'register_visitor_v2',
    'spectator_ping_v2',
    'register_visitor_v2',
  ])
    await guest.call(name, { p_room_id, p_nick: 'Nick' });
  expect([await count('room_spectators'), await count('room_visitors')]).toEqual([1, 1]);
  // Long enough without a ping for the spectator to be dropped; the visitor's row stays.
  backend.clock.advance(80_000);
  expect([await count('room_spectators'), await count('room_visitors')]).toEqual([0, 1]);
});

test('a well visited room rises to the top, and an empty one stays below', async () => {
  const backend = await startTestBackend();
  // Rooms are scored every 60 seconds, so each of the two steps lets one round fall due.
  backend.clock.advance(60_000);
  backend.clock.advance(60_000);
  // Scores hold just the room's id, so the invite code is looked up to name the rooms below.
  const tiers = backend.store
    .rows(scores)
    .map(({ room_id, tier }) => [backend.store.find(rooms, { room_id })!.invite_code, tier]);
  const isOnTop = ([, tier]: unknown[]): boolean => tier !== null;
  // Also proves that no third room has a tier.
  expect(tiers.filter(isOnTop)).toEqual([
    ['KRONOSXA', 'destacada'],
    ['BRAVOSUL', 'popular'],
  ]);
});

test('the look of a player is built from checked settings and the own Discord account', async () => {
  const { players, p_room_id } = await startRoom();
  const [plain, withDiscord] = players;
  // Discord marks animated images with `a_`, which is why the address expected below ends in
  // `.gif`.
  const hash = 'a_0123456789abcdef0123456789abcdef';
  const p_settings = {
    publish: true,
    bg: 'banner',
    banner: hash,
    photo_anim: false,
    avatar: hash,
    frame: 'neon',
  };
  // A device has one place at most, so this gives one row or none.
  const readLook = async (player: Player) => {
    const places = player.client.from('room_participants').select('appearance,nick');
    return (await places.eq('device_id', player.device)).data;
  };
  expect(await withDiscord.call('apply_my_appearance', { p_settings })).toBe('ok');
  // The settings carry just the hash; the backend builds the full address with the id of the
  // linked account. The avatar and `photo_anim` leave no trace in the result.
  const banner = `https://cdn.discordapp.com/banners/271828182845904523/${hash}.gif`;
  expect(await readLook(withDiscord)).toEqual([
    { appearance: { bg: 'banner', banner, frame: 'neon' }, nick: 'Nick' },
  ]);
  // The path has `..` in it, and the whole setting is refused rather than trimmed.
  const evil = { publish: true, bg: 'plate', plate: 'nameplates/../../x/' };
  expect(await plain.call('apply_my_appearance', { p_settings: evil })).toBe('invalid');

  // The call names no nick, so the new one comes from what the backend knows of the account.
  expect(await withDiscord.call('sync_my_room_nick', { p_room_id })).toBe('ok');
  expect(await readLook(withDiscord)).toMatchObject([{ nick: 'Kiri ⚡' }]);
  // Releasing the device clears the look and puts in the given nick, but the place in the room
  // remains.
  expect(await withDiscord.call('release_my_device', { p_fallback_nick: 'Jugador-1' })).toBe('ok');
  expect(await readLook(withDiscord)).toEqual([{ appearance: null, nick: 'Jugador-1' }]);
});

test('only an admin pins a room on the HUD, and it goes with the room', async () => {
  const { players, leader, member, p_room_id } = await startRoom();
  const admin = players[3];
  // Leading the room isn't enough; the answer is the text of the refusal.
  expect(await leader.call('stream_hud_pin', { p_room_id })).toMatch(/admins/);
  // Goes past `Player.call`, as pinning depends on the account and needs no device id.
  await admin.client.rpc('stream_hud_pin', { p_room_id });
  const readState = async () => (await admin.client.rpc('stream_hud_admin_state')).data as unknown;
  expect(await readState()).toEqual({ is_admin: true, pinned_room_id: p_room_id });
  // The second one to leave empties the room, which deletes it and the pin with it.
  for (const player of [leader, member]) await player.call('leave_room_v2', { p_room_id });
  // The admin did nothing to the pin since, so null shows that it went with the room.
  expect(await readState()).toEqual({ is_admin: true, pinned_room_id: null });
});
