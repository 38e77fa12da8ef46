import type { CSSProperties } from 'react';
import styles from './ProgressRing.module.css';

interface ProgressRingProps {
  readonly size?: number;
  readonly strokeWidth?: number;
  /** By default the accent colour. */
  readonly color?: string;
  /** For screen readers; without it the ring is decoration. */
  readonly label?: string;
}

/** Something is going on, nobody knows for how long. */
export function ProgressRing({ size = 36, strokeWidth = 4, color, label }: ProgressRingProps) {
  // Drawn in a circle whose length is 100, so that the dashes of the style sheet are shares of it.
  const radius = 100 / (2 * Math.PI);
  const stroke = (strokeWidth * 2 * radius) / (size - strokeWidth);
  const box = 2 * radius + stroke;
  return (
    <svg
      className={styles.ring}
      width={size}
      height={size}
      viewBox={`${-box / 2} ${-box / 2} ${box} ${box}`}
      style={{ '--ring-color': color } as CSSProperties}
      {...(label === undefined
        ? { 'aria-hidden': true }
        : { role: 'progressbar', 'aria-label': label })}
    >
      <circle className={styles.arc} r={radius} strokeWidth={stroke} />
    </svg>
  );
}
