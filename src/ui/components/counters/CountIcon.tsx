import type { Ref } from 'react';
import styles from './CountIcon.module.css';

interface CountIconProps {
  readonly size: number;
  readonly color?: string;
  /** To animate its `--pulse` from 0 (at rest) to 1. */
  readonly ref?: Ref<SVGSVGElement>;
}

/** The eye of those who watch. It opens wide for a moment when their number changes. */
export function CountIcon({ size, color = 'var(--accent-deep)', ref }: CountIconProps) {
  return (
    <svg
      ref={ref}
      className={styles.icon}
      width={size}
      height={size}
      viewBox="-10 -10 20 20"
      color={color}
      aria-hidden="true"
    >
      <path
        className={styles.lids}
        d="M-8.6 0C-6.8 -3.6 -3.8 -5.6 0 -5.6S6.8 -3.6 8.6 0C6.8 3.6 3.8 5.6 0 5.6S-6.8 3.6 -8.6 0Z"
      />
      <circle className={styles.iris} r="2.7" />
    </svg>
  );
}
