import type { Backend, Row } from '../../backend/backend';
import { appVersion } from '../app-version';
import { telemetryEventToJson, type TelemetryEvent } from './telemetry-event';

/** A dead connection can stay silent for minutes, and a batch that is repeated does no harm. */
const CALL_LIMITS = { timeoutMs: 30_000 };

export interface TelemetrySession {
  readonly deviceId: string;
  readonly sessionId: string;
  readonly systemVersion: string;
}

export interface Presence {
  readonly screen: string;
  readonly roomId: string | undefined;
  readonly isInForeground: boolean;
}

/** The two calls that telemetry makes. */
export class TelemetryUploader {
  readonly #readBackend: () => Backend;

  /** The backend is asked for at each call, as it may not be connected when telemetry is built. */
  constructor(readBackend: () => Backend) {
    this.#readBackend = readBackend;
  }

  async ingest(session: TelemetrySession, events: readonly TelemetryEvent[]): Promise<void> {
    if (events.length === 0) return;
    const parameters = { ...describe(session), p_events: events.map(telemetryEventToJson) };
    await this.#readBackend().call('telemetry_ingest', parameters, CALL_LIMITS);
  }

  async sendPresence(session: TelemetrySession, presence: Presence): Promise<void> {
    const parameters = {
      ...describe(session),
      p_screen: presence.screen,
      p_room_id: presence.roomId ?? null,
      p_foreground: presence.isInForeground,
    };
    await this.#readBackend().call('telemetry_presence', parameters, CALL_LIMITS);
  }
}

function describe({ deviceId, sessionId, systemVersion }: TelemetrySession): Row {
  return {
    p_device_id: deviceId,
    p_session_id: sessionId,
    p_platform: 'android',
    // The build's own, whatever the installed package says.
    p_app_version: `${appVersion.name}+${appVersion.code}`,
    p_os_version: systemVersion,
  };
}
