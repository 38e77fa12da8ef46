import { useRef } from 'react';
import { useClockAnimations, type Movement } from '../painters/use-clock-animations';
import { useSecondsClock } from '../painters/use-seconds-clock';
import styles from './GoldPillSparkles.module.css';

const CYCLE_SECONDS = 2.4;
/** A quarter of the way both sparkles are half grown. */
const STILL_SECONDS = CYCLE_SECONDS / 4;
/** Half a cosine wave, to a fiftieth of a percent. */
const WAVE = 'cubic-bezier(0.3642, 0, 0.6358, 1)';
/** Four points and hollow sides, around the origin and 1 wide to each side. */
const STAR = 'M0-1Q.2-.2 1 0Q.2.2 0 1Q-.2.2-1 0Q-.2-.2 0-1Z';

const largeAtRest = { transform: 'rotate(-0.175rad) scale(0.68)', opacity: 0.55, easing: WAVE };
const largeAtPeak = { transform: 'rotate(0.175rad) scale(1)', opacity: 1, easing: WAVE };
const smallAtRest = { transform: 'scale(0.4167)', opacity: 0.35, easing: WAVE };
const smallAtPeak = { transform: 'scale(1)', opacity: 1, easing: WAVE };
/**
 * Thirty a second are enough for something so small. The two sparkles take them in turn, so that a page full of pills has
 * half of the work in each frame. Their steps begin between two frames, where no delay can bring them together.
 */
const STEPS = 30 * CYCLE_SECONDS;
const steps: EffectTiming = { easing: `steps(${STEPS})` };
const movements: readonly Movement[] = [
  {
    part: styles.large,
    keyframes: [largeAtRest, largeAtPeak, largeAtRest],
    seconds: CYCLE_SECONDS,
    timing: { ...steps, iterationStart: 0.25 / STEPS },
  },
  {
    part: styles.small,
    keyframes: [smallAtPeak, smallAtRest, smallAtPeak],
    seconds: CYCLE_SECONDS,
    timing: { ...steps, iterationStart: 0.75 / STEPS },
  },
];

/** A large and a small sparkle that grow and fade in turn. */
export function GoldPillSparkles() {
  const clock = useSecondsClock({ stillValue: STILL_SECONDS });
  const icon = useRef<HTMLSpanElement>(null);
  useClockAnimations(icon, clock, movements);
  return (
    <span ref={icon} aria-hidden className={styles.icon}>
      <svg className={styles.large} viewBox="-1 -1 2 2">
        <path d={STAR} />
      </svg>
      <svg className={styles.small} viewBox="-1 -1 2 2">
        <path d={STAR} />
      </svg>
    </span>
  );
}
