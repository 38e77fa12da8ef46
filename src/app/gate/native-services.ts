import { appLog, errorTypeName } from '../../core/app-log';
import type { Container } from '../../core/state/container';
import { captureControlBridgeProvider } from '../../features/rooms/capture/capture-control-bridge';
import {
  isCaptureEnabled,
  prepareNativeServices,
} from '../../features/rooms/capture/capture-service';

/**
 * Room codes are noticed from the start of the app on, whoever is signed in, once the user has switched that on. Nobody
 * waits for it, so it has all the time it needs, unlike a start that the user asks for.
 */
export async function startNativeServices(container: Container): Promise<void> {
  try {
    if (!(await isCaptureEnabled(container))) return;
    await prepareNativeServices(container);
    await container.read(captureControlBridgeProvider).startCapture();
  } catch (error) {
    appLog(`AuthGate: no se pudieron arrancar los servicios nativos (${errorTypeName(error)})`);
  }
}
