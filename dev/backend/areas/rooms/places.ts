/*
 * Gives devices their places in rooms and takes them away again. Joining goes through `takePlace`
 * and `addPlayer`, and leaving, removal and silence all go through `removePlayer`; both ways end
 * in `settleRoom`, which picks a new leader, updates the status or deletes the empty room. A
 * device has one place at most, so its old place is given up before a new one is added. Code that
 * changes players or `max_clients` by another path has to call `settleRoom` itself.
 */
import type { Call, Context } from '../../area.ts';
import { refuse } from '../../http.ts';
import type { Row } from '../../store.ts';
import { devices, readOwnDevice } from './devices.ts';
import { participants, removals, rooms, type Participant, type Room } from './records.ts';

/** How long a removed player has to wait. */
const REMOVAL_MS = 180_000;
/** A place is lost this long after the last sign of life. */
const ABSENCE_MS = 120_000;
/** A phone that leaves the game says so and reports once more 8 to 19.5 s later: its player gets that much longer. */
const LAST_REPORT_MS = { from: 8_000, to: 19_500 };
/** Names on a row of players have no room for more. */
const LONGEST_NICK = 40;

export function joinOrCreateRoom(parameters: Row, call: Call): Row[] {
  const { store, settings } = call;
  const { p_invite_code: code, p_max_clients: places = 3 } = parameters;
  const device = readOwnDevice(parameters, call);
  if (typeof code !== 'string' || !/^[A-Z]{8}$/.test(code)) throw refuse('invalid_code');
  // Checked even when the code belongs to an existing room, where the number isn't used.
  if (!Number.isInteger(places) || Number(places) < 1 || Number(places) > 5)
    throw refuse('invalid');
  const nick = readNick(parameters['p_nick'], device);
  const existing = store.find(rooms, { invite_code: code });
  if (existing !== undefined) {
    const result = takePlace(call, existing, device, nick);
    // A closed room's id is held back, but `full` still comes with the id.
    return [{ result, out_room_id: result === 'gone' ? null : existing.room_id }];
  }
  // `device_id` is unique among participants, so the old place must go before `addPlayer` inserts
  // the new one.
  leaveRoom(call, device);
  const room = store.insert(rooms, {
    invite_code: code,
    created_by: nick,
    max_clients: Number(places),
    leader_device_id: device,
    leader_country: settings.country,
  });
  // The room already names this device as leader, so settling keeps it. A room for 1 turns `full`
  // right here.
  addPlayer(call, room, device, nick);
  return [{ result: 'created', out_room_id: room.room_id }];
}

export function claimSlot(parameters: Row, call: Call): string {
  const device = readOwnDevice(parameters, call);
  const room = findRoom(parameters, call);
  if (room === undefined) return 'gone';
  return takePlace(call, room, device, readNick(parameters['p_nick'], device));
}

function takePlace(
  call: Call,
  room: Room,
  device: string,
  nick: string,
): 'joined' | 'full' | 'gone' {
  const { store } = call;
  // Comes before all refusals, so a player who is already inside gets `joined` again even if the
  // room is closed, locked or full, and no second row is added.
  if (store.find(participants, { room_id: room.room_id, device_id: device })) return 'joined';
  if (room.status === 'closed') return 'gone';
  const seconds = readRemovalSeconds(call, room.room_id, device);
  if (seconds > 0) throw refuse(`cooldown:${seconds}`);
  const players = store.filter(participants, { room_id: room.room_id });
  if (room.locked || players.length >= room.max_clients) return 'full';
  // Happens after the last check: a player who is turned away keeps the place in the other room.
  leaveRoom(call, device);
  addPlayer(call, room, device, nick);
  return 'joined';
}

function addPlayer(context: Context, room: Room, device_id: string, nick: string): void {
  const country_code = context.settings.country;
  context.store.insert(participants, { room_id: room.room_id, device_id, nick, country_code });
  settleRoom(context, room.room_id);
}

/** From the room that is named, or from whichever the device is in. */
export function leaveRoom(context: Context, device_id: string, room_id?: string): void {
  // The room id is added to the search only if given; a device that is in some other room then
  // matches nothing and stays there.
  const wanted = { device_id, ...(room_id !== undefined && { room_id }) };
  const place = context.store.find(participants, wanted);
  if (place !== undefined) removePlayer(context, place);
}

export function removePlayer(context: Context, place: Participant): void {
  context.store.remove(participants, place);
  settleRoom(context, place.room_id);
}

/** Starts the wait of a player whom the leader has sent away, for the device and its user. */
export function sendAway(context: Context, place: Participant): void {
  const { store, clock } = context;
  const { room_id, device_id } = place;
  const user_id = store.find(devices, { device_id })?.user_id ?? '';
  // Stores the moment when the wait ends, not its length. The user is noted as well, so another
  // phone of the same account has to wait too.
  store.insert(removals, { room_id, device_id, user_id, until_ms: clock.now() + REMOVAL_MS });
  removePlayer(context, place);
}

export function readRemovalSeconds(call: Call, room_id: string, device_id: string): number {
  const waits = call.store
    .filter(removals, { room_id })
    .filter((removal) => removal.device_id === device_id || removal.user_id === call.userId)
    .map((removal) => removal.until_ms - call.clock.now());
  // The 0 covers a player without waits and waits that are over, whose difference is negative.
  // Rounding up keeps the last moments counted: 400 ms left gives 1, not 0.
  return Math.ceil(Math.max(0, ...waits) / 1000);
}

/** After players or places have changed: who leads, whether there is room, and whether the room is still needed. */
export function settleRoom({ store }: Context, room_id: string): void {
  const room = store.find(rooms, { room_id });
  if (room === undefined) return;
  const players = store.filter(participants, { room_id });
  // Finds the player who has been here longest, who takes over if the leader is gone. The times
  // are compared as text.
  const [earliest] = players.toSorted((a, b) => (a.joined_at < b.joined_at ? -1 : 1));
  if (earliest === undefined) {
    // The deletion also triggers `removeWithRoom`, which clears the rows that belong to the room.
    store.remove(rooms, room);
    return;
  }
  const hasLeader = players.some((player) => player.device_id === room.leader_device_id);
  const isFull = players.length >= room.max_clients;
  // `closed` stays, whatever the number of players; the other two follow from the count.
  const status = room.status === 'closed' ? 'closed' : isFull ? 'full' : 'open';
  if (hasLeader && status === room.status) return;
  store.update(rooms, room, { status, ...(!hasLeader && describeLeader(earliest)) });
}

export function describeLeader(player: Participant): Partial<Room> {
  return { leader_device_id: player.device_id, leader_country: player.country_code };
}

/** The places of players who have gone silent. */
export function removeAbsentPlayers(context: Context): void {
  const { store, clock } = context;
  const now = clock.now();
  for (const place of store.rows(participants)) {
    if (findEndOfPlace(place) > now) continue;
    // A held device keeps its place however long it is silent.
    if (store.find(devices, { device_id: place.device_id })?.is_held === true) continue;
    removePlayer(context, place);
  }
}

function findEndOfPlace(place: Participant): number {
  const lastSeen = Date.parse(place.last_seen ?? place.joined_at);
  // Without a phase the start is 0, so the silence below is far too long to count as a reported
  // exit.
  const phaseSince = place.game_phase_since === null ? 0 : Date.parse(place.game_phase_since);
  const silence = lastSeen - phaseSince;
  // With the exit at 0 s and the last report at 10 s, the place ends at 0 + 120 + 19.5 = 139.5 s.
  // A report at 5 s is too early and gives 5 + 120 = 125; one at 25 s means the app is alive and
  // gives 145.
  const hasReportedExit =
    place.game_phase === 'fuera' && silence >= LAST_REPORT_MS.from && silence <= LAST_REPORT_MS.to;
  if (hasReportedExit) return phaseSince + ABSENCE_MS + LAST_REPORT_MS.to;
  return Math.max(lastSeen, phaseSince) + ABSENCE_MS;
}

export function findRoom({ p_room_id: id }: Row, { store }: Context): Room | undefined {
  return typeof id === 'string' ? store.find(rooms, { room_id: id }) : undefined;
}

export function readNick(nick: unknown, device: string): string {
  const text = typeof nick === 'string' ? nick.replaceAll(/\p{Cc}/gu, '').trim() : '';
  // Cuts to 40 characters; if nothing is left, a device that starts with `ab12cd` becomes
  // `Jugador-AB12CD`.
  return text.slice(0, LONGEST_NICK) || `Jugador-${device.slice(0, 6).toUpperCase()}`;
}
