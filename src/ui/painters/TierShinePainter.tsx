import { useMemo } from 'react';
import { mixColors } from './colors';
import type { PaintClock } from './painter';
import type { ShineColors } from './ShineSweepPainter';
import type { TurningLight } from './turning-light';
import { WorkerPainterCanvas } from './WorkerPainterCanvas';

export interface TierShinePainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly colors: ShineColors;
  readonly intensity?: number;
  readonly radius: number;
}

/** The glow with a sigma of 5 has faded out this far from the card. */
const GLOW_REACH = 16;
/** The ring lies on the edge of the card, which may fall between two pixels. */
const RING_REACH = 1;

/** A ring of coloured light that slowly turns around the nearest positioned parent. */
export function TierShinePainter({ clock, colors, intensity = 1, radius }: TierShinePainterProps) {
  const stops = useMemo(() => createStops(colors), [colors]);
  const light = { stops, turnSeconds: 6, radius };
  const glow = { lineWidth: 7, opacity: Math.min(1, 0.38 * intensity), blur: 5, reach: GLOW_REACH };
  const ring = { lineWidth: (0.2 * intensity + 0.8) * 3.2, opacity: 1, blur: 0, reach: RING_REACH };
  return (
    <>
      <WorkerPainterCanvas
        painter="turningLight"
        fields={{ ...light, ...glow }}
        clock={clock}
        outset={GLOW_REACH}
        isSoft
      />
      <WorkerPainterCanvas
        painter="turningLight"
        fields={{ ...light, ...ring }}
        clock={clock}
        outset={RING_REACH}
      />
    </>
  );
}

function createStops({ deep, edge, highlight }: ShineColors): TurningLight['stops'] {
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
