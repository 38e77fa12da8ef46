/*
 * Builds three helmets from an outfit's colours, one on a round globe and two on the shared skull.
 * Each lays a dark shape on its shell and smaller glowing eyes within it, then adds solid parts
 * around them. The body and the marks of one helmet must be given the same shell, or the eyes
 * would not fit the surface.
 */
import { xy, xyz } from '../../drawing/points.ts';
import { both, move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { hull, loft, tube } from '../../solid/solid.ts';
import { disc, mark, pair, type Shell, shellBody } from '../shell.ts';
import { ear, fin, skull } from '../skull.ts';
import { type Helmet, circle } from './helmet.ts';

/** A diver under glass with a ring that floats above. */
const globe: Shell = {
  rings: [-1.15, -0.95, -0.55, 0, 0.55, 0.95, 1.15].map((y) => {
    // Radius of a sphere cut at height y: about 1.16 at the middle and 0.67 at 0.95. At 1.15 only
    // 0.0275 is left under the root, so the floor of 0.08 takes over and keeps the end ring at
    // about 0.28, a blunt pole.
    const w = Math.sqrt(Math.max(0.08, 1.35 - y * y));
    return { y, w, d: w };
  }),
  options: { sides: 18, power: 2 },
};
/**
 * The ring is lifted to 1.62 before it is tilted by 12 degrees, so the tilt swings it around the
 * helmet's middle and shifts it by about 0.34. Tilting first would leave it straight above the
 * globe.
 */
export const halo: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, globe),
  ...mark(dark, globe, [disc(0, 0.02, 0.86, 0.74, 18)], 0.03),
  ...mark({ glow }, globe, pair(disc(0.34, 0.06, 0.13, 0.25, 12)), 0.07),
  ...loft(second, rings('-1.25 0.86, -0.95 0.96, -0.85 0.86'), { sides: 14 }),
  ...both(ear(second, 0.36, 0.24, [1.04, 0, 0])),
  ...turn(move(tube({ glow }, circle(0.78, 0), 0.075, { closed: true, sides: 6 }), 0, 1.62), -12),
];

/** A racer: a visor like a bow wave, and fins that sweep back. */
export const keel: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, pair(xy('0 -0.5, 0.9 0.1, 0.96 0.56, 0 0.12'))),
  ...mark({ glow }, skull, pair(xy('0 -0.3, 0.84 0.24, 0.86 0.42, 0 -0.06')), 0.07),
  ...hull(
    second,
    xyz(`
    -0.46 -0.62 1, 0.46 -0.62 1, 0 -0.56 1.3, 0 -1.15 1.15, -0.55 -1.05 0.7, 0.55 -1.05 0.7
  `),
  ),
  ...both(
    hull(
      second,
      xyz(`
      0.8 0.15 0.5, 0.92 -0.45 0.3, 1.08 -0.1 0.1, 1.5 0.95 -1.2, 1.3 0.2 -0.9, 0.85 0.1 -0.5
    `),
    ),
  ),
  ...fin(second, xy('0.95 0.62, 0.5 1.32, -1.7 1.85, -1.1 1.1, -0.9 0.4'), 0.2),
];

/** A tinker of small machines: tall ears that listen, two round lamps for eyes. */
export const lynx: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [xy('-0.8 -0.34, 0.8 -0.34, 0.9 0.1, 0.78 0.46, -0.78 0.46, -0.9 0.1')]),
  ...mark({ glow }, skull, pair(disc(0.42, 0.08, 0.2, 0.24)), 0.07),
  ...hull(
    second,
    xyz(`
    -0.36 -0.42 1.05, 0.36 -0.42 1.05, 0 -0.36 1.24, 0 -0.95 1.15, -0.5 -0.85 0.8,
    0.5 -0.85 0.8
  `),
  ),
  ...both(
    hull(main, xyz('0.22 0.85 0.4, 0.95 0.5 0.3, 0.9 0.5 -0.35, 0.3 0.9 -0.3, 1.05 1.95 -0.05')),
  ),
  ...both(hull(second, xyz('0.4 0.9 0.45, 0.85 0.66 0.4, 0.96 1.7 0.06, 0.6 0.8 0.1'))),
  ...both(ear(second, 0.3, 0.18, [0.92, -0.05, 0])),
];
