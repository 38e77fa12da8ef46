/*
 * Builds the telemetry tracker from the queue store, the clock, the phone's settings and an
 * uploader.
 */
import { backendProvider } from '../../backend/backend';
import { phoneSettingsProvider } from '../../platform/phone-settings';
import { provider } from '../state/provider';
import { clockProvider } from '../time/clock';
import { telemetryQueueStoreProvider } from './queue-store';
import { TelemetryTracker } from './tracker';
import { TelemetryUploader } from './uploader';

export const telemetryTrackerProvider = provider(
  'telemetryTracker',
  (ref) => {
    const settings = ref.read(phoneSettingsProvider);
    // The backend and the system version go in as functions, so they are looked up when needed,
    // not when the tracker is built.
    const tracker = new TelemetryTracker({
      store: ref.watch(telemetryQueueStoreProvider),
      uploader: new TelemetryUploader(() => ref.read(backendProvider)),
      now: ref.watch(clockProvider),
      readSystemVersion: () => settings.systemVersion,
    });
    // Without this, the timers of a replaced tracker would go on.
    ref.onDispose(() => tracker.dispose());
    return tracker;
  },
  { keepAlive: true },
);
