/*
 * Simulates a crowd of players for load tests. addCrowd creates rooms and players at once and can
 * set the rate of change; moveCrowd then makes a few random changes per tick at that rate.
 * Simulated players are told from real ones by the is_held mark on their device, and only marked
 * ones are moved or removed.
 */
import { randomUUID } from 'node:crypto';
import { portraitAddress, spareCountries, spareNicks } from '../../../data/rooms.ts';
import type { Context } from '../../area.ts';
import type { Row } from '../../store.ts';
import { devices } from './devices.ts';
import { removePlayer, settleRoom } from './places.ts';
import { participants, rooms, type Participant } from './records.ts';
import { addHeldPlayer, describePhase } from './seed.ts';

/**
 * moveCrowd reckons with one call per this many seconds; at another interval the real rate would
 * differ from the setting.
 */
export const CROWD_TICK_SECONDS = 0.1;

const MODES = ['default', 'battle_royale', 'sabotaje', 'duelo_equipo', 'duelo_pelotones'];
const PHASES = ['lobby', 'partida', 'en_juego', 'fuera'];

/** Fills the lobby, to see how the app bears it: {rooms, players, changesPerSecond}. */
export function addCrowd(body: Row, context: Context): void {
  const { rooms: roomCount = 0, players = 0, changesPerSecond } = body as Record<string, number>;
  const { store, settings } = context;
  if (changesPerSecond !== undefined) settings.changesPerSecond = changesPerSecond;
  const ids = Array.from({ length: roomCount }, () => {
    const mode = pick(MODES);
    const room = { invite_code: createCode(), game_mode: mode, max_clients: 5 };
    return store.insert(rooms, room).room_id;
  });
  // Deals the players out in turn: 7 players over 3 new rooms make 3, 2 and 2. With no new rooms
  // the index finds nothing and a random existing room is taken, so there must be one.
  for (let player = 0; player < players; player++)
    addPlayer(context, ids[player % ids.length] ?? pick(store.rows(rooms)).room_id);
  for (const id of ids) settleRoom(context, id);
}

/** Players without a phone come, go and play, as often as the settings say. */
export function moveCrowd(context: Context): void {
  const wanted = context.settings.changesPerSecond * CROWD_TICK_SECONDS;
  // The fraction becomes a chance, so the average comes out right. At 25 changes per second a tick
  // wants 2.5: two are certain, and a third comes half the time.
  const count = Math.floor(wanted) + (Math.random() < wanted % 1 ? 1 : 0);
  for (let change = 0; change < count; change++)
    context.store.transaction(() => changeSomething(context));
}

function changeSomething(context: Context): void {
  const { store } = context;
  const players = store.rows(participants);
  if (players.length === 0) return;
  const player = pick(players);
  // One draw decides: below 0.1 somebody joins, from 0.1 to 0.2 the picked player leaves, and
  // above that they change phase. A leader drawn for leaving changes phase instead.
  const chance = Math.random();
  if (chance < 0.1) {
    const open = store.filter(rooms, { status: 'open', locked: false });
    if (open.length === 0) return;
    const { room_id } = pick(open);
    addPlayer(context, room_id);
    settleRoom(context, room_id);
    return;
  }
  // A player with a real phone has no held device and is left alone, so some draws change nothing.
  const device = store.find(devices, { device_id: player.device_id, is_held: true });
  if (device === undefined) return;
  // Leaders stay, so that the rooms do.
  const isLeader = store.find(rooms, { leader_device_id: player.device_id }) !== undefined;
  if (chance < 0.2 && !isLeader) {
    removePlayer(context, player);
    store.remove(devices, device);
  } else store.update(participants, player, beginPhase(context, pick(PHASES)));
}

function beginPhase({ clock }: Context, phase: string): Partial<Participant> {
  const now = clock.timestamp();
  return { ...describePhase(phase, now), last_seen: now };
}

function addPlayer(context: Context, room_id: string): void {
  const nick = pick(spareNicks);
  // The portrait follows from the nick's position, counted from 1, so a nick comes with the same
  // picture each time.
  const avatar_url = portraitAddress(1 + spareNicks.indexOf(nick));
  const values = { room_id, device_id: randomUUID(), nick, avatar_url };
  const country_code = pick(spareCountries);
  addHeldPlayer(context, { ...values, country_code, ...beginPhase(context, 'lobby') });
}

/**
 * fromCharCode cuts off the fraction, so 65 to just under 91 gives the letters A to Z.
 */
function createCode(): string {
  return Array.from({ length: 8 }, () => String.fromCharCode(65 + Math.random() * 26)).join('');
}

/**
 * An empty list gives undefined in spite of the type, so callers have to rule that out, as
 * changeSomething does.
 */
function pick<T>(items: readonly T[]): T {
  return items[Math.floor(Math.random() * items.length)]!;
}
