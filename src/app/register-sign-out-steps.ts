import { deviceNickServiceProvider } from '../core/device/providers';
import { override, type Override } from '../core/state/provider';
import { telemetryTrackerProvider } from '../core/telemetry/tracker-provider';
import { signOutStepsProvider } from '../features/account/session/sign-out-steps';
import { pushServiceProvider } from '../features/settings/push/push-service';

/** What each area closes on this phone before its user is gone. */
export function registerSignOutSteps(): Override {
  return override(signOutStepsProvider, ({ container }) => [
    {
      // The last events are worth less of the user's time: those that don't get out go with the next start.
      limitMs: 3000,
      run: () => {
        const tracker = container.read(telemetryTrackerProvider);
        tracker.track('logout');
        return tracker.endSession();
      },
    },
    { run: () => container.read(deviceNickServiceProvider).releaseDevice() },
    { run: () => container.read(pushServiceProvider).unregister() },
  ]);
}
