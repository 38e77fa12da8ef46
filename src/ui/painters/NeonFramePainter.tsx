import { useId } from 'react';
import styles from './NeonFramePainter.module.css';

/** A frame of pink light around the nearest positioned parent; nothing of the glow falls on the picture itself. */
export function NeonFramePainter({ radius = 14 }: { readonly radius?: number }) {
  const gradient = useId();
  return (
    <span aria-hidden className={styles.frame} style={{ borderRadius: radius }}>
      <svg className={styles.picture}>
        <linearGradient id={gradient}>
          <stop stopColor="#81236e" />
          <stop offset="1" stopColor="#f44fd1" />
        </linearGradient>
        <rect className={styles.line} rx={radius - 0.75} stroke={`url(#${gradient})`} />
      </svg>
    </span>
  );
}
