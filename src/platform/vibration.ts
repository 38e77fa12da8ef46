import { provider } from '../core/state/provider';

export type VibrationKind = 'light' | 'medium' | 'tick';

/** The web view's own vibration, for when the native layer does not answer. */
export interface Vibration {
  vibrate(kind: VibrationKind): Promise<void>;
}

const MILLISECONDS: Readonly<Record<VibrationKind, number>> = { light: 12, medium: 24, tick: 6 };

export const vibrationProvider = provider(
  'vibration',
  (): Vibration => ({
    vibrate: async (kind) => void navigator.vibrate?.(MILLISECONDS[kind]),
  }),
  { keepAlive: true },
);
