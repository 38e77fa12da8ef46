/** x to the right, y up, z towards the viewer. */
export type Vector = readonly [number, number, number];

export const add = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const subtract = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const times = (a: Vector, factor: number): Vector => [
  a[0] * factor,
  a[1] * factor,
  a[2] * factor,
];
export const dot = (a: Vector, b: Vector): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
/**
 * Right-handed: x cross y gives z, so a face that runs counter-clockwise to the viewer has a
 * normal pointing at them.
 */
export const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const length = (a: Vector): number => Math.hypot(a[0], a[1], a[2]);
/**
 * A vector of no length stays zero instead of becoming NaN.
 */
export const unit = (a: Vector): Vector => times(a, 1 / (length(a) || 1));
export const between = (a: Vector, b: Vector, share: number): Vector =>
  add(a, times(subtract(b, a), share));

/** Normal of a polygon that may be slightly bent. */
export function normalOf(points: readonly Vector[]): Vector {
  // Adds up the cross products of neighbouring corners, so each corner counts and not just the
  // first three. Where the polygon lies makes no difference, because the loop is closed. One
  // without area yields a zero vector.
  let sum: Vector = [0, 0, 0];
  points.forEach((point, index) => {
    sum = add(sum, cross(point, points[(index + 1) % points.length]!));
  });
  return unit(sum);
}
