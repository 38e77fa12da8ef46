import { Notifier, notifierProvider } from '../state/notifier';
import { telemetryQueueStoreProvider } from './queue-store';
import type { TelemetryProps } from './telemetry-event';

export interface PendingTelemetryEvent {
  readonly name: string;
  readonly props: TelemetryProps;
}

/** A user who hasn't been asked yet does few things worth telling; a list without end would be a fault elsewhere. */
const MAX_PENDING = 100;

/** What happened before telemetry runs. It is sent after the consent, or dropped. */
export class PendingTelemetryNotifier extends Notifier<readonly PendingTelemetryEvent[]> {
  protected build(): readonly PendingTelemetryEvent[] {
    return [];
  }

  /** A user who has refused telemetry is not recorded, in case of a later consent either. */
  async append(name: string, props: TelemetryProps = {}): Promise<void> {
    // At once, so that a consent given meanwhile finds it.
    this.state = [...this.state, { name, props }].slice(-MAX_PENDING);
    const consent = await this.ref
      .read(telemetryQueueStoreProvider)
      .readConsent()
      .catch(() => undefined);
    if (consent === false) this.takeAll();
  }

  takeAll(): readonly PendingTelemetryEvent[] {
    const events = this.state;
    this.state = [];
    return events;
  }
}

export const pendingTelemetryEventsProvider = notifierProvider(
  'pendingTelemetryEvents',
  () => new PendingTelemetryNotifier(),
  { keepAlive: true },
);
