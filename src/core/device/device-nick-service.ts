import { appLog, errorTypeName } from '../app-log';
import { runWithin } from '../run-within';
import type { DeviceIdentity } from './device-identity';
import type { DeviceProfile } from './device-profile';
import type { DeviceSecretSync } from './device-secret-sync';

/** Sign-in and sign-out don't wait longer for a name in a room. */
const STEP_MS = 5000;

interface DeviceNickServiceParts {
  readonly profile: DeviceProfile;
  readonly secretSync: DeviceSecretSync;
  readonly readIdentity: () => Promise<DeviceIdentity>;
  /** What the app does once the account's name stands in the room. Nobody waits for it. */
  readonly afterSync: () => void;
}

/** Gives the device the account's name and look after a sign-in, and takes them back at sign-out. It never fails. */
export class DeviceNickService {
  readonly #parts: DeviceNickServiceParts;

  constructor(parts: DeviceNickServiceParts) {
    this.#parts = parts;
  }

  releaseDevice(): Promise<string> {
    return runNickSyncStep(async () => {
      const { deviceId, nick } = await this.#parts.readIdentity();
      return this.#parts.profile.releaseDevice(deviceId, nick);
    });
  }

  syncRoomNickGuarded(): Promise<string> {
    return runNickSyncStep(() => this.#syncRoomNick());
  }

  async #syncRoomNick(): Promise<string> {
    const { profile, secretSync, readIdentity, afterSync } = this.#parts;
    const { deviceId } = await readIdentity();
    // After another account's sign-in the backend still takes the device for the former one's.
    await secretSync.waitUntilIdle();
    const roomId = await profile.currentRoomIdOfDevice(deviceId);
    const result = await profile.syncRoomNick(deviceId, roomId);
    if (result !== 'ok') return result;
    if (roomId !== undefined) await profile.applyAppearance(deviceId, { roomId });
    afterSync();
    return result;
  }
}

/** A step that takes too long goes on, but its outcome is dropped. */
async function runNickSyncStep(step: () => Promise<string>): Promise<string> {
  try {
    return await runWithin({ timeoutMs: STEP_MS }, step);
  } catch (error) {
    appLog(`Nick de Discord: no se pudo sincronizar (${errorTypeName(error)})`);
    return 'error';
  }
}
