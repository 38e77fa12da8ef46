import type { Container } from '../../core/state/container';
import { pendingTelemetryEventsProvider } from '../../core/telemetry/pending-events';
import { telemetryTrackerProvider } from '../../core/telemetry/tracker-provider';

/** The tap may have started the app, long before the user is asked whether it may be told. */
export function trackNotificationOpened(
  container: Container,
  target: string,
  channel: string | undefined,
): void {
  const props = { target, ...(channel !== undefined && { channel }) };
  const tracker = container.read(telemetryTrackerProvider);
  if (tracker.isEnabled) tracker.track('notification_opened', { props });
  else
    void container
      .read(pendingTelemetryEventsProvider.notifier)
      .append('notification_opened', props);
}
