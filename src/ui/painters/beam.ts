import type { BorderShineShape } from './border-shine-shape';
import { mixColors, withOpacity } from './colors';
import { fillSoftDot } from './soft-dot';

export interface Beam {
  readonly tailColor: string;
  readonly headColor: string;
  readonly coreOpacity: number;
  readonly glowOpacity: number;
  /** Where the head is on the outline, and how far the tail trails behind it. */
  readonly head: number;
  readonly tailLength: number;
  readonly widthScale: number;
}

const GLOW_PIECES = 9;
const CORE_PIECES = 16;
const GLOW_SIGMA = 7;
/** How far the glow reaches over the outline. */
const GLOW_REACH = 30;
/** The glow is drawn at a quarter of the size: after a blur of 7 nobody can tell, and each frame costs a fraction. */
const GLOW_SCALE = 0.25;

/** A comet of light whose head sits on the outline of a card, with its tail behind it. */
export function beamAlongOutline(
  context: CanvasRenderingContext2D,
  shape: BorderShineShape,
  beam: Beam,
): void {
  const { tailColor, headColor, coreOpacity, head, widthScale } = beam;
  if (beam.glowOpacity > 0) drawGlow(context, shape, beam);

  for (let index = 0; index < CORE_PIECES; index += 1) {
    const behind = (index + 0.5) / CORE_PIECES;
    const rest = 1 - behind;
    const color = mixColors(headColor, tailColor, Math.min(1, 2.2 * behind));
    context.lineWidth = widthScale * (0.3 + 0.7 * rest);
    context.strokeStyle = withOpacity(color, coreOpacity * rest ** 1.5);
    strokePiece(context, shape, beam, index, CORE_PIECES);
  }

  const { x, y } = shape.pointAt(head);
  fillSoftDot(context, {
    x,
    y,
    radius: 3.4 * widthScale,
    sigma: 5,
    color: tailColor,
    opacity: 0.35 * coreOpacity,
  });
  context.fillStyle = withOpacity(headColor, coreOpacity);
  context.beginPath();
  context.arc(x, y, 1.05 * widthScale, 0, 2 * Math.PI);
  context.fill();
}

const pieces = new OffscreenCanvas(1, 1);
const blurred = new OffscreenCanvas(1, 1);

function drawGlow(context: CanvasRenderingContext2D, shape: BorderShineShape, beam: Beam): void {
  const width = Math.ceil((shape.width + 2 * GLOW_REACH) * GLOW_SCALE);
  const height = Math.ceil((shape.height + 2 * GLOW_REACH) * GLOW_SCALE);
  const layer = clear(pieces, width, height);
  layer.scale(GLOW_SCALE, GLOW_SCALE);
  layer.translate(GLOW_REACH - shape.x, GLOW_REACH - shape.y);
  for (let index = 0; index < GLOW_PIECES; index += 1) {
    const behind = (index + 0.5) / GLOW_PIECES;
    layer.lineWidth = beam.widthScale * (5.4 - 2.6 * behind);
    layer.strokeStyle = withOpacity(beam.tailColor, beam.glowOpacity * (1 - behind) ** 1.5);
    strokePiece(layer, shape, beam, index, GLOW_PIECES);
  }
  const soft = clear(blurred, width, height);
  soft.filter = `blur(${GLOW_SIGMA * GLOW_SCALE}px)`;
  soft.drawImage(pieces, 0, 0);

  context.globalCompositeOperation = 'lighter';
  context.drawImage(
    blurred,
    shape.x - GLOW_REACH,
    shape.y - GLOW_REACH,
    width / GLOW_SCALE,
    height / GLOW_SCALE,
  );
  context.globalCompositeOperation = 'source-over';
}

function clear(
  canvas: OffscreenCanvas,
  width: number,
  height: number,
): OffscreenCanvasRenderingContext2D {
  // Setting the size empties a canvas and resets its state, even when the size is the same.
  canvas.width = width;
  canvas.height = height;
  return canvas.getContext('2d')!;
}

function strokePiece(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  shape: BorderShineShape,
  { head, tailLength }: Beam,
  index: number,
  count: number,
): void {
  context.beginPath();
  shape.traceSegment(
    context,
    head - ((index + 1) * tailLength) / count,
    head - (index * tailLength) / count,
  );
  context.stroke();
}
