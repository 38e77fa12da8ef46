import { asRecord, isRecord, type JsonRecord } from '../json';
import { formatInstant, parseInstant, type Instant } from '../time/instant';

export type TelemetryProps = JsonRecord;

/** Something that the user or the app did, as it is stored on the phone and sent to the backend. */
export interface TelemetryEvent {
  readonly id: string;
  readonly name: string;
  readonly at: Instant;
  readonly screen?: string;
  readonly roomId?: string;
  readonly props: TelemetryProps;
}

export function telemetryEventToJson(event: TelemetryEvent): JsonRecord {
  const { id, name, at, screen, roomId, props } = event;
  return {
    id,
    name,
    at: formatInstant(at),
    ...(screen !== undefined && { screen }),
    ...(roomId !== undefined && { room_id: roomId }),
    ...(Object.keys(props).length > 0 && { props }),
  };
}

/** Undefined for anything that can't be sent. */
export function telemetryEventFromJson(json: unknown): TelemetryEvent | undefined {
  if (!isRecord(json)) return undefined;
  const { id, name, at, screen, room_id: roomId, props } = json;
  const time = parseInstant(at);
  if (typeof id !== 'string' || typeof name !== 'string' || time === undefined) return undefined;
  return {
    id,
    name,
    at: time,
    ...(typeof screen === 'string' && { screen }),
    ...(typeof roomId === 'string' && { roomId }),
    props: asRecord(props),
  };
}
