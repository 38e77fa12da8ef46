import type { Backend, CallOptions, Row } from '../../backend/backend';
import { RequestError } from '../../backend/errors';

/** Gives the install another id in place of the refused one. */
type ReplaceDeviceId = (refusedId: string) => Promise<string>;

/**
 * Calls in the name of this device. The backend refuses an id that belongs to another account; the install then takes a
 * new one, and whoever still holds an old id speaks with the newest.
 */
export class DeviceCalls {
  readonly #backend: Pick<Backend, 'call'>;
  readonly #replaceDeviceId: ReplaceDeviceId;
  /** By the replaced id. It grows only with refusals, of which there is hardly ever one. */
  readonly #replacedIds = new Map<string, string>();
  readonly #replacements = new Map<string, Promise<string>>();

  constructor(backend: Pick<Backend, 'call'>, replaceDeviceId: ReplaceDeviceId) {
    this.#backend = backend;
    this.#replaceDeviceId = replaceDeviceId;
  }

  /** The id that stands for this one by now. */
  effectiveDeviceId(deviceId: string): string {
    const next = this.#replacedIds.get(deviceId);
    return next === undefined ? deviceId : this.effectiveDeviceId(next);
  }

  /** Throws what the backend answers, unless a new id is the remedy. Then the call is repeated once. */
  async callDeviceRpc(
    name: string,
    deviceId: string,
    buildParameters: (effectiveId: string) => Row,
    options?: CallOptions,
  ): Promise<unknown> {
    const sentId = this.effectiveDeviceId(deviceId);
    try {
      return await this.#backend.call(name, buildParameters(sentId), options);
    } catch (error) {
      if (!isNotOwnerError(error)) throw error;
      // No id is replaced twice for the same holder, or a refusal that lasts would use up an id with every call.
      if (!this.#replacements.has(deviceId)) this.#startReplacement(deviceId, sentId);
      const newestId = await this.#waitForNewest(deviceId);
      if (newestId === sentId) throw error;
      return this.#backend.call(name, buildParameters(newestId), options);
    }
  }

  #startReplacement(deviceId: string, refusedId: string): void {
    const replacement = this.#replaceDeviceId(refusedId).then(
      (newId) => {
        // The newest id leads nowhere else, so the chain of ids always ends.
        this.#replacedIds.delete(newId);
        this.#replacements.delete(newId);
        if (newId !== deviceId) this.#replacedIds.set(deviceId, newId);
        return newId;
      },
      (error: unknown) => {
        this.#replacements.delete(deviceId);
        throw error;
      },
    );
    replacement.catch(() => {}); // Those who wait for it handle the failure.
    this.#replacements.set(deviceId, replacement);
  }

  /** Follows all replacements, those that are under way included. One that fails changes nothing. */
  async #waitForNewest(deviceId: string): Promise<string> {
    const newId = await this.#replacements.get(deviceId)?.catch(() => undefined);
    return newId === undefined || newId === deviceId ? deviceId : this.#waitForNewest(newId);
  }
}

export function isNotOwnerError(error: unknown): boolean {
  return error instanceof RequestError && error.message.includes('not_owner');
}
