/*
 * Shows a gallery piece that steps through covers by tapping. The card under the picture reads the
 * CSS variables set by ImagePaletteBuilder, so its colors blend. The grid below paints the palette
 * handed to the child function, so its colors change at once.
 */
import { useState } from 'react';
import { State, type GalleryPiece } from '../../../dev/gallery/piece';
import { bluePoster, goldPoster, greenPortrait, redPoster } from '../../../dev/gallery/pictures';
import { CoverImage } from '../components/images/CoverImage';
import { ImagePaletteBuilder } from './ImagePaletteBuilder';
import { toCss } from './rgba';

/**
 * The last entry has no picture and so shows the default palette.
 */
const covers = [goldPoster, redPoster, bluePoster, greenPortrait, undefined];

function Palette() {
  // Runs from 0 to 4: after the last cover, (4 + 1) % 5 leads back to 0.
  const [index, setIndex] = useState(0);
  // Picture and palette share this URL. On a cover's first turn the default colors show until its
  // palette is loaded.
  const url = covers[index];
  return (
    <State name="ImagePaletteBuilder: tap the cover for the next one">
      <ImagePaletteBuilder url={url}>
        {(palette) => (
          <>
            <button
              type="button"
              aria-label="Next cover"
              style={{ display: 'block', width: '100%', height: 160 }}
              onClick={() => setIndex((index + 1) % covers.length)}
            >
              <CoverImage url={url} placeholderIconSize={40} />
            </button>
            <div
              style={{
                margin: '12px 0',
                padding: 16,
                borderRadius: 18,
                border: '1px solid var(--palette-accent-dark-mix)',
                background: 'linear-gradient(var(--palette-dark-shade), var(--palette-dark-deep))',
                boxShadow: '0 0 24px var(--palette-accent-halo)',
                color: 'var(--palette-pale-tint)',
              }}
            >
              These colors blend.
            </div>
            <div style={{ display: 'grid', gridTemplateColumns: 'repeat(9, 1fr)', gap: 6 }}>
              {Object.entries(palette).map(([name, color]) => (
                <span key={name} title={name} style={{ height: 32, background: toCss(color) }} />
              ))}
            </div>
          </>
        )}
      </ImagePaletteBuilder>
    </State>
  );
}

export default { area: 'Kit', name: 'Palette', render: Palette } satisfies GalleryPiece;
