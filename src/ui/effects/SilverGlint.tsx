import { useRef } from 'react';
import type { PaintClock } from '../painters/painter';
import { useClockAnimations, type Movement } from '../painters/use-clock-animations';
import styles from './SilverGlint.module.css';

const BEFORE = 'translateX(-39.6px) matrix(1, 0, -0.364, 1, 0, 0)';
const BEHIND = 'translateX(130cqw) matrix(1, 0, -0.364, 1, 0, 0)';

/** The glint runs between these two shares of the cycle and is nowhere to be seen in the rest of it. */
const keyframes: Keyframe[] = [
  { offset: 0, transform: BEFORE, opacity: 0 },
  { offset: 0.4, transform: BEFORE, opacity: 0 },
  { offset: 0.4, transform: BEFORE, opacity: 1, easing: 'cubic-bezier(0.42, 0, 0.58, 1)' },
  { offset: 0.8, transform: BEHIND, opacity: 1 },
  { offset: 0.8, transform: BEHIND, opacity: 0 },
  { offset: 1, transform: BEHIND, opacity: 0 },
];
const movements: readonly Movement[] = [{ part: styles.band, keyframes, seconds: 3.6 }];

/** The slanted band of white light that crosses a silver card. */
export function SilverGlint({ clock }: { readonly clock: PaintClock }) {
  const glint = useRef<HTMLDivElement>(null);
  useClockAnimations(glint, clock, movements);
  return (
    <div ref={glint} aria-hidden className={styles.glint}>
      <div className={styles.band} />
    </div>
  );
}
