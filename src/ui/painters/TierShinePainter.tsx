import { useLayoutEffect, useRef } from 'react';
import { addStops, mixColors } from './colors';
import { createOutlineMask } from './outline-mask';
import type { PaintClock } from './painter';
import type { ShineColors } from './ShineSweepPainter';
import styles from './TierShinePainter.module.css';
import { useClockAnimations, type Movement } from './use-clock-animations';

export interface TierShinePainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly colors: ShineColors;
  readonly intensity?: number;
  readonly radius: number;
}

/** The glow with a sigma of 5 has faded out this far from the card. */
const OUTSET = 20;
/** Side of the picture of the light in pixels. It is stretched over the card, of which only the border is seen. */
const LIGHT_SIDE = 256;

const movements: readonly Movement[] = [
  {
    part: styles.light,
    // 30 steps a second: so slow and soft a light looks the same, and the phone draws half as often.
    keyframes: [
      { transform: 'rotate(0turn)', easing: 'steps(180)' },
      { transform: 'rotate(1turn)' },
    ],
    seconds: 6,
  },
];

/** A ring of coloured light that slowly turns around the nearest positioned parent. */
export function TierShinePainter({ clock, colors, intensity = 1, radius }: TierShinePainterProps) {
  const shine = useRef<HTMLDivElement>(null);
  const light = useRef<HTMLCanvasElement>(null);
  useClockAnimations(shine, clock, movements);
  useLayoutEffect(() => paintLight(light.current!, colors), [colors]);

  const mask = createOutlineMask({
    radius,
    outset: OUTSET,
    strokes: [
      { width: 7, opacity: 0.38 * intensity, blur: 5 },
      { width: (0.2 * intensity + 0.8) * 3.2, opacity: 1 },
    ],
  });
  return (
    <div ref={shine} aria-hidden className={styles.shine} style={{ WebkitMaskImage: mask }}>
      <canvas ref={light} className={styles.light} width={LIGHT_SIDE} height={LIGHT_SIDE} />
    </div>
  );
}

function paintLight(canvas: HTMLCanvasElement, { deep, edge, highlight }: ShineColors): void {
  const context = canvas.getContext('2d')!;
  const centre = LIGHT_SIDE / 2;
  context.fillStyle = addStops(context.createConicGradient(0, centre, centre), [
    [0, deep],
    [0.12, edge],
    [0.22, highlight],
    [0.27, mixColors(highlight, '#ffffff', 0.85)],
    [0.32, highlight],
    [0.45, edge],
    [0.6, deep],
    [0.8, edge],
    [1, deep],
  ]);
  context.fillRect(0, 0, LIGHT_SIDE, LIGHT_SIDE);
}
