import { provider } from '../../../core/state/provider';
import { channelsProvider, type Channels } from '../../../platform/channels';

const CHANNEL = 'lobby/capture/control';

/**
 * The phone's service that notices room codes when the player copies them in the game. Errors of the phone reach the
 * caller.
 */
export class CaptureControlBridge {
  readonly #channels: Channels;

  constructor(channels: Channels) {
    this.#channels = channels;
  }

  /** Without it the phone can't tell that the game is in front. */
  async hasUsageAccess(): Promise<boolean> {
    return (await this.#channels.invoke(CHANNEL, 'hasUsageAccess')) === true;
  }

  async hasOverlayPermission(): Promise<boolean> {
    return (await this.#channels.invoke(CHANNEL, 'hasOverlayPermission')) === true;
  }

  /** Opens the system's page, and doesn't say what the user did there. */
  async openUsageAccess(): Promise<void> {
    await this.#channels.invoke(CHANNEL, 'openUsageAccess');
  }

  /** Opens the system's page, and doesn't say what the user did there. */
  async requestOverlayPermission(): Promise<void> {
    await this.#channels.invoke(CHANNEL, 'requestOverlayPermission');
  }

  /** Harmless while the service runs. `startCaptureService` gives it first what it needs. */
  async startCapture(): Promise<void> {
    await this.#channels.invoke(CHANNEL, 'startCapture');
  }
}

export const captureControlBridgeProvider = provider(
  'captureControlBridge',
  (ref) => new CaptureControlBridge(ref.watch(channelsProvider)),
  { keepAlive: true },
);
