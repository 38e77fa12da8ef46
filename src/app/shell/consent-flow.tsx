import { logTaggedError } from '../../core/app-log';
import type { Container } from '../../core/state/container';
import { telemetryConsentProvider } from '../../core/telemetry/consent';
import { pendingTelemetryEventsProvider } from '../../core/telemetry/pending-events';
import { TelemetryConsentDialog } from '../../features/settings/privacy/TelemetryConsentDialog';
import { currentCatalogProvider } from '../../l10n/current-catalog';
import { pushRequired, waitForRequired } from '../required-pages';

export interface ConsentFlowOptions {
  /** Asked after every wait: the user may have left meanwhile. */
  readonly isWanted: () => boolean;
  /** Undefined: nobody has answered. */
  readonly askConsent: () => Promise<boolean | undefined>;
  /** Tells telemetry where the user is. */
  readonly trackShownTab: () => void;
}

/** Starts telemetry for a user who has agreed, and asks one who has never been asked. It never fails. */
export async function runTelemetryConsentFlow(
  container: Container,
  options: ConsentFlowOptions,
): Promise<void> {
  await runFlow(container, options).catch((error: unknown) => logTaggedError('telemetry', error));
}

async function runFlow(
  container: Container,
  { isWanted, askConsent, trackShownTab }: ConsentFlowOptions,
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
    await waitForRequired(container);
    if (!isWanted()) return;
    const answer = await askConsent();
    if (answer === undefined || !isWanted()) return;
    await consent.setConsent(answer);
  }
  if (!isWanted()) return;
  const events = pending.takeAll();
  const { tracker } = consent;
  if (!tracker.isEnabled) return;
  for (const { name, props } of events) tracker.enqueue(name, { screen: tracker.screen, props });
  trackShownTab();
}

/** Undefined when the dialog was closed by anything but the user. */
export function askTelemetryConsent(container: Container): Promise<boolean | undefined> {
  const label = container.read(currentCatalogProvider)?.settingsUsageAnalytics;
  return pushRequired(container, <TelemetryConsentDialog />, {
    kind: 'dialog',
    isDismissible: false,
    ...(label !== undefined && { label }),
  });
}
