import styles from './NeonFramePainter.module.css';

/** A frame of pink light around the nearest positioned parent; nothing of the glow falls on the picture itself. */
export function NeonFramePainter({ radius = 14 }: { readonly radius?: number }) {
  return <span aria-hidden="true" className={styles.frame} style={{ borderRadius: radius }} />;
}
