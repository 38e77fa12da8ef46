/*
 * Records who looks into a room without playing and turns players, spectators and visits into its
 * score and tier. Spectators are there only while their pings continue, whereas a visitor row
 * stays as a lasting count. scoreRooms reads both, and a spectator counts until leaveSpectators or
 * removeLostSpectators takes the row away.
 */
import type { Call, Context } from '../../area.ts';
import type { Row } from '../../store.ts';
import { readOwnDevice } from './devices.ts';
import { findRoom } from './places.ts';
import { participants, rooms, scores, spectators, visitors, type RoomScore } from './records.ts';

/** The app pings every 30 s: after two lost pings the device is taken to be gone. */
const SPECTATOR_LIFETIME_MS = 75_000;
/** What a room is worth. Visits are for good, so they count up to a limit: it takes people to be on top. */
const POINTS = { player: 8, spectator: 4, visit: 1, mostForVisits: 40 };
/** A score follows in steps, so that a room doesn't flicker between tiers. */
const STEEPEST_CHANGE = 10;

export function registerVisitor(parameters: Row, call: Call): void {
  const device_id = readOwnDevice(parameters, call);
  const room_id = findRoom(parameters, call)?.room_id;
  if (room_id === undefined) return;
  // A device counts once per room, so coming back adds no points and leaves the first row as it
  // was.
  const known = call.store.find(visitors, { room_id, device_id });
  if (known === undefined) call.store.insert(visitors, { room_id, device_id });
}

export function pingSpectator(parameters: Row, call: Call): void {
  const device_id = readOwnDevice(parameters, call);
  const room_id = findRoom(parameters, call)?.room_id;
  if (room_id === undefined) return;
  // The first ping creates the row and later ones only renew seen_at, which keeps
  // removeLostSpectators from dropping it.
  const known = call.store.find(spectators, { room_id, device_id });
  if (known === undefined) call.store.insert(spectators, { room_id, device_id });
  else call.store.update(spectators, known, { seen_at: call.clock.timestamp() });
}

export function leaveSpectators(parameters: Row, call: Call): void {
  const device_id = readOwnDevice(parameters, call);
  const room_id = String(parameters['p_room_id']);
  const known = call.store.find(spectators, { room_id, device_id });
  if (known !== undefined) call.store.remove(spectators, known);
}

export function removeLostSpectators({ store, clock }: Context): void {
  // A last ping exactly 75 seconds old is already too old, as the comparison includes the limit.
  const oldest = clock.now() - SPECTATOR_LIFETIME_MS;
  for (const spectator of store.rows(spectators))
    if (Date.parse(spectator.seen_at) <= oldest) store.remove(spectators, spectator);
}

/** Up with players, spectators and visits, down without. */
export function scoreRooms({ store, clock }: Context): void {
  const now = clock.timestamp();
  for (const { room_id } of store.rows(rooms)) {
    const old = store.find(scores, { room_id }) ?? store.insert(scores, { room_id });
    const players = store.filter(participants, { room_id }).length;
    const watching = store.filter(spectators, { room_id }).length;
    const visits = store.filter(visitors, { room_id });
    // With 5 players, 3 spectators and 60 visits this is 40 + 12 + 40 = 92, the visits being held
    // at their limit.
    const worth =
      players * POINTS.player +
      watching * POINTS.spectator +
      Math.min(visits.length * POINTS.visit, POINTS.mostForVisits);
    // The target is capped at 100 and approached by at most 10 per run. From 50 towards 92 the
    // score goes 60, 70, 80, 90, 92.
    const change = Math.min(worth, 100) - old.score;
    const score = old.score + Math.max(-STEEPEST_CHANGE, Math.min(STEEPEST_CHANGE, change));
    // Somebody watching now is enough; otherwise a visit must be later than scored_at. The times
    // are compared as strings, which works only while both have the same timestamp format.
    const hasGuests = watching > 0 || visits.some((visit) => visit.seen_at > old.scored_at);
    const tier = findTier(score, hasGuests);
    // Keeps the start time while the tier lasts, clears it when the tier is lost, and sets it anew
    // on a change between tiers.
    const tier_since = tier === old.tier ? old.tier_since : tier === null ? null : now;
    // An unchanged room isn't written, so scored_at marks the last change and not the last run. A
    // visit after it goes on counting as recent until then.
    if (score !== old.score || tier !== old.tier)
      store.update(scores, old, { score, tier, tier_since, scored_at: now });
  }
}

/**
 * Without guests a score of 95 still gives only popular, and below 70 there is no tier.
 */
function findTier(score: number, hasGuests: boolean): RoomScore['tier'] {
  if (score >= 90 && hasGuests) return 'destacada';
  return score >= 70 ? 'popular' : null;
}
