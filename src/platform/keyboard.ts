import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';
import { noChannels, type Channels } from './channels';

/** The on-screen keyboard. The page does not shrink for it, so views make room by its height. */
export interface Keyboard {
  /** In CSS pixels, 0 when it is hidden. */
  readonly height: number;
  readonly heights: Stream<number>;
  /** Both leave the focus and the cursor where they are, and never fail. */
  hide(): void;
  show(): void;
}

export const keyboardProvider = provider('keyboard', () => createKeyboard(noChannels), {
  keepAlive: true,
});

export function createKeyboard(channels: Channels): Keyboard {
  const heights = new Emitter<number>();
  let height = 0;
  // Heard from the start, so that a view which opens above the keyboard knows its height.
  channels.events('quorvel/keyboard').listen((value) => {
    if (typeof value !== 'number' || value === height) return;
    height = value;
    heights.emit(value);
  });
  const ask = (method: string): void =>
    void channels.invoke('quorvel/text_input', method).catch(() => {});
  return {
    get height() {
      return height;
    },
    heights,
    hide: () => ask('TextInput.hide'),
    show: () => ask('TextInput.show'),
  };
}
