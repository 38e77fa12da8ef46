import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

/** The on-screen keyboard. The page does not shrink for it, so views make room by its height. */
export interface Keyboard {
  /** In CSS pixels, 0 when it is hidden. */
  readonly height: number;
  readonly heights: Stream<number>;
  /** Both leave the focus and the cursor where they are, and never fail. */
  hide(): void;
  show(): void;
}

export const keyboardProvider = provider(
  'keyboard',
  (): Keyboard => ({ height: 0, heights: new Emitter(), hide: () => {}, show: () => {} }),
  { keepAlive: true },
);
