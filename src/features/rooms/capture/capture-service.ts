import { readDeviceIdentity } from '../../../core/device/device-identity';
import { environmentProvider } from '../../../core/environment';
import { runWithin } from '../../../core/run-within';
import type { Container } from '../../../core/state/container';
import { preferencesProvider, readFlag } from '../../../platform/preferences';
import { captureControlBridgeProvider } from './capture-control-bridge';

/** A service that takes longer to start may come all the same, but the user is told that it failed. */
const START_MS = 8000;

const ENABLED_KEY = 'capture_enabled';

/** Starts to notice room codes that the player copies in the game. Throws when that fails. */
export async function startCaptureService(container: Container): Promise<void> {
  const bridge = container.read(captureControlBridgeProvider);
  await prepareNativeServices(container);
  await runWithin({ timeoutMs: START_MS }, () => bridge.startCapture());
}

/**
 * Stores what the phone's services need to speak with the backend while the app is closed. To be done before each start
 * of one of them, since a newer app may come with another backend.
 */
export async function prepareNativeServices(container: Container): Promise<void> {
  const { backendUrl, publishableKey } = container.read(environmentProvider);
  const preferences = container.read(preferencesProvider);
  await preferences.set('supabase_url', backendUrl);
  await preferences.set('supabase_key', publishableKey);
  await readDeviceIdentity(container);
}

/** 'permissionMissing': the system's page for it was opened, and the user has to ask again afterwards. */
export type CaptureStart = 'started' | 'permissionMissing' | 'failed';

/** What the lobby's button does. The app then starts the service by itself from its next start on. */
export async function enableCapture(container: Container): Promise<CaptureStart> {
  const bridge = container.read(captureControlBridgeProvider);
  try {
    if (!(await bridge.hasOverlayPermission())) {
      await bridge.requestOverlayPermission();
      return 'permissionMissing';
    }
    await startCaptureService(container);
    await setCaptureEnabled(container);
    return 'started';
  } catch {
    return 'failed';
  }
}

/** There is no way back: the user ends the service in the system's settings. */
export async function setCaptureEnabled(container: Container): Promise<void> {
  await container.read(preferencesProvider).set(ENABLED_KEY, true);
}

export function isCaptureEnabled(container: Container): Promise<boolean> {
  return readFlag(container.read(preferencesProvider), ENABLED_KEY);
}

export function isRoomPanelEnabled(container: Container): Promise<boolean> {
  return readFlag(container.read(preferencesProvider), 'room_panel_enabled');
}
