/*
 * Supplies the shared parts from which robot moods are put together: face features, floating
 * ornaments and arm positions. Face features are flat shapes or lines laid at one common depth
 * just in front of the robot's screen, while ornaments are solids with a thickness and depth of
 * their own. Each helper returns a list of faces, so callers can join the results by spreading
 * them.
 */
import { lime } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { arc, flat, line } from '../parts/lines.ts';
import { type RobotColors, screenDepth } from '../parts/robot.ts';
import { disc, type Point } from '../parts/shell.ts';
import { move } from '../solid/place.ts';
import { extrude, loft, type Paint, type Solid } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

/**
 * The small gap keeps face features from coinciding with the screen's surface. Callers add a
 * little more to lay one feature over another.
 */
export const z = screenDepth + 0.02;
export const sky = '#8FF0FF';
export const normal: RobotColors = {
  shell: '#E4ECF4',
  trim: '#8FA3C4',
  screen: '#16203A',
  lamp: { glow: lime },
};

export const eye = (paint: Paint, x: number, y = 0.1, w = 0.2, h = 0.3): Solid =>
  flat(paint, disc(x, y, w, h), z);
export const stroke = (paint: string, path: readonly Point[], width = 0.13): Solid =>
  line({ glow: paint }, path, width, z);
/**
 * The arc runs from 200 to 340 degrees, through the lowest point at 270, so the ends turn up.
 */
export const smile = (paint: string, wide = 0.36, y = -0.16): Solid =>
  stroke(paint, arc(0, y, wide, 200, 340));

const heartShape: Point[] = xy(`
  0 -0.5, 0.5 0, 0.54 0.3, 0.32 0.48, 0.1 0.42, 0 0.26, -0.1 0.42, -0.32 0.48, -0.54 0.3,
  -0.5 0
`);
/**
 * The outline is scaled before it is extruded, so size leaves the thickness alone. The bevel is a
 * fifth of the depth, and the heart moves forward by half of it: a depth of 0.1 gives a bevel of
 * 0.02 and a shift of 0.05.
 */
export const heart = (paint: Paint, size: number, x: number, y: number, depth = 0.14): Solid =>
  move(
    extrude(
      paint,
      heartShape.map(([a, b]): Point => [a * size, b * size]),
      depth,
      depth * 0.2,
    ),
    x,
    y,
    z + depth / 2,
  );
export const drop = (paint: Paint, x: number, y: number, size: number): Solid =>
  move(
    extrude(
      paint,
      xy('0 -0.5, 0.34 -0.34, 0.42 0, 0 0.75, -0.42 0, -0.34 -0.34').map(([a, b]): Point => [
        a! * size,
        b! * size,
      ]),
      0.2,
      0.05,
    ),
    x,
    y,
    1.05,
  );
export const letterZ = (x: number, y: number, size: number): Solid =>
  move(
    extrude(
      '#F4F5F7',
      xy(`
        -0.5 -0.5, 0.5 -0.5, 0.5 -0.22, -0.06 -0.22, 0.5 0.28, 0.5 0.5, -0.5 0.5, -0.5 0.24,
        0.06 0.24, -0.5 -0.26
      `).map(([a, b]): Point => [a! * size, b! * size]),
      0.2,
      0.04,
    ),
    x,
    y,
    0.3,
  );
/**
 * Rings at half width close both ends of a full-width middle, which rounds the shape with four
 * rings. It is twice as tall as size and sits behind the origin.
 */
export const puff = (x: number, y: number, size: number): Solid =>
  move(
    loft(
      '#F4F5F7',
      [
        { y: -size, w: size * 0.5, d: size * 0.5 },
        { y: -size * 0.4, w: size, d: size },
        { y: size * 0.4, w: size, d: size },
        { y: size, w: size * 0.5, d: size * 0.5 },
      ],
      { sides: 8 },
    ),
    x,
    y,
    -0.2,
  );

/**
 * In each of these pairs the negative x comes first, then its mirror image.
 */
export const down: readonly [Vector, Vector] = [
  [-1.15, -1.9, 0.3],
  [1.15, -1.9, 0.3],
];
export const up: readonly [Vector, Vector] = [
  [-1.85, 0.75, 0.5],
  [1.85, 0.75, 0.5],
];
export const cheeks: readonly [Vector, Vector] = [
  [-1.2, -0.55, 1.2],
  [1.2, -0.55, 1.2],
];
