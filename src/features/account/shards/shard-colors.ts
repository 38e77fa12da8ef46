import { addStops, mixColors, withOpacity } from '../../../ui/painters/colors';

export interface ShardColor {
  readonly outer: string;
  readonly inner: string;
  /** Where its glow begins in the picture of all glows. */
  readonly glowX: number;
}

const RING = ['#ef3d8b', '#f44fd1', '#b23bd8', '#30d5c8', '#d9daea'] as const;
/** Between two colours of the ring; the eye sees no finer steps on shards of this size. */
const STEPS = 10;
/** Wide enough for something without an edge. */
export const GLOW_SIDE = 64;

const colors: readonly ShardColor[] = Array.from({ length: RING.length * STEPS }, (_, step) => {
  const index = Math.floor(step / STEPS);
  const outer = mixColors(RING[index]!, RING[(index + 1) % RING.length]!, (step % STEPS) / STEPS);
  return { outer, inner: mixColors(outer, '#ffffff', 0.65), glowX: step * GLOW_SIDE };
});

/** The colour at a place on the ring, of which only the fraction counts. */
export function findShardColor(hue: number): ShardColor {
  return colors[Math.floor((hue - Math.floor(hue)) * colors.length)]!;
}

let glows: OffscreenCanvas | undefined;

/** The glows of all colours side by side: one canvas costs the browser far less than fifty. */
export function drawGlows(): OffscreenCanvas {
  if (glows !== undefined) return glows;
  glows = new OffscreenCanvas(colors.length * GLOW_SIDE, GLOW_SIDE);
  const context = glows.getContext('2d')!;
  const half = GLOW_SIDE / 2;
  for (const { outer, glowX } of colors) {
    const centre = glowX + half;
    context.fillStyle = addStops(
      context.createRadialGradient(centre, half, 0, centre, half, half),
      [
        [0, withOpacity(outer, 1)],
        [0.24, withOpacity(outer, 0.72)],
        [0.58, withOpacity(outer, 0.2)],
        [1, withOpacity(outer, 0)],
      ],
    );
    context.fillRect(glowX, 0, GLOW_SIDE, GLOW_SIDE);
  }
  return glows;
}
