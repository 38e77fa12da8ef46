import type { Row } from '../../../backend/backend';
import { networkStatusProvider } from '../../../core/network-status/network-status';
import type { Container } from '../../../core/state/container';
import { family, provider } from '../../../core/state/provider';
import { streamProvider } from '../../../core/state/stream-provider';
import { mapStream } from '../../../core/stream';
import { countLobbyPlayers } from '../records/lobby-status';
import { groupParticipantsByRoom, type OccupancyByRoom } from '../records/occupancy';
import { parseParticipant, type RoomParticipant } from '../records/participant';
import { parseRoom, type Room } from '../records/room';
import { holdBackErrors } from './hold-back-errors';
import { streamRecords } from './record-stream';
import { settleStream } from './settle-stream';
import { watchRoomsTable } from './watch-rooms-table';

/** A lobby that fails for a moment looks better than one that flickers. */
const ROOMS_GRACE_MS = 6000;
/** The lobby's head and cards need no more than a glance at how full the rooms are. */
const OCCUPANCY_PACE = { quietMs: 300, atMostMs: 1000 };

/** All rooms, the newest first, closed ones included. */
export const roomsStreamProvider = streamProvider<readonly Room[]>('roomsStream', (ref) => {
  // Watched for as long as the rooms are, since it is only known then.
  ref.listen(networkStatusProvider, () => {});
  const rows = watchRoomsTable(ref, {
    table: 'rooms',
    key: 'room_id',
    order: { column: 'created_at', isAscending: false },
    isPeriodic: true,
  });
  return holdBackErrors(streamRecords(rows, 'room_id', parseRoom), {
    graceMs: ROOMS_GRACE_MS,
    isOffline: () => ref.container.read(networkStatusProvider) === 'offline',
  });
});

/** The players of one room, in the order in which they came. */
export const roomParticipantsProvider = family((roomId: string) =>
  streamProvider<readonly RoomParticipant[]>('roomParticipants', (ref) => {
    const rows = watchRoomsTable(ref, { ...PARTICIPANTS, isPeriodic: true }, roomId);
    return streamRecords(rows, 'id', parseParticipant);
  }),
);

/** The players of all rooms together. A room that nobody is in has no entry. */
export const roomOccupancyProvider = streamProvider<OccupancyByRoom>('roomOccupancy', (ref) => {
  // The rows settle before they are read, since most of these lists are outdated by the next one.
  const rows = settleStream(
    watchRoomsTable(ref, { table: 'room_participants', key: 'id' }),
    OCCUPANCY_PACE,
  );
  let last: OccupancyByRoom | undefined;
  return mapStream(
    streamRecords(rows, 'id', parseParticipant),
    (participants) => (last = groupParticipantsByRoom(participants, last)),
  );
});

/** How many devices ever opened each room. */
export const roomVisitorCountsProvider = streamProvider<ReadonlyMap<string, number>>(
  'roomVisitorCounts',
  (ref) => {
    let last: ReadonlyMap<string, number> | undefined;
    const table = { table: 'room_visitors', key: 'id', columns: 'id,room_id' };
    return mapStream(watchRoomsTable(ref, table), (rows) => {
      const counts = countByRoom(rows);
      if (last === undefined || !haveSameCounts(last, counts)) last = counts;
      return last;
    });
  },
);

export const roomVisitorCountProvider = family((roomId: string) =>
  provider('roomVisitorCount', (ref) =>
    ref.watch(roomVisitorCountsProvider, ({ value }) => value && (value.get(roomId) ?? 0)),
  ),
);

/** How many devices have the room on screen now, those of its players included. */
export const roomSpectatorCountProvider = family((roomId: string) =>
  streamProvider<number>('roomSpectatorCount', (ref) => {
    const table = { table: 'room_spectators', key: 'id', columns: 'id', isPeriodic: true };
    return mapStream(watchRoomsTable(ref, table, roomId), (rows) => rows.length);
  }),
);

/** Undefined until both rooms and players are known. */
export const lobbyPlayerCountProvider = provider('lobbyPlayerCount', (ref) => {
  const rooms = ref.watch(roomsStreamProvider, ({ value }) => value);
  const occupancies = ref.watch(roomOccupancyProvider, ({ value }) => value);
  return rooms && occupancies && countLobbyPlayers(rooms, occupancies);
});

/** After a stay in the background, in which changes were missed, and for the next user. */
export function refreshLobbyStreams(container: Container): void {
  for (const stream of [roomsStreamProvider, roomOccupancyProvider, roomVisitorCountsProvider])
    container.invalidate(stream);
}

const PARTICIPANTS = {
  table: 'room_participants',
  key: 'id',
  order: { column: 'joined_at', isAscending: true },
};

function countByRoom(rows: readonly Row[]): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const { room_id: roomId } of rows)
    if (typeof roomId === 'string') counts.set(roomId, (counts.get(roomId) ?? 0) + 1);
  return counts;
}

function haveSameCounts(
  some: ReadonlyMap<string, number>,
  others: ReadonlyMap<string, number>,
): boolean {
  return (
    some.size === others.size && [...some].every(([roomId, count]) => others.get(roomId) === count)
  );
}
