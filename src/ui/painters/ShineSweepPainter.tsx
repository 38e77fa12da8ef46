import { useRef, type CSSProperties } from 'react';
import { createOutlineMask } from './outline-mask';
import type { PaintClock } from './painter';
import styles from './ShineSweepPainter.module.css';
import { useClockAnimations, type Movement } from './use-clock-animations';

export interface ShineColors {
  readonly edge: string;
  readonly highlight: string;
  readonly deep: string;
}

export const goldShine: ShineColors = { edge: '#ffc83a', highlight: '#fff0b3', deep: '#e08a00' };

export interface ShineSweepPainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly colors: ShineColors;
  readonly intensity: number;
  readonly radius: number;
}

/** The outer glow with a sigma of 9 has faded out this far from the card. */
const OUTSET = 30;
const SWEEP_SECONDS = 3.2;
/** The light has crossed the card after this share of the cycle. */
const CROSSED = 0.62;

/** From one place to another, and there for the rest of the cycle. Widths are shares of the card's. */
function sweep(from: number, to: number): Keyframe[] {
  const start = { transform: `translateX(${from}cqw)` };
  const end = { transform: `translateX(${to}cqw)` };
  return [
    { ...start, offset: 0, easing: 'cubic-bezier(0.42, 0, 0.58, 1)' },
    { ...end, offset: CROSSED },
    { ...end, offset: 1 },
  ];
}

const breath = { opacity: 0.17 / 0.24, easing: 'cubic-bezier(0.3642, 0, 0.6358, 1)' };
const movements: readonly Movement[] = [
  { part: styles.glow, keyframes: [breath, { ...breath, opacity: 1 }, breath], seconds: 2.8 },
  { part: styles.light, keyframes: sweep(-42, 118), seconds: SWEEP_SECONDS },
  { part: styles.band, keyframes: sweep(-45, 115), seconds: SWEEP_SECONDS },
];

/**
 * A living border over the nearest positioned parent: a glow that breathes, a thin line, and a light that sweeps across.
 */
export function ShineSweepPainter({ clock, colors, intensity, radius }: ShineSweepPainterProps) {
  const shine = useRef<HTMLDivElement>(null);
  useClockAnimations(shine, clock, movements);
  const style = {
    '--radius': `${radius - 1.5}px`,
    '--edge': colors.edge,
    '--highlight': colors.highlight,
    '--intensity': intensity,
  } as CSSProperties;
  const mask = createOutlineMask({
    radius,
    outset: OUTSET,
    strokes: [
      { width: 9, opacity: 0.45 * intensity, blur: 6 },
      { width: (0.8 + 0.2 * intensity) * 2.4, opacity: 0.65 * intensity },
    ],
  });
  return (
    <div ref={shine} aria-hidden className={styles.shine} style={style}>
      <div className={styles.glow}>
        <Outline className={styles.glowOutline} />
      </div>
      <Outline className={styles.line} />
      <div className={styles.litEdge} style={{ WebkitMaskImage: mask }}>
        <div className={styles.light} />
      </div>
      <div className={styles.inside}>
        <div className={styles.slant}>
          <div className={styles.band} />
        </div>
      </div>
    </div>
  );
}

function Outline({ className }: { readonly className: string }) {
  return (
    <svg className={className}>
      <rect className={styles.outline} />
    </svg>
  );
}
