/*
 * Paints still decorations with plain strokes: dashed outlines and a faint grid. The outer
 * function of each painter takes the box and the fields, and the inner one sets the style of the
 * context before a shared helper strokes the shape. Dashes and colours needn't be undone, since
 * paintFrame resets the context before each frame.
 */
import { addStops, withOpacity } from './colors';
import type { Painter } from './painter';

/** A dark field with a dashed ring, behind a label. Without a colour of its own the ring is grey and thicker. */
export const paintDashedRing: Painter<{ readonly color: string | undefined }> =
  ({ width, height }, { color }) =>
  (context) => {
    context.fillStyle = '#10151d';
    context.fillRect(0, 0, width, height);
    context.strokeStyle = color ?? '#4a5366';
    context.lineWidth = color === undefined ? 2 : 1;
    context.setLineDash([4, 3]);
    // An inset of 1 is half of the thicker line, which then just touches the edge of the box. The
    // thinner line keeps the same path and leaves half a pixel free.
    strokeEllipse(context, 1, width, height);
  };

export const paintDashedOval: Painter<{ readonly color: string }> =
  ({ width, height }, { color }) =>
  (context) => {
    context.strokeStyle = color;
    context.lineWidth = 1.5;
    context.setLineDash([4, 4]);
    // The inset is half of the line width, so the outer edge of the stroke meets the box and isn't
    // cut off.
    strokeEllipse(context, 0.75, width, height);
  };

export const paintDashedRoundedRect: Painter<{
  readonly color: string;
  readonly radius: number;
}> =
  ({ width, height }, { color, radius }) =>
  (context) => {
    context.strokeStyle = color;
    context.lineWidth = 1.5;
    context.setLineDash([4, 3]);
    strokeRoundRect(context, 0.75, width, height, radius);
  };

export const GRID_STEP = 28;

/** A faint grid over a picture, which fades in from the top. */
export const paintGridBackdrop: Painter<object> =
  ({ width, height }) =>
  (context) => {
    // Below 0.7 of the height the last colour goes on unchanged.
    context.strokeStyle = addStops(context.createLinearGradient(0, 0, 0, height), [
      [0, withOpacity('#f4f5f7', 0)],
      [0.7, withOpacity('#f4f5f7', 0.035)],
    ]);
    strokeGrid(context, width, height);
  };

/**
 * Strokes in the style that the caller has set. A width of 60 gives upright lines at 0, 28 and 56;
 * the rest of 4 stays open.
 */
export function strokeGrid(context: CanvasRenderingContext2D, width: number, height: number): void {
  // Line by line: where two cross, both are seen.
  for (let x = 0; x <= width; x += GRID_STEP) strokeLine(context, x, 0, x, height);
  for (let y = 0; y <= height; y += GRID_STEP) strokeLine(context, 0, y, width, y);
}

export function strokeLine(
  context: CanvasRenderingContext2D,
  fromX: number,
  fromY: number,
  toX: number,
  toY: number,
): void {
  context.beginPath();
  context.moveTo(fromX, fromY);
  context.lineTo(toX, toY);
  context.stroke();
}

function strokeEllipse(
  context: CanvasRenderingContext2D,
  inset: number,
  width: number,
  height: number,
): void {
  // ellipse() throws on a negative radius, which a box narrower than two insets would give.
  const reachX = Math.max(0, width / 2 - inset);
  const reachY = Math.max(0, height / 2 - inset);
  context.beginPath();
  context.ellipse(width / 2, height / 2, reachX, reachY, 0, 0, 2 * Math.PI);
  context.stroke();
}

function strokeRoundRect(
  context: CanvasRenderingContext2D,
  inset: number,
  width: number,
  height: number,
  radius: number,
): void {
  const innerWidth = width - 2 * inset;
  const innerHeight = height - 2 * inset;
  // A box too small for its insets stays empty. Otherwise a radius of 100 in a box of 90 by 28 at
  // an inset of 0.75 becomes 13.25, half of the inner height.
  if (innerWidth < 0 || innerHeight < 0) return;
  context.beginPath();
  // A radius over half of the shorter side gives round ends.
  const fitting = Math.max(0, Math.min(radius, innerWidth / 2, innerHeight / 2));
  context.roundRect(inset, inset, innerWidth, innerHeight, fitting);
  context.stroke();
}
