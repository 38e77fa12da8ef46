import type { ReactNode } from 'react';
import { useShouldReduceMotion } from '../motion/reduced-motion';
import type { ImagePalette } from './image-palette';
import { paletteStyle } from './palette-style';
import { useImagePalette } from './use-image-palette';

interface ImagePaletteBuilderProps {
  readonly url: string | undefined;
  readonly className?: string;
  /** A function gets the palette itself, for painters; it does not blend. */
  readonly children: ReactNode | ((palette: ImagePalette) => ReactNode);
}

/** Gives everything inside the colors of a cover, as `--palette-...` variables that blend when the cover changes. */
export function ImagePaletteBuilder({ url, className, children }: ImagePaletteBuilderProps) {
  const palette = useImagePalette(url);
  const isAnimated = !useShouldReduceMotion();
  return (
    <div className={className} style={paletteStyle(palette, { isAnimated })}>
      {typeof children === 'function' ? children(palette) : children}
    </div>
  );
}
