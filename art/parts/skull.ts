import { along, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { extrude, loft, type Paint, type Solid } from '../solid/solid.ts';
import { type Vector, length, subtract } from '../solid/vector.ts';
import type { Shell } from './shell.ts';

/** The common head: about 2 wide and 2.4 high around the origin, looking towards the viewer. */
export const skull: Shell = {
  rings: rings(`
    -1.15 0.5 0.55 0.12, -0.8 0.74 0.88 0.08, -0.3 0.9 1.06 0.02, 0.25 0.98 1.14,
    0.7 0.9 1.04 -0.02, 1.02 0.62 0.74 -0.05, 1.16 0.28 0.36 -0.08
  `),
  options: { sides: 16, power: 2.5 },
};

/** A round plate on the right side of the head. */
export function ear(
  paint: Paint,
  radius: number,
  thick: number,
  at: Vector = [0.9, 0.05, -0.05],
): Solid {
  const rings = [
    { y: 0, w: radius, d: radius },
    { y: thick * 0.7, w: radius, d: radius },
    { y: thick, w: radius * 0.75, d: radius * 0.75 },
  ];
  return along(loft(paint, rings, { sides: 10 }), at, [at[0] + 1, at[1], at[2]]);
}

/** A horn or antenna along some points, thinner towards its end. */
export function spike(paint: Paint, path: readonly Vector[], radius: number, sides = 7): Solid {
  const steps = path.length - 1;
  return path.slice(1).flatMap((to, index) => {
    const from = path[index]!;
    const [start, end] = [index, index + 1].map((step) =>
      Math.max(0.015, radius * (1 - step / steps)),
    );
    const rings = [
      { y: 0, w: start!, d: start! },
      { y: length(subtract(to, from)), w: end!, d: end! },
    ];
    return along(loft(paint, rings, { sides }), from, to);
  });
}

/** An upright fin over the middle of the head; the outline runs from front (+) to back (-). */
export function fin(
  paint: Paint,
  outline: readonly (readonly [number, number])[],
  thick: number,
): Solid {
  return turn(extrude(paint, outline, thick, thick * 0.25), 0, -90);
}
