import { provider } from '../core/state/provider';

/** Plain text out to other apps. The app never reads the clipboard. */
export interface Clipboard {
  write(text: string): Promise<void>;
}

export const clipboardProvider = provider(
  'clipboard',
  (): Clipboard => ({ write: (text) => navigator.clipboard.writeText(text) }),
  { keepAlive: true },
);
