import { useRef } from 'react';
import type { PaintClock } from './painter';
import styles from './PillSheenPainter.module.css';
import { useClockAnimations, type Movement } from './use-clock-animations';

export interface PillSheenPainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly color: string;
}

const CYCLE_SECONDS = 4;
/** The sheen crosses in the first 1.4 seconds of a cycle. */
const CROSSED = 1.4 / CYCLE_SECONDS;
const BEFORE = 'translateX(-240cqh)';
const BEHIND = 'translateX(calc(100cqw + 80cqh))';

const movements: readonly Movement[] = [
  {
    part: styles.band,
    seconds: CYCLE_SECONDS,
    keyframes: [
      { offset: 0, transform: BEFORE, opacity: 1, easing: 'cubic-bezier(0.42, 0, 0.58, 1)' },
      { offset: CROSSED, transform: BEHIND, opacity: 1 },
      { offset: CROSSED, transform: BEHIND, opacity: 0 },
      { offset: 1, transform: BEHIND, opacity: 0 },
    ],
  },
];

/** A light that crosses the nearest positioned parent, which has the shape of a pill. */
export function PillSheenPainter({ clock, color }: PillSheenPainterProps) {
  const pill = useRef<HTMLDivElement>(null);
  useClockAnimations(pill, clock, movements);
  return (
    <div ref={pill} aria-hidden className={styles.pill}>
      <div className={styles.slant}>
        <div className={styles.band} style={{ color }} />
      </div>
    </div>
  );
}
