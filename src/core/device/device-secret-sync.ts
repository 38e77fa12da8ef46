import type { Preferences } from '../../platform/preferences';
import { appLog, errorTypeName } from '../app-log';
import { runWithin } from '../run-within';
import type { DeviceCalls } from './device-calls';
import type { DeviceIdentity } from './device-identity';
import { loadDeviceSecret } from './device-secret';

/** The registration with all that follows from a refusal. Nobody waits for it longer. */
const REGISTRATION_MS = 5000;

const READY_KEY = 'device_secret_ready';

interface DeviceSecretSyncParts {
  readonly preferences: Preferences;
  readonly calls: DeviceCalls;
  readonly readIdentity: () => Promise<DeviceIdentity>;
}

/** Proves to the backend that this install's device id belongs to the user who is signed in. */
export class DeviceSecretSync {
  readonly #parts: DeviceSecretSyncParts;
  #latest: Promise<boolean> = Promise.resolve(false);
  #signOuts = 0;

  constructor(parts: DeviceSecretSyncParts) {
    this.#parts = parts;
  }

  /** Whether the secret was registered. It never fails. */
  sync(): Promise<boolean> {
    this.#latest = this.#run().catch((error: unknown) => {
      appLog(`Secreto del dispositivo: no se pudo sincronizar (${errorTypeName(error)})`);
      return false;
    });
    return this.#latest;
  }

  /** For calls that the backend refuses until it knows whose device this is. */
  async waitUntilIdle(): Promise<void> {
    await this.#latest;
  }

  /** At sign-out. A registration that is still under way leaves no trace either. */
  async clear(): Promise<void> {
    this.#signOuts++;
    try {
      await this.#parts.preferences.remove(READY_KEY);
    } catch (error) {
      appLog(`Secreto del dispositivo: no se pudo limpiar (${errorTypeName(error)})`);
    }
  }

  async #run(): Promise<boolean> {
    const signOuts = this.#signOuts;
    const { preferences, calls, readIdentity } = this.#parts;
    const { deviceId } = await readIdentity();
    const secret = await loadDeviceSecret(preferences);
    const registeredId = await registerDeviceSecret(calls, deviceId, secret);
    if (registeredId === undefined) return false;
    if (signOuts === this.#signOuts) await preferences.set(READY_KEY, registeredId);
    return true;
  }
}

/** The device id that the secret now stands for, or undefined when that failed. */
async function registerDeviceSecret(
  calls: DeviceCalls,
  deviceId: string,
  secret: string,
): Promise<string | undefined> {
  try {
    await runWithin({ timeoutMs: REGISTRATION_MS }, (signal) =>
      calls.callDeviceRpc(
        'register_device_secret',
        deviceId,
        (effectiveId) => ({ p_device_id: effectiveId, p_secret: secret }),
        { signal },
      ),
    );
    return calls.effectiveDeviceId(deviceId);
  } catch (error) {
    appLog(`Secreto del dispositivo: no se pudo registrar (${errorTypeName(error)})`);
    return undefined;
  }
}
