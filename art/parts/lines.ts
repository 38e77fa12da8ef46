import type { Paint, Solid } from '../solid/solid.ts';
import type { Point } from './shell.ts';

/** Thick lines as flat faces at a depth: eyes, mouths, signs on screens. */
export function line(paint: Paint, path: readonly Point[], width: number, z = 0): Solid {
  return path.slice(1).flatMap((to, index) => {
    const from = path[index]!;
    const long = Math.hypot(to[0] - from[0], to[1] - from[1]) || 1;
    const [dx, dy] = [
      ((to[0] - from[0]) / long) * width * 0.5,
      ((to[1] - from[1]) / long) * width * 0.5,
    ];
    const outline: Point[] = [
      [from[0] - dx + dy, from[1] - dy - dx],
      [to[0] + dx + dy, to[1] + dy - dx],
      [to[0] + dx - dy, to[1] + dy + dx],
      [from[0] - dx - dy, from[1] - dy + dx],
    ];
    return flat(paint, outline, z + index * 0.0005);
  });
}

/** One face that looks to the viewer; corners run counter-clockwise. */
export const flat = (paint: Paint, outline: readonly Point[], z = 0): Solid => [
  { paint, points: outline.map(([x, y]) => [x, y, z] as const) },
];

/** Degrees count from the right, counter-clockwise. */
export const arc = (
  x: number,
  y: number,
  radius: number,
  from: number,
  to: number,
  steps = 9,
  high = radius,
): Point[] =>
  Array.from({ length: steps + 1 }, (_, step) => {
    const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
    return [x + Math.cos(angle) * radius, y + Math.sin(angle) * high];
  });
