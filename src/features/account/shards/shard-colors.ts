import { addStops, mixColors, withOpacity } from '../../../ui/painters/colors';

export interface ShardColor {
  readonly outer: string;
  readonly inner: string;
  readonly glow: OffscreenCanvas;
}

const RING = ['#ef3d8b', '#f44fd1', '#b23bd8', '#30d5c8', '#d9daea'] as const;
/** Between two colours of the ring; the eye sees no finer steps on shards of this size. */
const STEPS = 10;
/** Wide enough for something without an edge. */
const GLOW_SIDE = 64;

const known: ShardColor[] = [];

/** The colour at a place on the ring, of which only the fraction counts. Made once for each step, never in a frame. */
export function findShardColor(hue: number): ShardColor {
  const step = Math.floor((hue - Math.floor(hue)) * RING.length * STEPS);
  return (known[step] ??= createColor(step));
}

function createColor(step: number): ShardColor {
  const index = Math.floor(step / STEPS);
  const outer = mixColors(RING[index]!, RING[(index + 1) % RING.length]!, (step % STEPS) / STEPS);
  return { outer, inner: mixColors(outer, '#ffffff', 0.65), glow: drawGlow(outer) };
}

function drawGlow(color: string): OffscreenCanvas {
  const canvas = new OffscreenCanvas(GLOW_SIDE, GLOW_SIDE);
  const context = canvas.getContext('2d')!;
  const half = GLOW_SIDE / 2;
  context.fillStyle = addStops(context.createRadialGradient(half, half, 0, half, half, half), [
    [0, withOpacity(color, 1)],
    [0.24, withOpacity(color, 0.72)],
    [0.58, withOpacity(color, 0.2)],
    [1, withOpacity(color, 0)],
  ]);
  context.fillRect(0, 0, GLOW_SIDE, GLOW_SIDE);
  return canvas;
}
