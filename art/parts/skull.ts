import { along, turn, move } from '../solid/place.ts';
import { extrude, loft, type Paint, type Solid } from '../solid/solid.ts';
import { type Vector, length, subtract } from '../solid/vector.ts';
import type { Shell } from './shell.ts';

/** The common head: about 2 wide and 2.4 high around the origin, looking towards the viewer. */
export const skull: Shell = {
  rings: [
    { y: -1.15, w: 0.5, d: 0.55, z: 0.12 },
    { y: -0.8, w: 0.74, d: 0.88, z: 0.08 },
    { y: -0.3, w: 0.9, d: 1.06, z: 0.02 },
    { y: 0.25, w: 0.98, d: 1.14 },
    { y: 0.7, w: 0.9, d: 1.04, z: -0.02 },
    { y: 1.02, w: 0.62, d: 0.74, z: -0.05 },
    { y: 1.16, w: 0.28, d: 0.36, z: -0.08 },
  ],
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
  return move(turn(extrude(paint, outline, thick, thick * 0.25), 0, -90), 0, 0);
}
