/*
 * Puts the parts of the rooms feature together into one `BackendArea`: its tables, the functions
 * under the names that clients call, timed jobs, switches and the reaction to changed rows. Most
 * functions are passed on directly; small wrappers reorder arguments, name the actor or turn a
 * refusal into an answer. Code that deletes a room needn't clear up after it, because the change
 * reaches `removeWithRoom`, which goes through `tablesOfRoom`.
 */
import type { BackendArea, BackendFunction, Context } from '../../area.ts';
import { Refusal } from '../../http.ts';
import type { Change } from '../../store.ts';
import { readFlags } from '../accounts.ts';
import { applyAppearance, looks, releaseDevice, syncNick } from './appearance.ts';
import { addCrowd, CROWD_TICK_SECONDS, moveCrowd } from './crowd.ts';
import { devices, readOwnDevice, registerSecret } from './devices.ts';
import {
  leaveSpectators,
  pingSpectator,
  registerVisitor,
  removeLostSpectators,
  scoreRooms,
} from './guests.ts';
import { pinRoom, readHudState, unpinRoom } from './hud.ts';
import { removePlayerAsLeader, setMode, setTitle, transferLeadership } from './leadership.ts';
import {
  claimSlot,
  joinOrCreateRoom,
  leaveRoom,
  readRemovalSeconds,
  removeAbsentPlayers,
} from './places.ts';
import { notePresence, reportHeldPlayers } from './presence.ts';
import { rooms, tablesOfRoom } from './records.ts';
import { seedRooms } from './seed.ts';

/** Rooms, their players and guests, and the phones that they come with. */
export const roomsArea: BackendArea = {
  name: 'rooms',
  tables: [rooms, ...tablesOfRoom, devices, looks],
  functions: {
    register_device_secret: registerSecret,
    join_or_create_room_v2: joinOrCreateRoom,
    claim_slot_v2: claimSlot,
    // `String` turns a missing id into the text `undefined`, which finds no place. Passed on as
    // undefined, it would take the device out of whichever room it is in.
    leave_room_v2: (parameters, call) =>
      leaveRoom(call, readOwnDevice(parameters, call), String(parameters['p_room_id'])),
    removal_remaining_seconds: (parameters, call) =>
      readRemovalSeconds(call, String(parameters['p_room_id']), readOwnDevice(parameters, call)),
    register_visitor_v2: registerVisitor,
    spectator_ping_v2: pingSpectator,
    leave_spectator_v2: leaveSpectators,
    remove_participant_v2: removePlayerAsLeader,
    transfer_leadership_v2: transferLeadership,
    // The actor is fixed by the name of the call, not by a parameter, so a client can't choose it.
    // A moderator who uses this one is judged as a leader.
    set_room_mode_v2: (parameters, call) => setMode('leader', parameters, call),
    moderator_set_room_mode: (parameters, call) => setMode('moderator', parameters, call),
    set_room_title_v2: (parameters, call) => setTitle('leader', parameters, call),
    moderator_set_room_title: (parameters, call) => setTitle('moderator', parameters, call),
    lobby_actor_state: (_, call) => ({ is_moderator: readFlags(call, call.userId).is_moderator }),
    sync_my_room_nick: answerNotOwner(syncNick),
    apply_my_appearance: answerNotOwner(applyAppearance),
    release_my_device: answerNotOwner(releaseDevice),
    stream_hud_admin_state: readHudState,
    stream_hud_pin: pinRoom,
    stream_hud_unpin: unpinRoom,
  },
  jobs: [
    { everySeconds: 5, run: reportHeldPlayers },
    { everySeconds: 5, run: removeAbsentPlayers },
    { everySeconds: 5, run: removeLostSpectators },
    { everySeconds: 60, run: scoreRooms },
    { everySeconds: CROWD_TICK_SECONDS, run: moveCrowd },
  ],
  switches: { presence: notePresence, crowd: addCrowd },
  onChange: removeWithRoom,
  seed: seedRooms,
};

/** These functions say it in their answer in place of an error. */
function answerNotOwner(run: BackendFunction): BackendFunction {
  return (parameters, call) => {
    try {
      // `run` has to throw at once to be caught here; a rejected promise would go past the
      // `catch`.
      return run(parameters, call);
    } catch (error) {
      // Other refusals, and errors of other kinds, still reach the client as errors.
      if (error instanceof Refusal && error.message === 'not_owner') return error.message;
      throw error;
    }
  };
}

function removeWithRoom({ table, type, old }: Change, { store }: Context): void {
  // Rows removed below cause changes of their own, which end here because they come from other
  // tables.
  if (table.name !== rooms.name || type !== 'DELETE') return;
  const { room_id } = old as { readonly room_id: string };
  // These rows go straight from the store, without `removePlayer`, as there is no room left to
  // settle.
  for (const other of tablesOfRoom) removeRows(store, other, room_id);
}

function removeRows(
  store: Context['store'],
  table: (typeof tablesOfRoom)[number],
  room_id: string,
): void {
  // The tables differ in their rows but share `room_id`, and the type argument narrows them to
  // that one field.
  for (const row of store.filter<{ readonly room_id: string }>(table, { room_id }))
    store.remove<{ readonly room_id: string }>(table, row);
}
