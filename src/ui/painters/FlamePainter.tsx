import { paintFlame } from './flame';
import type { PaintClock } from './painter';
import { PainterCanvas, type PaintSize } from './PainterCanvas';

export interface FlamePainterProps {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  readonly size?: PaintSize;
}

const LOBBY_SIZE: PaintSize = { width: 28, height: 34 };
/** The glow with a sigma of 7 has faded out this far from the box. */
const OUTSET = 28;
const noFields = {};

export function FlamePainter({ clock, size = LOBBY_SIZE }: FlamePainterProps) {
  return (
    <PainterCanvas
      painter={paintFlame}
      fields={noFields}
      clock={clock}
      size={size}
      outset={OUTSET}
    />
  );
}
