import { channelsProvider, type Channels } from '../../platform/channels';
import { vibrationProvider, type Vibration, type VibrationKind } from '../../platform/vibration';
import { appLog } from '../failures/app-log';
import { provider } from '../state/provider';

/** Short vibrations under the finger. They never fail, and nobody waits for them. */
export class Haptics {
  readonly #channels: Channels;
  readonly #fallback: Vibration;

  constructor(channels: Channels, fallback: Vibration) {
    this.#channels = channels;
    this.#fallback = fallback;
  }

  /** Each one asks the native layer anew, which may be back after a failure. */
  async play(kind: VibrationKind): Promise<void> {
    try {
      await this.#channels.invoke('quorvel/haptics', 'vibrate', { kind });
    } catch (error) {
      appLog(`AppHaptics: canal nativo no disponible (${String(error)}); uso HapticFeedback`);
      await this.#fallback.vibrate(kind).catch(() => {});
    }
  }
}

export const hapticsProvider = provider(
  'haptics',
  (ref) => new Haptics(ref.watch(channelsProvider), ref.watch(vibrationProvider)),
  { keepAlive: true },
);
