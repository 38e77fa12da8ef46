/*
 * Gives a component the palette for a cover URL and loads it through Palettes when needed. Each
 * render works out from the URL and the latest answer whether there is a palette, a failure or
 * something to load.
 */
import { useEffect, useState } from 'react';
import { useNetworkReturn } from '../../core/network-status/use-network-return';
import { useValue } from '../../core/state/react';
import { defaultPalette, type ImagePalette } from './image-palette';
import { palettesProvider } from './palettes';

interface Answer {
  readonly url: string;
  /** None when the cover could not be loaded. */
  readonly palette?: ImagePalette;
}

/** The palette of a cover: at once if it is known, else the default one until it is. */
export function useImagePalette(url: string | undefined): ImagePalette {
  const palettes = useValue(palettesProvider);
  const [latest, setAnswer] = useState<Answer>();
  // An answer for an earlier URL counts as none.
  const answer = latest?.url === url ? latest : undefined;
  const palette = (url === undefined ? undefined : palettes.find(url)) ?? answer?.palette;
  const hasFailed = palette === undefined && answer !== undefined;
  const shouldLoad = palette === undefined && answer === undefined;

  useEffect(() => {
    if (url === undefined || !shouldLoad) return;
    let isWanted = true;
    // A late answer is dropped once the URL has changed or the component is gone.
    const show = (found: Answer): void => {
      if (isWanted) setAnswer(found);
    };
    palettes.load(url).then(
      (found) => show({ url, palette: found }),
      () => show({ url }),
    );
    return () => {
      isWanted = false;
    };
  }, [palettes, url, shouldLoad]);
  // Clearing the failed answer makes shouldLoad true, so the effect loads again.
  useNetworkReturn(hasFailed, () => setAnswer(undefined));

  return palette ?? defaultPalette;
}
