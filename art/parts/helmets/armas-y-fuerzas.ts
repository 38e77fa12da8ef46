/*
 * Builds three helmets, each a function from an outfit's colours to one flat list of faces. All
 * start from shellBody on the shared skull, and mark must get that same skull so that the painted
 * shapes follow its surface. Glowing eyes are drawn inside a larger dark shape, which leaves a
 * dark border around them; move or resize the two together. Parts wrapped in both are written for
 * one side only, with positive x, while the other hulls spell out their left and right corners.
 */
import { xy, xyz } from '../../drawing/points.ts';
import { both } from '../../solid/place.ts';
import { hull, type Solid } from '../../solid/solid.ts';
import { disc, mark, pair, shellBody } from '../shell.ts';
import { ear, fin, skull, spike } from '../skull.ts';
import type { Helmet } from './helmet.ts';

/**
 * Chin guard of the trooper. Its corners come in mirrored pairs, apart from the single one at x 0,
 * which reaches furthest forward at z 1.2 and forms a ridge. Change both corners of a pair or the
 * jaw turns lopsided. Its top, at -0.42, stays just below the dark visor, whose lower edge is at
 * -0.34.
 */
const jaw = (paint: string): Solid =>
  hull(
    paint,
    xyz(`
    -0.5 -0.45 1, 0.5 -0.45 1, -0.72 -0.5 0.6, 0.72 -0.5 0.6, -0.3 -1.2 0.95, 0.3 -1.2 0.95,
    -0.5 -1.15 0.3, 0.5 -1.15 0.3, 0 -0.42 1.2, -0.22 -1 1.12, 0.22 -1 1.12
  `),
  );

/** A soldier: one wide visor under a brow, a low comb. */
export const trooper: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...jaw(second),
  ...mark(dark, skull, [xy('-0.86 -0.34, 0.86 -0.34, 0.9 0.36, -0.9 0.36')]),
  ...mark(
    { glow },
    skull,
    [xy('-0.3 -0.14, 0.3 -0.14, 0.8 0.06, 0.8 0.26, -0.8 0.26, -0.8 0.06')],
    0.06,
  ),
  ...hull(
    main,
    xyz(`
    -0.94 0.36 0.5, 0.94 0.36 0.5, -0.5 0.4 1.14, 0.5 0.4 1.14, 0 0.34 1.28, 0 0.74 1.05,
    -0.5 0.72 0.9, 0.5 0.72 0.9, -0.9 0.6 0.4, 0.9 0.6 0.4
  `),
  ),
  ...both(ear(dark, 0.34, 0.2)),
  ...both(ear(second, 0.2, 0.28)),
  ...fin(second, xy('0.8 0.85, 0.6 1.24, -0.5 1.4, -1.1 0.9, -0.9 0.6'), 0.2),
];

/** A heavy with bent horns over a T-shaped slit. */
export const bull: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [
    xy('-0.78 -0.06, 0.78 -0.06, 0.84 0.4, -0.84 0.4'),
    xy('-0.2 -1, 0.2 -1, 0.24 0, -0.24 0'),
  ]),
  ...mark({ glow }, skull, pair(xy('0.14 0.02, 0.66 0.14, 0.74 0.34, 0.16 0.18')), 0.06),
  ...both(
    hull(
      second,
      xyz(`
      0.2 -0.16 1.12, 0.86 -0.1 0.6, 0.28 -1.05 1, 0.62 -0.95 0.55, 0.56 -0.5 1.08,
      0.9 -0.4 0.2, 0.62 -1 0.2
    `),
    ),
  ),
  ...both(spike(second, xyz('0.7 0.55 0, 1.35 0.75 0.05, 1.75 1.25 0.2, 1.62 1.85 0.45'), 0.36)),
  ...both(ear(dark, 0.42, 0.16, [0.74, 0.5, 0])),
];

/** A lookout with a long beak and one round eye on each side. */
export const raven: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...hull(
    second,
    xyz(`
    -0.5 0.06 0.95, 0.5 0.06 0.95, 0 0.3 1.1, 0 -0.5 2.1, -0.42 -0.75 0.9, 0.42 -0.75 0.9,
    0 -0.62 1.9
  `),
  ),
  ...hull(
    dark,
    xyz(`
    -0.4 -0.72 0.9, 0.4 -0.72 0.9, 0 -0.66 1.7, -0.34 -1.15 0.85, 0.34 -1.15 0.85, 0 -1 1.2
  `),
  ),
  ...mark(dark, skull, pair(disc(0.52, 0.3, 0.36, 0.32))),
  ...mark({ glow }, skull, pair(disc(0.52, 0.3, 0.22, 0.2)), 0.07),
  ...both(
    hull(
      second,
      xyz(`
      0.1 0.66 1, 0.85 0.62 0.5, 0.9 0.85 0.2, 0.1 0.9 0.85, 1.25 1.25 -0.7, 0.95 0.7 -0.4
    `),
    ),
  ),
  ...fin(main, xy('0.5 0.9, 0.2 1.3, -1.5 1.75, -1 1.1, -1.7 1, -0.9 0.4'), 0.16),
];
