/*
 * Builds three helmets from an outfit's colours: two on the shared skull, and the bucket on a
 * shell of its own. The punk's five spikes take depth, height and colour from their position in
 * the list, so adding one means extending the list of heights and the test for the two outer
 * spikes, which start 0.2 lower. Each goggle is two lofts with the same turn and place; the
 * glowing one is narrower but 0.04 longer, so it shows past its rim. The bucket's chimney starts
 * at 0.95 and is 0.95 high, which is why its glowing top sits at 1.9.
 */
import { xy, xyz } from '../../drawing/points.ts';
import { both, move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { hull, loft } from '../../solid/solid.ts';
import { mark, pair, type Shell, shellBody } from '../shell.ts';
import { ear, skull, spike } from '../skull.ts';
import type { Helmet } from './helmet.ts';

/** A punk: goggles, a scarf over the mouth and a burning comb of spikes. */
export const punk: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...loft(
    main,
    rings(`
      -1.25 0.72 0.8 0.1, -0.75 0.92 1.06 0.08, -0.12 1.06 1.22 0.02,
      0.02 0.98 1.12
    `),
    { sides: 12, power: 2.5 },
  ),
  ...both(
    move(
      turn(loft(second, rings('0 0.4 0.34, 0.3 0.36 0.3'), { sides: 10 }), 90, 14),
      0.43,
      0.26,
      0.92,
    ),
  ),
  ...both(
    move(
      turn(loft({ glow }, rings('0 0.27 0.22, 0.34 0.25 0.2'), { sides: 10 }), 90, 14),
      0.43,
      0.26,
      0.92,
    ),
  ),
  ...[0.75, 0.35, -0.1, -0.55, -0.95].flatMap((z, index) =>
    spike(
      index % 2 ? second : { glow },
      [
        [0, 0.7 + (index === 0 || index === 4 ? -0.2 : 0), z * 0.8],
        [0, [1.55, 2, 2.05, 1.75, 1.15][index]!, z * 1.35],
      ],
      0.3,
      5,
    ),
  ),
  ...both(ear(second, 0.3, 0.16)),
];

/**
 * Shell of the bucket, used for its body and for its marks alike, so a change here reshapes both.
 * Each ring gives a height, a width and a depth, from bottom to top. The marks stay between -1.02
 * and 0.88, on the long wall that ends at 0.9, before the rim narrows.
 */
const pot: Shell = {
  rings: rings('-1.2 0.98 1.05, -1.05 1.02 1.1, 0.9 0.92 1, 1.1 0.78 0.86'),
  options: { sides: 14, power: 2.3 },
};

/** A tinkerer under a welded bucket with a chimney. */
export const bucket: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, pot),
  ...mark(second, pot, [
    xy('-0.98 -1.02, 0.98 -1.02, 0.98 -0.82, -0.98 -0.82'),
    xy('-0.16 -0.82, 0.16 -0.82, 0.16 0.88, -0.16 0.88'),
    xy('-0.92 0.04, 0.92 0.04, 0.92 0.52, -0.92 0.52'),
  ]),
  ...mark({ glow }, pot, pair(xy('0.24 0.18, 0.76 0.18, 0.76 0.38, 0.24 0.38')), 0.07),
  ...mark(dark, pot, pair(xy('0.3 -0.6, 0.38 -0.6, 0.38 -0.15, 0.3 -0.15')), 0.05),
  ...mark(dark, pot, pair(xy('0.5 -0.6, 0.58 -0.6, 0.58 -0.15, 0.5 -0.15')), 0.05),
  ...move(
    loft(second, rings('0 0.2, 0.7 0.2, 0.72 0.3, 0.95 0.3'), { sides: 8 }),
    0.42,
    0.95,
    -0.3,
  ),
  ...move(loft({ glow }, rings('0 0.19, 0.03 0.19'), { sides: 8 }), 0.42, 1.9, -0.3),
  ...both(ear(second, 0.22, 0.12, [0.92, 0.28, 0])),
];

/** A scout whose face is lost in a pointed hood. */
export const hood: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...mark({ glow }, skull, pair(xy('0.12 0.02, 0.62 0.2, 0.5 0.34, 0.14 0.2')), 0.1),
  ...hull(
    second,
    xyz(`
    -0.5 -0.3 1.02, 0.5 -0.3 1.02, 0 -0.18 1.22, 0 -1.2 1.05, -0.55 -1 0.6, 0.55 -1 0.6
  `),
  ),
  ...both(
    hull(
      main,
      xyz(`
      0.02 1.05 1.2, 0.02 1.62 -0.35, 0.72 0.45 1.12, 1.24 0.45 0.1, 0.8 1.25 0.1,
      0.85 0.3 -0.9, 0.02 0.9 -1.25, 0.5 0.75 1.15
    `),
    ),
  ),
  ...both(
    hull(
      main,
      xyz(`
      0.72 0.45 1.12, 1.24 0.45 0.1, 0.92 -0.4 0.95, 1.3 -0.7 0, 0.62 -1.3 0.85,
      1.05 -1.45 -0.1, 0.85 0.3 -0.9, 0.9 -1.4 -0.9
    `),
    ),
  ),
];
