/*
 * Puts the sample rooms into the store, each with its players, their devices, further visitors,
 * spectators and an optional score. Room and phase times count back from the backend's clock, so
 * the rooms keep their ages whenever this runs. Ids of rooms and seeded players come from their
 * positions in the lists, while visitors and spectators without a place get random ones. Looks are
 * picked from JSON catalogs, which are read from disk on first need and then kept in a map shared
 * by the whole module.
 */
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { accounts } from '../../../data/accounts.ts';
import {
  portraitAddress,
  seedRooms as list,
  type SeedPlayer,
  type SeedRoom,
} from '../../../data/rooms.ts';
import type { Context } from '../../area.ts';
import { toTimestamp } from '../../clock.ts';
import type { Row } from '../../store.ts';
import { describeLook } from './appearance.ts';
import { devices } from './devices.ts';
import { participants, rooms, scores, spectators, visitors, type Participant } from './records.ts';

const MINUTE_MS = 60_000;

export function seedRooms(context: Context): void {
  for (const [index, room] of list.entries()) seedRoom(context, room, index);
}

function seedRoom(context: Context, seed: SeedRoom, index: number): void {
  const { store, clock } = context;
  const createdAt = clock.now() - seed.minutesOld * MINUTE_MS;
  const [leader] = seed.players;
  // A closed room stays 'closed' even with all places taken, because the status below tests
  // isClosed before isFull.
  const isFull = seed.players.length >= seed.places;
  const room = store.insert(rooms, {
    room_id: numberedId(index + 1, 0),
    invite_code: seed.code,
    created_at: toTimestamp(createdAt),
    created_by: leader?.nick ?? null,
    max_clients: seed.places,
    game_mode: seed.mode,
    status: seed.isClosed ? 'closed' : isFull ? 'full' : 'open',
    locked: seed.isLocked ?? false,
    title: seed.title ?? null,
    leader_device_id: leader === undefined ? null : numberedId(index + 1, 1),
    leader_country: leader?.country ?? null,
  });
  const { room_id } = room;
  for (const [place, player] of seed.players.entries()) {
    // Places count from 1 here, so the first player gets the same id as leader_device_id above.
    // Place 0 is the room's own id.
    const device_id = numberedId(index + 1, place + 1);
    // Players join 20 seconds apart in list order: the third one has place 2 and joins 40 seconds
    // after the room was made.
    const joined_at = toTimestamp(createdAt + place * 20_000);
    addHeldPlayer(
      context,
      { room_id, device_id, joined_at, ...describePlayer(context, player) },
      player,
    );
    store.insert(visitors, { room_id, device_id, seen_at: joined_at });
    store.insert(spectators, { room_id, device_id });
  }
  // The players are already visitors, so they count towards the total. With 3 players and 5
  // visits, two random visitors are added; with fewer visits than players, none.
  for (let visit = seed.players.length; visit < (seed.visits ?? 0); visit++)
    store.insert(visitors, { room_id, device_id: randomUUID(), seen_at: toTimestamp(createdAt) });
  for (let guest = 0; guest < (seed.spectators ?? 0); guest++) {
    const device_id = randomUUID();
    store.insert(devices, { device_id, user_id: randomUUID(), is_held: true });
    store.insert(spectators, { room_id, device_id });
  }
  if (seed.score === undefined) return;
  // A score of 90 is already 'destacada', while 89 is 'popular'.
  const tier = seed.score >= 90 ? 'destacada' : 'popular';
  store.insert(scores, { room_id, score: seed.score, tier, tier_since: clock.timestamp() });
}

/** A player without a phone, whose place is kept. */
export function addHeldPlayer(
  { store }: Context,
  values: Partial<Row> & { readonly device_id: string; readonly room_id: string },
  { account }: Pick<SeedPlayer, 'account'> = {},
): void {
  // A player whose account is left out or not found gets a random user id, so the device row has
  // an owner in either case.
  const user_id = accounts.find((other) => other.name === account)?.id ?? randomUUID();
  store.insert(devices, { device_id: values.device_id, user_id, is_held: true });
  store.insert(participants, values);
}

function describePlayer({ clock }: Context, player: SeedPlayer): Row {
  const { nick, avatar, country, phase, phaseMinutes = 0, look } = player;
  // Without phaseMinutes the phase starts at this moment.
  const since = toTimestamp(clock.now() - phaseMinutes * MINUTE_MS);
  return {
    nick,
    country_code: country,
    avatar_url: avatar === undefined ? null : portraitAddress(avatar),
    ...(phase !== undefined && {
      ...describePhase(phase, since),
      game_opened_at: phase === 'fuera' ? null : since,
    }),
    ...(look !== undefined && { appearance: createLook(look, sumLetters(nick)) }),
  };
}

export function describePhase(phase: string, since: string): Partial<Participant> {
  // 'fuera' means no game state at all, and a phase other than 'partida' and 'fuera' counts as
  // 'lobby'.
  const game_state = phase === 'partida' ? 'partida' : phase === 'fuera' ? null : 'lobby';
  return { game_phase: phase, game_state, game_phase_since: since };
}

/** One of the looks that the app offers; `choice` makes players differ. */
function createLook(kind: NonNullable<SeedPlayer['look']>, choice: number): Row | null {
  // With an empty catalog the remainder is NaN, so this gives undefined and the look goes without
  // that piece.
  const pick = (items: readonly Row[]): Row | undefined => items[(choice * 7) % items.length];
  const frame = pick(readCatalog('decorations'))?.['a'];
  const plate = pick(readCatalog('nameplates'));
  const accent = [0xb6e65b, 0x5b9bff, 0xff3da5][choice % 3];
  if (kind === 'banner')
    return describeLook({ publish: true, bg: 'banner', accent, frame, tag: 'SHRD' }, undefined);
  if (kind === 'frame') return describeLook({ publish: true, bg: 'none', frame }, undefined);
  return describeLook(
    { publish: true, bg: 'plate', plate: plate?.['a'], pal: plate?.['p'] },
    undefined,
  );
}

/**
 * The same nick gives the same look in each run. 'Nox' is 78 + 111 + 120 = 309, and 309 % 3 = 0
 * picks the first accent.
 */
function sumLetters(text: string): number {
  return Array.from(text).reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
}

const catalogs = new Map<string, readonly Row[]>();

/** The catalogs that come with the app; without them players have no frames and nameplates. */
function readCatalog(name: 'decorations' | 'nameplates'): readonly Row[] {
  const known = catalogs.get(name);
  if (known !== undefined) return known;
  let items: readonly Row[] = [];
  try {
    // The path starts from the directory in which the process was started.
    const text = readFileSync(join('public', 'assets', 'appearance', `${name}.json`), 'utf8');
    items = (JSON.parse(text) as { readonly items: readonly Row[] }).items;
  } catch {
    // Not drawn yet.
  }
  // An empty list after a failed read is kept too, so a catalog added later is seen only after a
  // restart.
  catalogs.set(name, items);
  return items;
}

/** Always the same ids for the same places, so that a reset doesn't lose what is open in the app. */
function numberedId(room: number, place: number): string {
  // Both numbers fill six digits, which keeps the last group at twelve: room 2, place 1 ends in
  // 000002000001.
  return `00000000-0000-4000-9000-${String(room).padStart(6, '0')}${String(place).padStart(6, '0')}`;
}
