import type { Backend, Row } from '../../backend/backend';
import { appLog, errorTypeName } from '../app-log';
import type { DeviceCalls } from './device-calls';

/** As long as a step of the sign-in or the sign-out, in which these calls are made. */
const ANSWER_MS = 5000;

/**
 * The name and the look that the other players in a room see. The backend keeps both for each device. The calls never
 * fail: they give the backend's word, or 'error'.
 */
export class DeviceProfile {
  readonly #backend: Pick<Backend, 'call' | 'query'>;
  readonly #calls: DeviceCalls;

  constructor(backend: Pick<Backend, 'call' | 'query'>, calls: DeviceCalls) {
    this.#backend = backend;
    this.#calls = calls;
  }

  /** Takes the account's name and look off the device. */
  releaseDevice(deviceId: string, fallbackNick: string): Promise<string> {
    const parameters = { p_fallback_nick: fallbackNick };
    return this.#ask(
      'release_my_device',
      deviceId,
      parameters,
      'Nick de Discord: liberación fallida',
    );
  }

  /** 'ok' when the account's name now stands for the device. */
  syncRoomNick(deviceId: string, roomId?: string): Promise<string> {
    const parameters = roomId === undefined ? {} : { p_room_id: roomId };
    return this.#ask(
      'sync_my_room_nick',
      deviceId,
      parameters,
      'Nick de Discord: sincronización fallida',
    );
  }

  /** Stores the given look, or puts the stored one on the device's place in the given room. */
  applyAppearance(
    deviceId: string,
    { roomId, settings }: { readonly roomId?: string; readonly settings?: Row },
  ): Promise<string> {
    const parameters = {
      ...(roomId !== undefined && { p_room_id: roomId }),
      ...(settings !== undefined && { p_settings: settings }),
    };
    return this.#ask(
      'apply_my_appearance',
      deviceId,
      parameters,
      'Apariencia: no se pudo publicar',
    );
  }

  /** Unlike the others it throws. */
  async currentRoomIdOfDevice(deviceId: string): Promise<string | undefined> {
    const effectiveId = this.#calls.effectiveDeviceId(deviceId);
    const [row] = await this.#backend.query((tables) =>
      tables.from('room_participants').select('room_id').eq('device_id', effectiveId).limit(1),
    );
    const roomId = row?.['room_id'];
    return typeof roomId === 'string' ? roomId : undefined;
  }

  async #ask(name: string, deviceId: string, parameters: Row, complaint: string): Promise<string> {
    try {
      const effectiveId = this.#calls.effectiveDeviceId(deviceId);
      const answer = await this.#backend.call(
        name,
        { p_device_id: effectiveId, ...parameters },
        { timeoutMs: ANSWER_MS },
      );
      if (answer === undefined) return 'error';
      if (typeof answer !== 'string') throw new TypeError('The answer is no text');
      return answer;
    } catch (error) {
      appLog(`${complaint} (${errorTypeName(error)})`);
      return 'error';
    }
  }
}
