import { useLayoutEffect, useMemo, useRef } from 'react';
import { addStops } from './colors';
import { createOutlineMask, type OutlineStroke } from './outline-mask';
import type { PaintClock } from './painter';
import styles from './TurningLight.module.css';
import { useClockAnimations, type Movement } from './use-clock-animations';

export type LightStops = readonly (readonly [position: number, color: string])[];

export interface TurningLightProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  /** Colours once around the card, clockwise from its right side. Keep the same list for the same light. */
  readonly stops: LightStops;
  readonly turnSeconds: number;
  /** Turns in so many steps, for lights so slow and soft that fewer frames look the same. */
  readonly steps?: number;
  /** What of the border is lit. */
  readonly strokes: readonly OutlineStroke[];
  readonly radius: number;
  /** How far the lit border lies inside the edge of the card. */
  readonly inset?: number;
  /** How far the light reaches over the card. With 0 it ends at its rounded edge. */
  readonly outset?: number;
}

/** Side of the picture of the light in pixels. It is stretched over the card, of which only the border is seen. */
const LIGHT_SIDE = 256;

/** Light that turns around the nearest positioned parent and is seen on its border only. */
export function TurningLight({
  clock,
  stops,
  turnSeconds,
  steps,
  strokes,
  radius,
  inset = 1.5,
  outset = 0,
}: TurningLightProps) {
  const border = useRef<HTMLDivElement>(null);
  const light = useRef<HTMLCanvasElement>(null);
  const movements = useMemo(() => turn(turnSeconds, steps), [turnSeconds, steps]);
  useClockAnimations(border, clock, movements);
  useLayoutEffect(() => paintLight(light.current!, stops), [stops]);

  const style = {
    inset: -outset,
    borderRadius: outset === 0 ? radius : 0,
    WebkitMaskImage: createOutlineMask({ radius, inset, outset, strokes }),
  };
  return (
    <div ref={border} aria-hidden className={styles.border} style={style}>
      <canvas ref={light} className={styles.light} width={LIGHT_SIDE} height={LIGHT_SIDE} />
    </div>
  );
}

function turn(seconds: number, steps: number | undefined): readonly Movement[] {
  const easing = steps === undefined ? 'linear' : `steps(${steps})`;
  const keyframes = [{ transform: 'rotate(0turn)', easing }, { transform: 'rotate(1turn)' }];
  return [{ part: styles.light, keyframes, seconds }];
}

function paintLight(canvas: HTMLCanvasElement, stops: LightStops): void {
  const context = canvas.getContext('2d')!;
  const centre = LIGHT_SIDE / 2;
  context.reset();
  context.fillStyle = addStops(context.createConicGradient(0, centre, centre), stops);
  context.fillRect(0, 0, LIGHT_SIDE, LIGHT_SIDE);
}
