import { provider } from '../core/state/provider';
import { invokeOr, noChannels, type Channels } from './channels';

export interface ShareContent {
  readonly text?: string;
  /** At most one image, by its absolute path. */
  readonly file?: { readonly path: string; readonly type: 'image/webp' | 'image/png' };
}

/** The phone's share sheet. It resolves once the sheet is shown, whatever the user then does. */
export interface Share {
  share(content: ShareContent): Promise<void>;
}

export const shareProvider = provider('share', () => createShare(noChannels), { keepAlive: true });

export function createShare(channels: Channels): Share {
  return {
    share: async ({ text = '', file }) => {
      const argument = { text, ...(file && { file: { path: file.path, type: file.type } }) };
      await invokeOr(channels, ['quorvel/share', 'share', argument], () => shareText(text, file));
    },
  };
}

/** A browser can't reach the phone's files. */
async function shareText(text: string, file: ShareContent['file']): Promise<void> {
  if (file !== undefined || typeof navigator === 'undefined' || navigator.share === undefined)
    throw new Error('No share sheet');
  await navigator.share({ text });
}
