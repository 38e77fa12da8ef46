import { useMemo } from 'react';
import { mixColors } from './colors';
import type { PaintClock } from './painter';
import type { ShineColors } from './ShineSweepPainter';
import { TurningLight, type LightStops } from './TurningLight';

export interface TierShinePainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly colors: ShineColors;
  readonly intensity?: number;
  readonly radius: number;
}

/** The glow with a sigma of 5 has faded out this far from the card. */
const OUTSET = 20;

/** A ring of coloured light that slowly turns around the nearest positioned parent. */
export function TierShinePainter({ clock, colors, intensity = 1, radius }: TierShinePainterProps) {
  const stops = useMemo(() => createStops(colors), [colors]);
  return (
    <TurningLight
      clock={clock}
      stops={stops}
      turnSeconds={6}
      steps={180}
      strokes={[
        { width: 7, opacity: 0.38 * intensity, blur: 5 },
        { width: (0.2 * intensity + 0.8) * 3.2, opacity: 1 },
      ]}
      radius={radius}
      outset={OUTSET}
    />
  );
}

function createStops({ deep, edge, highlight }: ShineColors): LightStops {
  return [
    [0, deep],
    [0.12, edge],
    [0.22, highlight],
    [0.27, mixColors(highlight, '#ffffff', 0.85)],
    [0.32, highlight],
    [0.45, edge],
    [0.6, deep],
    [0.8, edge],
    [1, deep],
  ];
}
