import { provider } from '../core/state/provider';
import { invokeOr, type Channels } from './channels';

/** Plain text out to other apps. The app never reads the clipboard. */
export interface Clipboard {
  write(text: string): Promise<void>;
}

const browserClipboard: Clipboard = { write: (text) => navigator.clipboard.writeText(text) };

export const clipboardProvider = provider('clipboard', () => browserClipboard, { keepAlive: true });

/** Through the native layer, as a web view may only write while it has the focus, which the panel's seldom has. */
export function createClipboard(channels: Channels): Clipboard {
  return {
    write: async (text) => {
      await invokeOr(channels, ['quorvel/clipboard', 'write', { text }], () =>
        browserClipboard.write(text),
      );
    },
  };
}
