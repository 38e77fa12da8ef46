import type { Instant } from '../../../core/time/instant';
import type { RoomParticipant } from './participant';

/** The players of one room, in the order in which they came. */
export interface RoomOccupancy {
  readonly count: number;
  /** The newest sign of life among them. */
  readonly latestLastSeen: Instant;
  readonly participants: readonly RoomParticipant[];
}

export type OccupancyByRoom = ReadonlyMap<string, RoomOccupancy>;

/** Rooms whose players are still the same keep their former object, so that their views don't render again. */
export function groupParticipantsByRoom(
  participants: readonly RoomParticipant[],
  former?: OccupancyByRoom,
): OccupancyByRoom {
  const groups = new Map<string, RoomParticipant[]>();
  for (const participant of participants) {
    const group = groups.get(participant.roomId);
    if (group === undefined) groups.set(participant.roomId, [participant]);
    else group.push(participant);
  }
  const occupancies = new Map<string, RoomOccupancy>();
  for (const [roomId, group] of groups) {
    const last = former?.get(roomId);
    const isSame = last !== undefined && haveSameItems(last.participants, group);
    occupancies.set(roomId, isSame ? last : describeGroup(group));
  }
  return occupancies;
}

function describeGroup(participants: readonly RoomParticipant[]): RoomOccupancy {
  const latestLastSeen = Math.max(...participants.map(({ lastSeen }) => lastSeen));
  return { count: participants.length, latestLastSeen, participants };
}

function haveSameItems(some: readonly unknown[], others: readonly unknown[]): boolean {
  return some.length === others.length && some.every((item, index) => item === others[index]);
}
