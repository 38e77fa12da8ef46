import { useSyncExternalStore } from 'react';

/** What the switches say. It stands in the address, so that a link or a test shows exactly one view. */
export interface GallerySettings {
  readonly language: string;
  readonly textScale: number;
  readonly shouldReduceMotion: boolean;
  readonly isOffline: boolean;
  /** Shows only the pieces whose area or name holds it. */
  readonly search: string;
}

export function useGallerySettings(): GallerySettings {
  return readSettings(useSyncExternalStore(subscribe, () => location.hash));
}

export function readSettings(hash: string): GallerySettings {
  const address = new URLSearchParams(hash.slice(1));
  return {
    language: address.get('language') ?? 'en',
    textScale: Number(address.get('text') ?? 1),
    shouldReduceMotion: address.has('still'),
    isOffline: address.has('offline'),
    search: address.get('search') ?? '',
  };
}

export function changeSettings(change: Partial<GallerySettings>): void {
  const { language, textScale, shouldReduceMotion, isOffline, search } = {
    ...readSettings(location.hash),
    ...change,
  };
  const address = new URLSearchParams({
    language,
    text: String(textScale),
    ...(shouldReduceMotion && { still: '' }),
    ...(isOffline && { offline: '' }),
    ...(search !== '' && { search }),
  });
  location.replace(`#${address.toString()}`);
}

function subscribe(onChange: () => void): () => void {
  addEventListener('hashchange', onChange);
  return () => removeEventListener('hashchange', onChange);
}
