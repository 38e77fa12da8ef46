import { appLog } from '../core/app-log';
import { provider } from '../core/state/provider';
import { channelsProvider, type Channels } from './channels';

export type VibrationKind = 'light' | 'medium' | 'tick';

/** Short vibrations under the finger. They never fail, and nobody waits for them. */
export interface Haptics {
  play(kind: VibrationKind): Promise<void>;
}

/** As strong as the native layer's own. */
const MILLISECONDS: Readonly<Record<VibrationKind, number>> = { light: 12, medium: 24, tick: 6 };

export const hapticsProvider = provider(
  'haptics',
  (ref) => createHaptics(ref.watch(channelsProvider)),
  { keepAlive: true },
);

export function createHaptics(channels: Channels, vibrate = vibrateByBrowser): Haptics {
  return {
    /** Each one asks the native layer anew, which may be back after a failure. */
    play: async (kind) => {
      try {
        await channels.invoke('quorvel/haptics', 'vibrate', { kind });
      } catch (error) {
        appLog(`AppHaptics: canal nativo no disponible (${String(error)}); uso HapticFeedback`);
        await vibrate(kind).catch(() => {});
      }
    },
  };
}

async function vibrateByBrowser(kind: VibrationKind): Promise<void> {
  navigator.vibrate?.(MILLISECONDS[kind]);
}
