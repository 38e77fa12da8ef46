import { withOpacity } from './colors';

export interface SoftDot {
  readonly x: number;
  readonly y: number;
  readonly radius: number;
  readonly sigma: number;
  readonly color: string;
  readonly opacity: number;
}

/** Radius of the kept dots in pixels: enough for something without an edge. */
const KEPT_RADIUS = 16;
/** A few colours, each with the few softnesses that a pulse goes through. */
const MOST_KEPT = 64;

const keptDots = new Map<string, ImageBitmap>();

/** Fills a blurred circle. Circles of the same colour and softness share one picture, scaled to size. */
export function fillSoftDot(
  context: CanvasRenderingContext2D,
  { x, y, radius, sigma, color, opacity }: SoftDot,
): void {
  const softness = Math.round((sigma / radius) * 50) / 50;
  const key = `${color} ${softness}`;
  let dot = keptDots.get(key);
  if (dot === undefined) {
    if (keptDots.size >= MOST_KEPT) keptDots.clear();
    dot = drawDot(color, softness);
    keptDots.set(key, dot);
  }
  const reach = (radius * dot.width) / (2 * KEPT_RADIUS);
  context.globalAlpha = Math.min(1, Math.max(0, opacity));
  context.drawImage(dot, x - reach, y - reach, 2 * reach, 2 * reach);
  context.globalAlpha = 1;
}

function drawDot(color: string, softness: number): ImageBitmap {
  // Further out less than one step of opacity is left.
  const half = Math.ceil(KEPT_RADIUS * (1 + 2.5 * softness));
  const canvas = new OffscreenCanvas(2 * half, 2 * half);
  const context = canvas.getContext('2d')!;
  context.filter = `blur(${softness * KEPT_RADIUS}px)`;
  context.fillStyle = withOpacity(color, 1);
  context.arc(half, half, KEPT_RADIUS, 0, 2 * Math.PI);
  context.fill();
  // A canvas would be copied anew each time it is drawn.
  return canvas.transferToImageBitmap();
}
