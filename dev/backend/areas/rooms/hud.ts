/*
 * Lets admins of the stream HUD read, set and clear the one pinned room, which is a row in
 * `hudPins`. Callers without the flag learn nothing of the pin, as they get null for it.
 */
import type { Call } from '../../area.ts';
import { Refusal } from '../../http.ts';
import type { Row } from '../../store.ts';
import { readFlags } from '../accounts.ts';
import { findRoom } from './places.ts';
import { hudPins } from './records.ts';

export function readHudState(_: Row, call: Call): Row {
  const isAdmin = readFlags(call, call.userId).is_hud_admin;
  const pinned = isAdmin ? call.store.rows(hudPins)[0]?.room_id : undefined;
  return { is_admin: isAdmin, pinned_room_id: pinned ?? null };
}

/** One pinned room in all: the last one counts. */
export function pinRoom(parameters: Row, call: Call): void {
  // Also checks for the admin flag, and clears the old pin even if the new room isn't found.
  unpinRoom(parameters, call);
  const room = findRoom(parameters, call);
  if (room !== undefined) call.store.insert(hudPins, { room_id: room.room_id });
}

export function unpinRoom(_: Row, call: Call): void {
  if (!readFlags(call, call.userId).is_hud_admin)
    throw new Refusal(403, '42501', 'only for admins of the stream HUD');
  for (const pin of call.store.rows(hudPins)) call.store.remove(hudPins, pin);
}
