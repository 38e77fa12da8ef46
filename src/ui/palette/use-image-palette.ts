import { useEffect, useState } from 'react';
import { useValue } from '../../core/state/react';
import { defaultPalette, type ImagePalette } from './image-palette';
import { palettesProvider } from './palettes';

/** The palette of a cover: at once if it is known, else the default one until it is. */
export function useImagePalette(url: string | undefined): ImagePalette {
  const palettes = useValue(palettesProvider);
  const [loaded, setLoaded] = useState<{ url: string; palette: ImagePalette }>();
  const known = url === undefined ? undefined : palettes.find(url);
  const isKnown = known !== undefined;
  useEffect(() => {
    if (url === undefined || isKnown) return;
    let isWanted = true;
    palettes.load(url).then(
      (palette) => {
        if (isWanted) setLoaded({ url, palette });
      },
      () => {}, // The default palette stays.
    );
    return () => {
      isWanted = false;
    };
  }, [palettes, url, isKnown]);

  return known ?? (loaded?.url === url ? loaded?.palette : undefined) ?? defaultPalette;
}
