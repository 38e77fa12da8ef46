import { provider } from '../../../core/state/provider';
import { channelsProvider, isNativeFailure, type Channels } from '../../../platform/channels';

const CHANNEL = 'lobby/game/control';

/**
 * The phone's detector, a local VPN that tells the game's lobby from a match. Errors of the phone reach the caller
 * unless said otherwise.
 */
export class GameControlBridge {
  readonly #channels: Channels;

  constructor(channels: Channels) {
    this.#channels = channels;
  }

  isVpnActive(): Promise<boolean> {
    return this.#ask('isVpnActive');
  }

  /** Android allows one VPN at a time. */
  isOtherVpnActive(): Promise<boolean> {
    return this.#ask('isOtherVpnActive');
  }

  /** Starts the detector, once the user has allowed it. False when the user refused. */
  prepareVpn(): Promise<boolean> {
    return this.#ask('prepareVpn');
  }

  async stopVpn(): Promise<void> {
    await this.#ask('stopVpn');
  }

  /** Asks for the game's state once more, for the room just joined. A phone that can't do it is no failure. */
  async resendGameState(): Promise<void> {
    try {
      await this.#ask('resendGameState');
    } catch (error) {
      if (!isNativeFailure(error)) throw error;
    }
  }

  async #ask(method: string): Promise<boolean> {
    return (await this.#channels.invoke(CHANNEL, method)) === true;
  }
}

export const gameControlBridgeProvider = provider(
  'gameControlBridge',
  (ref) => new GameControlBridge(ref.watch(channelsProvider)),
  { keepAlive: true },
);
