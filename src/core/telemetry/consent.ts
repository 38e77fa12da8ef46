/*
 * Stores the user's choice about telemetry and starts or stops the tracker to match. The state
 * tells whether the tracker runs, not what was chosen: a consent without a signed-in user is
 * stored, but leaves the state as it was.
 */
import { isBareAnonymous } from '../../backend/auth/bare-user';
import { backendProvider } from '../../backend/backend';
import { readDeviceIdentity } from '../device/device-identity';
import { Notifier, notifierProvider } from '../state/notifier';
import { telemetryQueueStoreProvider, type TelemetryQueueStore } from './queue-store';
import type { TelemetryTracker } from './tracker';
import { telemetryTrackerProvider } from './tracker-provider';

/** Whether telemetry runs, by the user's choice. */
export class TelemetryConsentNotifier extends Notifier<boolean> {
  protected build(): boolean {
    return false;
  }

  get queueStore(): TelemetryQueueStore {
    return this.ref.read(telemetryQueueStoreProvider);
  }

  get tracker(): TelemetryTracker {
    return this.ref.read(telemetryTrackerProvider);
  }

  async setConsent(hasConsent: boolean): Promise<void> {
    // Comes first, because a tracker that starts without a stored consent records nothing.
    await this.queueStore.writeConsent(hasConsent);
    if (hasConsent) {
      await this.startTracker();
      return;
    }
    await this.tracker.stop();
    this.state = false;
  }

  /** Only for somebody who is signed in: an unfinished sign-up is nobody yet. */
  async startTracker(): Promise<void> {
    try {
      if (!this.#isSignedIn) return;
      const { deviceId } = await readDeviceIdentity(this.ref.container);
      // Asked again, since the session may have ended while the device identity was read.
      if (this.#isSignedIn) await this.tracker.start(deviceId);
      this.state = this.tracker.isEnabled;
    } catch {
      // A failed start doesn't reach the caller; it shows as telemetry being off.
      this.state = false;
    }
  }

  get #isSignedIn(): boolean {
    const user = this.ref.read(backendProvider).auth.session?.user;
    return user !== undefined && !isBareAnonymous(user);
  }
}

export const telemetryConsentProvider = notifierProvider(
  'telemetryConsent',
  () => new TelemetryConsentNotifier(),
  { keepAlive: true },
);
