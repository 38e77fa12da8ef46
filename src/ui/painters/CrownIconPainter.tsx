/*
 * Draws a crown outline with a line beneath it, scaling coordinates and stroke together so that
 * the proportions hold at each size.
 */
import type { Painter } from './painter';
import { PainterCanvas } from './PainterCanvas';

export interface CrownIconPainterProps {
  readonly color: string;
  readonly size?: number;
}

export function CrownIconPainter({ color, size = 24 }: CrownIconPainterProps) {
  return (
    <PainterCanvas painter={paintCrown} fields={{ color }} size={{ width: size, height: size }} />
  );
}

/** The crown in a square box of the given side. */
export function crownPath(side: number): Path2D {
  // With a side of 24 the base is at y 18, the outer tips at 8 and the middle tip at about 5.
  return new Path2D(
    `M${side / 8} ${side * 0.75}V${side / 3}L${side / 3} ${side / 2}L${side / 2} ${side * 0.2083}` +
      `L${(2 * side) / 3} ${side / 2}L${side * 0.875} ${side / 3}V${side * 0.75}Z`,
  );
}

/** The line under the crown. */
export function crownBaselinePath(side: number): Path2D {
  return new Path2D(`M${side / 8} ${side * 0.875}H${side * 0.875}`);
}

const paintCrown: Painter<{ readonly color: string }> =
  ({ width }, { color }) =>
  (context) => {
    context.strokeStyle = color;
    // 1.9 wide at 24 pixels, 3.8 at 48.
    context.lineWidth = (1.9 / 24) * width;
    context.lineCap = 'round';
    context.lineJoin = 'round';
    context.stroke(crownPath(width));
    context.stroke(crownBaselinePath(width));
  };
