import type { ReactNode } from 'react';
import styles from './Gallery.module.css';

/** The default export of each `*.gallery.tsx`: a component, or a few that belong together, in all their states. */
export interface GalleryPiece {
  /** Pieces of one area stand together. */
  readonly area: string;
  readonly name: string;
  /** A component of its own, so it may use hooks. */
  readonly render: () => ReactNode;
}

interface StateProps {
  readonly name: string;
  /** For pages and other things that fill the height they are given. */
  readonly height?: number;
  readonly children: ReactNode;
}

/** One state, with its name above it. */
export function State({ name, height, children }: StateProps) {
  return (
    <section className={styles.state}>
      <p className={styles.stateName}>{name}</p>
      <div className={styles.stage} style={{ height }}>
        {children}
      </div>
    </section>
  );
}
