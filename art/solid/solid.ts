/*
 * Makes solids as plain lists of painted polygons: by joining rings, wrapping points, thickening
 * an outline or leading a circle along a path. What they share is the winding: each builder orders
 * its points so that the normal leads outwards, and reverses the lid that would otherwise look in.
 * Drawing relies on this, because it drops faces whose normal turns away from the viewer. Nothing
 * is changed in place, so faces may share points.
 */
import { type Vector, add, cross, dot, length, subtract, times, unit } from './vector.ts';

/** A plain colour is lit by the scene; a glow shines by itself. */
export type Paint = string | { readonly glow: string };

export interface Face {
  readonly points: readonly Vector[];
  readonly paint: Paint;
}

/** Faces seen from outside run counter-clockwise. */
export type Solid = readonly Face[];

/**
 * A level slice of a body: `y` is its height, `x` and `z` move its middle and are 0 when left out.
 */
export interface Ring {
  readonly y: number;
  /** Half the width and half the depth. */
  readonly w: number;
  readonly d: number;
  readonly x?: number;
  readonly z?: number;
}

export interface LoftOptions {
  readonly sides?: number;
  /** 2 is an ellipse, more is boxier. */
  readonly power?: number;
}

/** A body through rings from bottom to top: helmets, torsos, limbs, drones. */
export function loft(
  paint: Paint,
  rings: readonly Ring[],
  { sides = 12, power = 2 }: LoftOptions = {},
): Solid {
  // Each ring gets the same number of points, so point n of one belongs to point n of the next and
  // the walls can join them by index.
  const loops = rings.map((ring) => ringPoints(ring, sides, power));
  const walls = loops.slice(1).flatMap((upper, row) => {
    const lower = loops[row]!;
    return upper.map((point, index): Face => {
      const next = (index + 1) % sides;
      return { points: [lower[index]!, lower[next]!, upper[next]!, point], paint };
    });
  });
  // The loops run counter-clockwise seen from above, which suits the top lid; the bottom one is
  // reversed to look down. A ring of no width makes a lid without area, which drawSolid drops
  // since its normal is zero.
  return [...walls, { points: loops.at(-1)!, paint }, { points: loops[0]!.toReversed(), paint }];
}

function ringPoints({ y, w, d, x = 0, z = 0 }: Ring, sides: number, power: number): Vector[] {
  return Array.from({ length: sides }, (_, index) => {
    // The half step turns a flat wall to the viewer instead of an edge: with 12 sides the points
    // beside the front, at 270 degrees, lie at 255 and 285.
    const angle = ((index + 0.5) / sides) * Math.PI * 2;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    // Stretches the circle towards its corners. At 45 degrees a power of 2 gives 1, and a power of
    // 4 gives 1.19, which moves the point from 0.71 to 0.84 on both axes.
    const reach = (Math.abs(cos) ** power + Math.abs(sin) ** power) ** (-1 / power);
    return [x + w * cos * reach, y, z - d * sin * reach];
  });
}

/** A box around the origin whose edges are cut, so that they catch the light. */
export function box(paint: Paint, w: number, h: number, d: number, cut = Math.min(w, h, d) * 0.12) {
  // Each corner becomes three points, one on each side that meets there. A cube of 2 has a cut of
  // 0.24, so the corner at 1, 1, 1 turns into 1, 0.76, 0.76 and its two siblings. The hull of
  // these 24 points then supplies the slanted edges and corners.
  const [x, y, z] = [w / 2, h / 2, d / 2];
  const signs = [-1, 1];
  return hull(
    paint,
    signs.flatMap((a) =>
      signs.flatMap((b) =>
        signs.flatMap((c): Vector[] => [
          [a * x, b * (y - cut), c * (z - cut)],
          [a * (x - cut), b * y, c * (z - cut)],
          [a * (x - cut), b * (y - cut), c * z],
        ]),
      ),
    ),
  );
}

/** The smallest body without dents around some points. */
export function hull(paint: Paint, points: readonly Vector[]): Solid {
  // Tries every three points as a face. A side with four corners is found by four such triples,
  // and the key keeps it from being stored more than once. The work grows with the fourth power of
  // the number of points: 24 of them already make 2024 triples, each checked against all points,
  // so this suits small bodies.
  const faces = new Map<string, Face>();
  // The tolerance follows the size of the body; the 1 stands in when all points lie on the origin.
  const size = Math.max(...points.map(length)) || 1;
  for (let a = 0; a < points.length; a++)
    for (let b = a + 1; b < points.length; b++)
      for (let c = b + 1; c < points.length; c++) {
        const face = hullFace(points, [points[a]!, points[b]!, points[c]!], size * 1e-6);
        if (face) faces.set(face.key, { points: face.points, paint });
      }
  return [...faces.values()];
}

function hullFace(points: readonly Vector[], corner: readonly Vector[], slack: number) {
  const start = corner[0]!;
  let normal = cross(subtract(corner[1]!, start), subtract(corner[2]!, start));
  // Three points in a line span no plane. The cross product grows with the square of lengths,
  // hence the squared tolerance.
  if (length(normal) < slack * slack) return undefined;
  normal = unit(normal);
  const heights = points.map((point) => dot(subtract(point, start), normal));
  const isAbove = heights.some((height) => height > slack);
  // Points on both sides mean that this plane runs through the body and isn't part of its skin.
  if (isAbove && heights.some((height) => height < -slack)) return undefined;
  // The other points must lie below the face, so that the normal leads out.
  if (isAbove) normal = times(normal, -1);
  // All points in the plane belong to the face, not just the three that found it. They are
  // gathered in index order, so each triple of the same face yields the same key.
  const members = points.flatMap((_, index) => (Math.abs(heights[index]!) <= slack ? [index] : []));
  const middle = times(
    members.reduce<Vector>((sum, index) => add(sum, points[index]!), [0, 0, 0]),
    1 / members.length,
  );
  // `side` and `up` are axes within the plane, and sorting by the angle between them walks the
  // corners counter-clockwise as seen from outside.
  const side = unit(subtract(points[members[0]!]!, middle));
  const up = cross(normal, side);
  const angle = (index: number): number => {
    const arm = subtract(points[index]!, middle);
    return Math.atan2(dot(arm, up), dot(arm, side));
  };
  return {
    key: members.join(),
    points: members.toSorted((a, b) => angle(a) - angle(b)).map((index) => points[index]!),
  };
}

/** A flat outline (counter-clockwise, may have dents) with a thickness and cut edges. */
export function extrude(
  paint: Paint,
  outline: readonly (readonly [number, number])[],
  depth: number,
  cut = 0,
  edge: Paint = paint,
): Solid {
  // Depth is centred on z 0, and only the front edge is cut. A depth of 0.1 with a cut of 0.02
  // puts the back at -0.05, the rim at 0.03 and the smaller front at 0.05.
  const z = depth / 2;
  const rim = outline.map(([x, y]): Vector => [x, y, z - cut]);
  const front = cut ? inset(outline, cut).map(([x, y]): Vector => [x, y, z]) : rim;
  const back = outline.map(([x, y]): Vector => [x, y, -z]);
  // The first band is the side wall, the second the slanted edge. Without a cut, front and rim are
  // the same loop and a second band would have no area.
  const bands = cut ? [[back, rim] as const, [rim, front] as const] : [[back, rim] as const];
  return [
    ...triangles(front).map((points): Face => ({ points, paint })),
    ...triangles(back).map((points): Face => ({ points: points.toReversed(), paint })),
    ...bands.flatMap(([lower, upper]) =>
      lower.map((point, index): Face => {
        const next = (index + 1) % lower.length;
        return { points: [point, lower[next]!, upper[next]!, upper[index]!], paint: edge };
      }),
    ),
  ];
}

/**
 * Moves each corner inwards along the normals of its two edges; inwards is to the left, so the
 * outline must run counter-clockwise.
 */
function inset(
  outline: readonly (readonly [number, number])[],
  amount: number,
): [number, number][] {
  return outline.map(([x, y], index) => {
    const before = outline.at(index - 1)!;
    const after = outline[(index + 1) % outline.length]!;
    const a = unit([x - before[0], y - before[1], 0]);
    const b = unit([after[0] - x, after[1] - y, 0]);
    // Keeps the new edges `amount` away from the old ones: on a straight run the normals add up to
    // 2 and are halved, at a right angle they are used whole. The floor of 0.35 stops sharp points
    // from shooting far across the shape.
    const reach = amount / Math.max(0.35, 1 + dot(a, b));
    return [x - (a[1] + b[1]) * reach, y + (a[0] + b[0]) * reach];
  });
}

/** Cuts off one ear after the other until only triangles are left. */
function triangles(loop: readonly Vector[]): Vector[][] {
  const rest = [...loop];
  const found: Vector[][] = [];
  while (rest.length > 3) {
    const ear = rest.findIndex((_, index) => isEar(rest, index));
    // When no ear is found, the first corner is cut off anyway, so the loop shrinks each time and
    // ends. A loop of n points gives n - 2 triangles.
    const index = Math.max(0, ear);
    found.push([rest.at(index - 1)!, rest[index]!, rest[(index + 1) % rest.length]!]);
    rest.splice(index, 1);
  }
  return [...found, rest];
}

function isEar(loop: readonly Vector[], index: number): boolean {
  const corner = [loop.at(index - 1)!, loop[index]!, loop[(index + 1) % loop.length]!] as const;
  // Zero or less means a dent or a straight run, and neither can be cut off.
  if (area(...corner) <= 0) return false;
  // No other point may lie in the triangle or on its border. The corners are recognised as the
  // same objects, not by their numbers.
  return loop.every(
    (point) =>
      corner.includes(point) ||
      area(corner[0], corner[1], point) < 0 ||
      area(corner[1], corner[2], point) < 0 ||
      area(corner[2], corner[0], point) < 0,
  );
}

/**
 * Twice the area, positive when the points run counter-clockwise; z is ignored, which works
 * because each loop is flat in depth.
 */
const area = (a: Vector, b: Vector, c: Vector): number =>
  (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);

/** A pipe along a path: coils, cables, chains. */
export function tube(
  paint: Paint,
  path: readonly Vector[],
  radius: number,
  { sides = 8, closed = false } = {},
): Solid {
  const last = path.length - 1;
  let side: Vector | undefined;
  const loops = path.map((point, index) => {
    // The direction at a point runs from the neighbour before to the one after, which halves the
    // bend. At the ends of an open pipe the point stands in for its missing neighbour.
    const before = path[index > 0 ? index - 1 : closed ? last : 0]!;
    const after = path[index < last ? index + 1 : closed ? 0 : last]!;
    const way = unit(subtract(after, before));
    // Each circle keeps to the one before it, or the pipe would be wrung like a cloth.
    side = side ? unit(subtract(side, times(way, dot(side, way)))) : acrossOf(way);
    // Seen against the direction of the path these circles run counter-clockwise, so at the end
    // the first lid can stay as it is and the last is reversed.
    return circleAround(point, side, cross(side, way), radius, sides);
  });
  const walls = loops.slice(closed ? 0 : 1).flatMap((to, index) => {
    // In a closed pipe index 0 reaches back to the last circle and shuts the ring. In an open one
    // the slice has dropped the first circle, so the same index already means the one before.
    const from = closed ? loops.at(index - 1)! : loops[index]!;
    return from.map((point, side): Face => {
      const next = (side + 1) % sides;
      return { points: [point, to[side]!, to[next]!, from[next]!], paint };
    });
  });
  if (closed) return walls;
  return [...walls, { points: loops[0]!, paint }, { points: loops[last]!.toReversed(), paint }];
}

/**
 * Any direction across the path will do to start with. For a path that runs nearly upright the
 * helper axis changes to z, since the cross product with a parallel axis would be zero and the
 * pipe would have no width.
 */
const acrossOf = (way: Vector): Vector =>
  unit(cross(way, Math.abs(way[1]) > 0.9 ? [0, 0, 1] : [0, 1, 0]));

function circleAround(middle: Vector, side: Vector, up: Vector, radius: number, sides: number) {
  return Array.from({ length: sides }, (_, step): Vector => {
    const angle = (step / sides) * Math.PI * 2;
    const arm = add(times(side, Math.cos(angle)), times(up, Math.sin(angle)));
    return add(middle, times(arm, radius));
  });
}
