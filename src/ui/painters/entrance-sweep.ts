/*
 * Draws a beam whose head goes round the outline of a card in one run, with the outline measured
 * once for each box and the beam placed anew from the seconds of each frame.
 */
import { swingCurve } from '../motion/curves';
import { beamAlongOutline } from './beam';
import { BorderShineShape } from './border-shine-shape';
import type { Painter } from './painter';
import type { ShineColors } from './ShineSweepPainter';

export interface EntranceSweep {
  readonly colors: ShineColors;
  readonly intensity: number;
  readonly radius: number;
}

export const ENTRANCE_SWEEP_SECONDS = 1.5;

/** A comet that runs once around a card. */
export const paintEntranceSweep: Painter<EntranceSweep> = (
  { width, height },
  { colors, intensity, radius },
) => {
  const shape = BorderShineShape.insideCard(width, height, radius);
  return (context, seconds) => {
    const progress = seconds / ENTRANCE_SWEEP_SECONDS;
    // At both ends the canvas stays cleared, so a clock resting at 0 shows nothing.
    if (progress <= 0 || progress >= 1) return;
    // Full until 1.2 seconds, then down to nothing: at 1.35 seconds progress is 0.9 and fade 0.5.
    const fade = progress < 0.8 ? 1 : 1 - (progress - 0.8) / 0.2;
    beamAlongOutline(context, shape, {
      tailColor: colors.edge,
      headColor: colors.highlight,
      coreOpacity: 0.85 * fade,
      glowOpacity: 0.35 * fade,
      head: swingCurve(progress) * shape.length,
      tailLength: 0.3 * shape.length,
      widthScale: (0.2 * intensity + 0.8) * 2.2,
    });
  };
};
