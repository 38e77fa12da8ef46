/*
 * Describes the rows that make up a room and the tables that hold them. Each `blank` supplies the
 * starting values of a new row, and an insert names just the fields that differ, so a field added
 * to a type needs a value there too. Rows refer to their room by `room_id`, and a table listed in
 * `tablesOfRoom` is cleared of them when the room is deleted.
 */
import { randomUUID } from 'node:crypto';
import { isSignedIn, type Table } from '../../area.ts';
import type { Row } from '../../store.ts';

export type Room = {
  readonly room_id: string;
  readonly invite_code: string;
  readonly created_at: string;
  readonly created_by: string | null;
  /**
   * Changed along with the mode; `settleRoom` compares the number of players with it.
   */
  readonly max_clients: number;
  readonly game_mode: string;
  /**
   * `open` and `full` are worked out from the players by `settleRoom`, which leaves `closed` as it
   * is.
   */
  readonly status: 'open' | 'full' | 'closed';
  /**
   * Turns newcomers away with `full` even while places are free; players inside aren't affected.
   */
  readonly locked: boolean;
  readonly title: string | null;
  /**
   * Matches the `device_id` of a participant; once that device has no place here, the earliest
   * player takes over.
   */
  readonly leader_device_id: string | null;
  readonly leader_country: string | null;
};

export const rooms: Table<Room> = {
  name: 'rooms',
  key: ['room_id'],
  unique: ['invite_code'],
  blank: (now) => ({
    room_id: randomUUID(),
    invite_code: '',
    created_at: now,
    created_by: null,
    max_clients: 3,
    game_mode: 'default',
    status: 'open',
    locked: false,
    title: null,
    leader_device_id: null,
    leader_country: null,
  }),
  mayRead: isSignedIn,
};

export type Participant = {
  readonly id: string;
  readonly room_id: string;
  /**
   * Decides who leads next, and stands in for `last_seen` when that is null.
   */
  readonly joined_at: string;
  readonly nick: string;
  readonly device_id: string;
  readonly last_seen: string | null;
  readonly game_state: string | null;
  readonly game_phase: string | null;
  /**
   * Counts as a sign of life as well: the later of this and `last_seen` starts the countdown,
   * except after a reported exit.
   */
  readonly game_phase_since: string | null;
  readonly game_opened_at: string | null;
  readonly country_code: string | null;
  readonly avatar_url: string | null;
  readonly appearance: Row | null;
};

/** A device plays in one room at a time. */
export const participants: Table<Participant> = {
  name: 'room_participants',
  key: ['id'],
  unique: ['device_id'],
  blank: (now) => ({
    id: randomUUID(),
    room_id: '',
    joined_at: now,
    nick: '',
    device_id: '',
    last_seen: now,
    game_state: null,
    game_phase: null,
    game_phase_since: null,
    game_opened_at: null,
    country_code: null,
    avatar_url: null,
    appearance: null,
  }),
  mayRead: isSignedIn,
};

type RoomGuest = {
  readonly id: string;
  readonly room_id: string;
  readonly device_id: string;
  readonly seen_at: string;
};

/**
 * Makes a fresh id for each row, as one visitor or spectator row can't share it with another.
 */
const blankGuest = (now: string): RoomGuest => ({
  id: randomUUID(),
  room_id: '',
  device_id: '',
  seen_at: now,
});

/** Who ever opened the room. */
export const visitors: Table<RoomGuest> = {
  name: 'room_visitors',
  key: ['id'],
  blank: blankGuest,
  mayRead: isSignedIn,
};

/** Who has the room on screen now, players included. */
export const spectators: Table<RoomGuest> = {
  name: 'room_spectators',
  key: ['id'],
  blank: blankGuest,
  mayRead: isSignedIn,
};

export type RoomScore = {
  readonly room_id: string;
  readonly score: number;
  /**
   * Null for a room that isn't among the top ones.
   */
  readonly tier: 'destacada' | 'popular' | null;
  readonly tier_since: string | null;
  readonly scored_at: string;
};

export const scores: Table<RoomScore> = {
  name: 'room_scores',
  key: ['room_id'],
  blank: (now) => ({ room_id: '', score: 0, tier: null, tier_since: null, scored_at: now }),
  mayRead: isSignedIn,
};

/** Who may not come back yet: the device and its user. */
export const removals: Table<{
  readonly id: string;
  readonly room_id: string;
  readonly device_id: string;
  readonly user_id: string;
  /**
   * A point in time in milliseconds, to be compared with `clock.now()`.
   */
  readonly until_ms: number;
}> = {
  name: 'room_removals',
  key: ['id'],
  blank: () => ({ id: randomUUID(), room_id: '', device_id: '', user_id: '', until_ms: 0 }),
};

/** The one room that the stream HUD shows. */
export const hudPins: Table<{ readonly room_id: string }> = {
  name: 'stream_hud_pins',
  key: ['room_id'],
  blank: () => ({ room_id: '' }),
};

/** All that goes with its room. */
export const tablesOfRoom = [
  participants,
  visitors,
  spectators,
  scores,
  removals,
  hudPins,
] as const;
