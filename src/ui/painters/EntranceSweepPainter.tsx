import { ENTRANCE_SWEEP_SECONDS } from './entrance-sweep';
import type { PaintClock } from './painter';
import type { ShineColors } from './ShineSweepPainter';
import { WorkerPainterCanvas } from './WorkerPainterCanvas';

export interface EntranceSweepPainterProps {
  /** Elapsed seconds. With a `limit` of `ENTRANCE_SWEEP_SECONDS` it rests afterwards. */
  readonly clock: PaintClock;
  readonly colors: ShineColors;
  readonly intensity?: number;
  readonly radius: number;
}

/** The glow has faded out this far from the card. */
const OUTSET = 30;

/** A comet that runs once around the nearest positioned parent when it appears. */
export function EntranceSweepPainter({
  clock,
  colors,
  intensity = 1,
  radius,
}: EntranceSweepPainterProps) {
  return (
    <WorkerPainterCanvas
      painter="entranceSweep"
      fields={{ colors, intensity, radius }}
      clock={clock}
      duration={ENTRANCE_SWEEP_SECONDS}
      outset={OUTSET}
    />
  );
}
