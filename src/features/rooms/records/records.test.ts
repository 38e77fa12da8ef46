/*
 * Feeds raw rows to the parsers of rooms, players and looks, then checks the grouping by room and
 * the head of the lobby. Small valid rows serve as a base, and each case lays its own columns over
 * them, so a result can be traced to the columns it names. The parsers differ in strictness: a bad
 * required column throws, while a bad optional one often just becomes undefined.
 */
import { expect, test } from 'vitest';
import { parseInstant, SECOND } from '../../../core/time/instant';
import type { Row } from '../../../backend/backend';
import { lobbyStatusFor } from './lobby-status';
import { groupParticipantsByRoom } from './occupancy';
import { parseParticipant } from './participant';
import {
  discordCdnHost,
  hasBackground,
  parseParticipantAppearance,
} from './participant-appearance';
import { parseRoom } from './room';
import { OfflineError, RequestError } from '../../../backend/errors';

const AT = '2026-03-01T10:00:00.123456+00:00';
const ROOM = { room_id: 'r', invite_code: 'ABCDEFGH', created_at: AT };
/**
 * Only these columns have no fallback: nick and device_id have default texts, and last_seen falls
 * back to joined_at.
 */
const PLAYER = { id: 'p', room_id: 'r', joined_at: AT };
const CDN = `https://${discordCdnHost}/`;

test('a room has everything, whatever the row lacks', () => {
  // toEqual treats an undefined field like a missing one, so the last three lines don't prove that
  // the keys exist.
  expect(parseRoom(ROOM)).toEqual({
    roomId: 'r',
    inviteCode: 'ABCDEFGH',
    createdBy: 'desconocido',
    maxClients: 3,
    gameMode: 'default',
    status: 'open',
    locked: false,
    createdAt: parseInstant(AT),
    title: undefined,
    leaderDeviceId: undefined,
    leaderCountry: undefined,
  });
});

test.each<[Row, Row]>([
  [{ status: 'FULL' }, { status: 'open' }],
  [
    { status: 'closed', locked: true },
    { status: 'closed', locked: true },
  ],
  [
    { max_clients: 5, created_by: null },
    { maxClients: 5, createdBy: 'desconocido' },
  ],
  [{ title: '   ' }, { title: undefined }],
  [{ title: ' Duo ' }, { title: 'Duo' }],
  [{ leader_country: 'ar' }, { leaderCountry: 'AR' }],
  [{ leader_country: 'A1' }, { leaderCountry: undefined }],
  [{ leader_country: 'ARG' }, { leaderCountry: undefined }],
])('reads of a room %j as %j', (columns, expected) => {
  expect(parseRoom({ ...ROOM, ...columns })).toMatchObject(expected);
});

test.each<Row>([
  { room_id: 1 },
  { invite_code: null },
  { created_by: 5 },
  { max_clients: '3' },
  { status: 1 },
  { locked: 'yes' },
  { created_at: 'yesterday' },
  { leader_device_id: 7 },
])('refuses a room with %j', (columns) => {
  expect(() => parseRoom({ ...ROOM, ...columns })).toThrow(TypeError);
});

// The scheme takes 8 characters, so 292 more make exactly the 300 that are allowed, and 293 are
// one too many. Phases and states must match to the letter, capitals included.
test.each<[Row, Row]>([
  [{ last_seen: null }, { lastSeen: parseInstant(AT), nick: 'jugador', deviceId: '' }],
  [
    { game_phase: 'En_juego', game_state: 'en_juego' },
    { gamePhase: undefined, gameState: undefined },
  ],
  [
    { game_phase: 'en_juego', game_state: 'partida' },
    { gamePhase: 'en_juego', gameState: 'partida' },
  ],
  [{ game_phase_since: 'yesterday' }, { gamePhaseSince: undefined }],
  [{ avatar_url: `https://${'a'.repeat(292)}` }, { avatarUrl: `https://${'a'.repeat(292)}` }],
  [{ avatar_url: `https://${'a'.repeat(293)}` }, { avatarUrl: undefined }],
  [{ avatar_url: 'http://a.b/c.png' }, { avatarUrl: undefined }],
  [{ appearance: 'blue' }, { appearance: undefined }],
])('reads of a player %j as %j', (columns, expected) => {
  expect(parseParticipant({ ...PLAYER, ...columns })).toMatchObject(expected);
});

// Only null or a missing value lets last_seen fall back to the joining. Any other value must be a
// time, so 5 throws.
test.each<Row>([
  { id: null },
  { joined_at: 'yesterday' },
  { last_seen: 5 },
  { nick: 5 },
  { device_id: 5 },
])('refuses a player with %j', (columns) => {
  expect(() => parseParticipant({ ...PLAYER, ...columns })).toThrow(TypeError);
});

// A look counts only with a frame, a photo, a tag or a usable background, so colours and a badge
// alone give undefined. 'nameplates/a' has the 12 characters needed but no slash at its end.
// 16777216 is one above the highest RGB value, while 0 is a valid black. The foreign host fails
// because a slash must follow the CDN's name directly.
test.each<[unknown, Row | undefined]>([
  [null, undefined],
  [[], undefined],
  [
    { bg: 'none', frame: 'x' },
    { bg: undefined, frame: 'x' },
  ],
  [{ bg: 'plate', plate: 'nameplates/a' }, undefined],
  [
    { bg: 'plate', plate: 'nameplates/a/' },
    { bg: 'plate', plate: 'nameplates/a/' },
  ],
  [
    { bg: 'banner', accent: 0 },
    { bg: 'banner', accent: 0 },
  ],
  [{ bg: 'banner', accent: 16777216 }, undefined],
  [{ bg: 'banner', accent: 12.5 }, undefined],
  [{ bg: 'banner', banner: `${CDN}avatars/1/a.png` }, undefined],
  [
    { bg: 'banner', banner: `${CDN}banners/1/a.png` },
    { bg: 'banner', banner: `${CDN}banners/1/a.png` },
  ],
  [{ photo: `https://${discordCdnHost}.evil.example/avatars/1/a.png` }, undefined],
  [{ tag: 'हिंद' }, undefined], // Its vowel signs are no letters.
  [{ tag: 'クラン' }, { tag: 'クラン' }],
  [{ tag: 'ABCDE' }, undefined],
  [{ pal: 'blue', tag_badge: `${CDN}guild-tag-badges/1/a.png` }, undefined],
])('reads the look %j as %j', (value, expected) => {
  expect(parseParticipantAppearance(value)).toEqual(expected);
});

// The last part makes a path of 11 + 160 + 1 = 172 characters, above the limit of 160. '/x' fails
// by the double slash it creates.
test.each(['../x', '/x', 'x?a', 'x#a', 'x\\a', 'x a', 'x\ta', 'x\u007fa', 'x'.repeat(160)])(
  'a nameplate never leads elsewhere (%j)',
  (part) => {
    // The frame keeps the look from being empty. Without it the parser would return undefined, and
    // there would be no object to ask for a background.
    const value = { bg: 'plate', plate: `nameplates/${part}/`, frame: 'x' };
    expect(hasBackground(parseParticipantAppearance(value)!)).toBe(false);
  },
);

test('groups players by room, and keeps the groups that are still the same', () => {
  const create = (id: string, roomId: string, secondsLater: number) => ({
    ...parseParticipant({ ...PLAYER, id, room_id: roomId }),
    lastSeen: parseInstant(AT)! + secondsLater * SECOND,
  });
  // Two players share room A, and the one listed first has the newer sign, so the newest can't be
  // mistaken for the last in the list.
  const [ana, bea, cai] = [create('ana', 'A', 5), create('bea', 'B', 1), create('cai', 'A', 3)];
  const first = groupParticipantsByRoom([ana, bea, cai]);
  expect([...first]).toEqual([
    ['A', { count: 2, latestLastSeen: ana.lastSeen, participants: [ana, cai] }],
    ['B', { count: 1, latestLastSeen: bea.lastSeen, participants: [bea] }],
  ]);
  // The same player objects must go in again, since groups are compared item by item by identity.
  // Room A lost a player and gets a new object.
  const second = groupParticipantsByRoom([ana, bea], first);
  expect(second.get('B')).toBe(first.get('B'));
  expect(second.get('A')?.count).toBe(1);
});

test('the head of the lobby says what is known', () => {
  const rooms = [parseRoom(ROOM)];
  // The failed state still carries rooms, yet the status must not show their number.
  const failed = (error: unknown) => ({ state: 'failed', value: rooms, error }) as const;
  const refusal = new RequestError(500, '', 'down');
  expect(lobbyStatusFor({ state: 'loading', value: undefined }, false, 4).kind).toBe('loading');
  expect(lobbyStatusFor(failed(new OfflineError()), false, 4).kind).toBe('offline');
  // The same refusal reads as 'offline' or 'error' depending only on whether the device is known
  // to be offline.
  expect(lobbyStatusFor(failed(refusal), true, 4).kind).toBe('offline');
  expect(lobbyStatusFor(failed(refusal), false, 4)).toEqual({ kind: 'error' });
  // An empty list means zero players even when their number isn't known.
  expect(lobbyStatusFor({ state: 'ready', value: [] }, false, undefined)).toEqual({
    kind: 'empty',
    rooms: 0,
    players: 0,
  });
  // Rooms that were read stay 'live' even while offline.
  expect(lobbyStatusFor({ state: 'ready', value: rooms }, true, 4)).toEqual({
    kind: 'live',
    rooms: 1,
    players: 4,
  });
});
