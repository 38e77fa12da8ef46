import type { Face, Solid } from './solid.ts';
import { type Vector, add, cross, length, subtract, times, unit } from './vector.ts';

export function move(solid: Solid, x: number, y: number, z = 0): Solid {
  return change(solid, (point) => add(point, [x, y, z]));
}

export function grow(solid: Solid, x: number, y = x, z = x): Solid {
  return change(solid, (point) => [point[0] * x, point[1] * y, point[2] * z], x * y * z < 0);
}

export const mirror = (solid: Solid): Solid => grow(solid, -1, 1, 1);
export const both = (solid: Solid): Solid => [...solid, ...mirror(solid)];

/** Turns by degrees: first around z (tilt), then x (nod, positive looks down), then y (to the right of the picture). */
export function turn(solid: Solid, x: number, y = 0, z = 0): Solid {
  return change(solid, (point) => turnPoint(point, x, y, z));
}

export function turnPoint(point: Vector, x: number, y = 0, z = 0): Vector {
  let [a, b, c] = point;
  [a, b] = spin(a, b, z);
  [b, c] = spin(b, c, x);
  [c, a] = spin(c, a, y);
  return [a, b, c];
}

function spin(a: number, b: number, degrees: number): [number, number] {
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return [a * cos - b * sin, a * sin + b * cos];
}

/** Lays a body that stands on the origin along the way from `from` to `to`; `front` is where its z side looks. */
export function along(solid: Solid, from: Vector, to: Vector, front: Vector = [0, 0, 1]): Solid {
  const up = unit(subtract(to, from));
  let right = cross(up, front);
  if (length(right) < 0.01) right = cross(up, [0, 1, 0.01]);
  right = unit(right);
  const depth = cross(right, up);
  return change(solid, ([x, y, z]) =>
    add(from, add(times(right, x), add(times(up, y), times(depth, z)))),
  );
}

/** Any bending of the space; `flips` when it turns bodies inside out. */
function change(solid: Solid, bend: (point: Vector) => Vector, flips = false): Solid {
  return solid.map(({ points, paint }): Face => {
    const bent = points.map(bend);
    return { points: flips ? bent.reverse() : bent, paint };
  });
}
