import { easeInCurve, easeOutCurve } from '../../motion/curves';
import type { CountChange } from './use-count-change';

/** The chip's glow, given the share of the bump that is over: only a rise is worth a glow. */
export function glowCurve(t: number, { isRise }: CountChange): number {
  return isRise ? (1 - t) ** 1.5 : 0;
}

/** The icon's pulse: quick and full after a rise, slower and fainter after a fall. */
export function pulseCurve(t: number, { isRise }: CountChange): number {
  const u = Math.min(t / (isRise ? 0.5 : 0.64), 1);
  const pulse = u < 0.4 ? easeInCurve(u / 0.4) : 1 - easeOutCurve((u - 0.4) / 0.6);
  return pulse * (isRise ? 1 : 0.55);
}
