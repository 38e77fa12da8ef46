import styles from './ScanlinePainter.module.css';

/** The lines of an old screen over the nearest positioned parent. */
export function ScanlinePainter() {
  return <div aria-hidden className={styles.scanlines} />;
}
