import type { Container } from '../../core/state/container';
import { pendingTelemetryEventsProvider } from '../../core/telemetry/pending-events';
import { telemetryConsentProvider } from '../../core/telemetry/providers';
import { TelemetryConsentDialog } from '../../features/settings/privacy/TelemetryConsentDialog';
import { rootNavigatorProvider } from '../../ui/navigation/context';

export interface ConsentFlowOptions {
  /** Asked after every wait: the user may have left meanwhile. */
  readonly isWanted: () => boolean;
  /** Undefined: nobody has answered. */
  readonly askConsent: () => Promise<boolean | undefined>;
}

/** Starts telemetry for a user who has agreed, and asks one who has never been asked. */
export async function runTelemetryConsentFlow(
  container: Container,
  { isWanted, askConsent }: ConsentFlowOptions,
): Promise<void> {
  const consent = container.read(telemetryConsentProvider.notifier);
  const pending = container.read(pendingTelemetryEventsProvider.notifier);
  const stored = await consent.queueStore.readConsent();
  if (!isWanted()) return;
  if (stored === false) {
    pending.takeAll();
    return;
  }
  if (stored === true) await consent.startTracker();
  else {
    const answer = await askConsent();
    if (answer === undefined || !isWanted()) return;
    await consent.setConsent(answer);
  }
  if (!isWanted()) return;
  const events = pending.takeAll();
  const { tracker } = consent;
  if (!tracker.isEnabled) return;
  for (const { name, props } of events) tracker.enqueue(name, { screen: tracker.screen, props });
  tracker.trackScreen('lobby', false);
  tracker.track('lobby_view', { screen: 'lobby' });
}

/** Undefined when the dialog was closed by anything but the user. */
export function askTelemetryConsent(container: Container): Promise<boolean | undefined> {
  return container
    .read(rootNavigatorProvider)
    .push<boolean>(<TelemetryConsentDialog />, { kind: 'dialog', isDismissible: false });
}
