import { provider } from '../core/state/provider';

export interface ShareContent {
  readonly text?: string;
  /** At most one image, by its absolute path. */
  readonly file?: { readonly path: string; readonly type: 'image/webp' | 'image/png' };
}

/** The phone's share sheet. It resolves once the sheet is shown, whatever the user then does. */
export interface Share {
  share(content: ShareContent): Promise<void>;
}

export const shareProvider = provider(
  'share',
  (): Share => ({ share: () => Promise.reject(new Error('No share sheet')) }),
  { keepAlive: true },
);
