/*
 * Collects the gallery pieces of the source tree when the module loads and renders those that
 * match the search, each in a boundary of its own so that one failing piece leaves the others
 * standing.
 */
import { BuildFailureBoundary } from '../../src/ui/components/BuildFailureBoundary';
import styles from './Gallery.module.css';
import { GallerySwitches } from './GallerySwitches';
import type { GalleryPiece } from './piece';
import { useGallerySettings } from './settings';

/**
 * Vite expands the pattern at build time, so it has to be a literal.
 */
const modules = import.meta.glob<GalleryPiece>('../../src/**/*.gallery.tsx', {
  eager: true,
  import: 'default',
});
const pieces = Object.values(modules).sort((a, b) =>
  `${a.area} ${a.name}`.localeCompare(`${b.area} ${b.name}`),
);

export function Gallery() {
  const search = useGallerySettings().search.toLowerCase();
  // An empty search is part of every text and shows all pieces.
  const shown = pieces.filter(({ area, name }) => `${area} ${name}`.toLowerCase().includes(search));
  return (
    <div className={styles.gallery}>
      <GallerySwitches />
      <main className={styles.pieces}>
        {shown.map(({ area, name, render: Piece }) => (
          <article key={`${area} ${name}`} className={styles.piece} data-piece={name}>
            <h2 className={styles.pieceName}>
              <span>{area}</span> {name}
            </h2>
            <BuildFailureBoundary>
              <Piece />
            </BuildFailureBoundary>
          </article>
        ))}
      </main>
    </div>
  );
}
