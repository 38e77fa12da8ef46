import { classifyFailure } from '../../../core/failures/app-failure';
import type { Async } from '../../../core/state/async';
import type { OccupancyByRoom } from './occupancy';
import type { Room } from './room';

export type LobbyStatusKind = 'loading' | 'live' | 'empty' | 'offline' | 'error';

/** What the head of the lobby says. The numbers are undefined while they are not known. */
export interface LobbyStatus {
  readonly kind: LobbyStatusKind;
  readonly rooms: number | undefined;
  readonly players: number | undefined;
}

export function lobbyStatusFor(
  rooms: Async<readonly Room[]>,
  isOffline: boolean,
  players: number | undefined,
): LobbyStatus {
  const unknown = { rooms: undefined, players: undefined };
  switch (rooms.state) {
    case 'loading':
      return { kind: 'loading', ...unknown };
    case 'failed': {
      const { kind } = classifyFailure(rooms.error);
      const isConnectionLost = kind === 'offline' || (isOffline && kind !== 'domain');
      return { kind: isConnectionLost ? 'offline' : 'error', ...unknown };
    }
    case 'ready':
      return rooms.value.length === 0
        ? { kind: 'empty', rooms: 0, players: 0 }
        : { kind: 'live', rooms: rooms.value.length, players };
  }
}

/** Of all rooms in the list. Rooms that nobody is in count as none. */
export function countLobbyPlayers(rooms: readonly Room[], occupancies: OccupancyByRoom): number {
  return rooms.reduce((sum, { roomId }) => sum + (occupancies.get(roomId)?.count ?? 0), 0);
}
