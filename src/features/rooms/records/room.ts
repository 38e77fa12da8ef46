import type { Row } from '../../../backend/backend';
import type { Instant } from '../../../core/time/instant';
import {
  isMissing,
  normalizeCountryCode,
  normalizeOptionalText,
  requireInstant,
  requireText,
} from './fields';

export type RoomStatus = 'open' | 'full' | 'closed';

export interface Room {
  readonly roomId: string;
  /** Eight letters, by which players find the room in the game. */
  readonly inviteCode: string;
  readonly createdBy: string;
  readonly maxClients: number;
  /** As the backend keeps it; `roomModeFromWire` tells which of the modes it is. */
  readonly gameMode: string;
  readonly status: RoomStatus;
  readonly locked: boolean;
  readonly createdAt: Instant;
  readonly title: string | undefined;
  readonly leaderDeviceId: string | undefined;
  readonly leaderCountry: string | undefined;
}

/** Throws when a column that the room can't do without is missing or of another type. */
export function parseRoom(row: Row): Room {
  const leaderDeviceId = row['leader_device_id'];
  return {
    roomId: requireText(row['room_id'], 'room_id'),
    inviteCode: requireText(row['invite_code'], 'invite_code'),
    createdBy: requireText(row['created_by'] ?? 'desconocido', 'created_by'),
    maxClients: readMaxClients(row['max_clients'] ?? 3),
    gameMode: requireText(row['game_mode'] ?? 'default', 'game_mode'),
    status: readStatus(requireText(row['status'] ?? 'open', 'status')),
    locked: readLocked(row['locked'] ?? false),
    createdAt: requireInstant(row['created_at'], 'created_at'),
    title: normalizeOptionalText(row['title']),
    leaderDeviceId: isMissing(leaderDeviceId)
      ? undefined
      : requireText(leaderDeviceId, 'leader_device_id'),
    leaderCountry: normalizeCountryCode(row['leader_country']),
  };
}

function readMaxClients(value: unknown): number {
  if (typeof value !== 'number') throw new TypeError('max_clients is no number');
  return Math.trunc(value);
}

function readStatus(text: string): RoomStatus {
  return text === 'full' || text === 'closed' ? text : 'open';
}

function readLocked(value: unknown): boolean {
  if (typeof value !== 'boolean') throw new TypeError('locked is neither true nor false');
  return value;
}
