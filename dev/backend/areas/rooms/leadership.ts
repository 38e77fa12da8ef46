/*
 * Changes a room for its leader or a moderator: its players, its leader, its mode and its title.
 * Each call first passes through `findRoomToChange`, which gives either the room or a word for the
 * refusal; callers tell the two apart by `typeof` and hand the word on as their answer. Removing a
 * player and changing the mode end in `settleRoom`, since both can alter whether the room is full.
 */
import type { Call } from '../../area.ts';
import type { Row } from '../../store.ts';
import { readFlags } from '../accounts.ts';
import { readOwnDevice } from './devices.ts';
import { describeLeader, findRoom, sendAway, settleRoom } from './places.ts';
import { participants, rooms, type Participant, type Room } from './records.ts';

const PLACES_BY_MODE: ReadonlyMap<unknown, number> = new Map([
  ['battle_royale', 3],
  ['sabotaje', 5],
  ['duelo_equipo', 3],
  ['duelo_pelotones', 5],
]);
const ARCADE_PLACES = { least: 2, most: 4 };
/**
 * Twelve characters at most, and none at all is fine too: that clears the title.
 */
const TITLE = /^[A-Za-zÁÉÍÓÚÜÑáéíóúüñ0-9 ._!?#&()+-]{0,12}$/;

/** Who may change a room: its leader, or moderators through calls of their own. */
type Actor = 'leader' | 'moderator';

export function removePlayerAsLeader(parameters: Row, call: Call): string {
  const target = findTarget(parameters, call, parameters['p_target_device_id']);
  if (typeof target === 'string') return target;
  sendAway(call, target);
  return 'ok';
}

export function transferLeadership(parameters: Row, call: Call): string {
  const target = findTarget(parameters, call, parameters['p_new_leader']);
  if (typeof target === 'string') return target;
  const room = call.store.find(rooms, { room_id: target.room_id })!;
  // Device and country change together, so the room doesn't show the country of its former leader.
  call.store.update(rooms, room, describeLeader(target));
  return 'ok';
}

export function setMode(actor: Actor, parameters: Row, call: Call): Row[] {
  const room = findRoomToChange(actor, parameters, call);
  if (typeof room === 'string') return [{ result: room, occupied: 0, capacity: 0 }];
  const { p_mode: mode, p_arcade_slots: slots } = parameters;
  const occupied = call.store.filter(participants, { room_id: room.room_id }).length;
  const capacity = findCapacity(mode, slots);
  // No new capacity exists here, so the answer carries the present one: arcade with 5 slots in a
  // room for 3 gives capacity 3.
  if (capacity === undefined) return [{ result: 'invalid', occupied, capacity: room.max_clients }];
  if (occupied > capacity) return [{ result: 'too_many', occupied, capacity }];
  call.store.update(rooms, room, { game_mode: String(mode), max_clients: capacity });
  // The status depends on the capacity: 3 players in 3 places are full, but after a change to 5
  // places the room is open again.
  settleRoom(call, room.room_id);
  return [{ result: 'ok', occupied, capacity }];
}

export function setTitle(actor: Actor, parameters: Row, call: Call): string {
  const room = findRoomToChange(actor, parameters, call);
  if (typeof room === 'string') return room;
  const { p_title: title } = parameters;
  if (typeof title !== 'string' || !TITLE.test(title)) return 'invalid';
  // Spaces alone pass the pattern, so trimming can leave nothing, which is stored as null.
  call.store.update(rooms, room, { title: title.trim() || null });
  return 'ok';
}

/** The room, or the word for why the caller can't change it. */
function findRoomToChange(actor: Actor, parameters: Row, call: Call): Room | string {
  const device = readOwnDevice(parameters, call);
  const room = findRoom(parameters, call);
  if (room === undefined || room.status === 'closed') return 'gone';
  const mayChange =
    actor === 'leader'
      ? room.leader_device_id === device
      : readFlags(call, call.userId).is_moderator;
  return mayChange ? room : 'forbidden';
}

/** Another player of the room that the caller leads. */
function findTarget(parameters: Row, call: Call, target: unknown): Participant | string {
  const room = findRoomToChange('leader', parameters, call);
  if (typeof room === 'string') return room;
  // The leader is a participant too and would be found below, so this has to come first.
  if (target === room.leader_device_id) return 'self';
  const player = call.store
    .filter(participants, { room_id: room.room_id })
    .find((other) => other.device_id === target);
  return player ?? 'not_member';
}

function findCapacity(mode: unknown, slots: unknown): number | undefined {
  // A mode that isn't in the map, `default` included, gives undefined, which `setMode` answers
  // with `invalid`.
  if (mode !== 'arcade') return PLACES_BY_MODE.get(mode);
  const { least, most } = ARCADE_PLACES;
  return Number.isInteger(slots) && Number(slots) >= least && Number(slots) <= most
    ? Number(slots)
    : undefined;
}
