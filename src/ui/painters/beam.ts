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

const CORE_PIECES = 16;
/** Together these are as soft as a line with a blur of 7, and close enough to melt into one. */
const DOT_RADIUS = 7;
const DOT_SIGMA = 6.5;
const DOT_STEP = 14;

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
    context.lineWidth = widthScale * (0.3 + 0.7 * rest);
    context.strokeStyle = mixColors(headColor, tailColor, Math.min(1, 2.2 * behind));
    context.globalAlpha = Math.min(1, coreOpacity * rest ** 1.5);
    strokePiece(context, shape, beam, index);
  }

  context.globalAlpha = 1;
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

/**
 * A broad blurred line, as a row of blurred dots whose light adds up. Each holds as much light as its piece of the line
 * would, so the picture is that of a real blur, at a tenth of its price.
 */
function drawGlow(
  context: CanvasRenderingContext2D,
  shape: BorderShineShape,
  { tailColor, glowOpacity, head, tailLength, widthScale }: Beam,
): void {
  const count = Math.ceil(tailLength / DOT_STEP);
  const step = tailLength / count;
  context.globalCompositeOperation = 'lighter';
  for (let index = 0; index < count; index += 1) {
    const behind = (index + 0.5) / count;
    const width = widthScale * (5.4 - 2.6 * behind);
    const opacity = Math.min(1, glowOpacity * (1 - behind) ** 1.5);
    fillSoftDot(context, {
      ...shape.pointAt(head - behind * tailLength),
      radius: DOT_RADIUS,
      sigma: DOT_SIGMA,
      color: tailColor,
      opacity: (opacity * width * step) / (Math.PI * DOT_RADIUS ** 2),
    });
  }
  context.globalCompositeOperation = 'source-over';
}

function strokePiece(
  context: CanvasRenderingContext2D,
  shape: BorderShineShape,
  { head, tailLength }: Beam,
  index: number,
): void {
  const length = tailLength / CORE_PIECES;
  context.beginPath();
  shape.traceSegment(context, head - (index + 1) * length, head - index * length);
  context.stroke();
}
