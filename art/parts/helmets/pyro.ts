/*
 * Builds three helmets from an outfit's colours, two on the shared skull and one, the lantern,
 * with no shell at all. In the mask's crest the flame with x 0 is the one that glows, and its
 * neighbours take the second colour, so shifting the middle flame sideways also changes its paint.
 * The lantern stacks a glowing core, bars, a base and a roof around the same upright axis. Its
 * thin belt keeps just the loft faces whose first and third corners differ in height by more than
 * 0.05, which drops the level faces and leaves the band.
 */
import { xy, xyz } from '../../drawing/points.ts';
import { both, move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { extrude, hull, loft, tube } from '../../solid/solid.ts';
import { mark, pair, shellBody } from '../shell.ts';
import { skull } from '../skull.ts';
import { type Helmet, circle } from './helmet.ts';

/** A fire fighter gone over to the fire: mask, two filters, a crest of flames. */
export const mask: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [xy('-0.82 -0.5, 0.82 -0.5, 0.92 0.3, 0.6 0.52, -0.6 0.52, -0.92 0.3')]),
  ...mark(
    { glow },
    skull,
    pair(xy('0.1 0, 0.3 -0.12, 0.66 -0.06, 0.78 0.2, 0.6 0.36, 0.16 0.26')),
    0.07,
  ),
  ...hull(
    dark,
    xyz(`
    -0.42 -0.2 1.1, 0.42 -0.2 1.1, -0.4 -1 1.1, 0.4 -1 1.1, -0.26 -0.45 1.5, 0.26 -0.45 1.5,
    -0.26 -0.85 1.48, 0.26 -0.85 1.48
  `),
  ),
  ...both(
    move(
      turn(loft(second, rings('0 0.34, 0.5 0.36, 0.56 0.26'), { sides: 10 }), 62, 52),
      0.36,
      -0.74,
      0.95,
    ),
  ),
  ...[
    [0, 0.55, 0.55, 1.9],
    [0.42, 0.5, 0.1, 1.6],
    [-0.42, 0.5, 0.1, 1.6],
  ]
    .map(([x, y, z, top]) =>
      hull(x === 0 ? { glow } : second, [
        [x! - 0.16, y!, z!],
        [x! + 0.16, y!, z!],
        [x!, y! + 0.2, z! + 0.3],
        [x!, y!, z! - 1.1],
        [x! * 1.3, top!, z! - 0.75],
        [x! * 1.1, top! - 0.5, z! - 1.15],
      ]),
    )
    .flat(),
];

/** A duellist with a crescent on the brow and a grim mask. */
export const crescent: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...loft(
    main,
    rings('0.3 1.3 1.4 -0.1, 0.42 1.12 1.26, 0.8 0.98 1.1, 1.15 0.6 0.7, 1.25 0.2 0.24'),
    { sides: 14 },
  ),
  ...both(
    hull(
      main,
      xyz(`
      0.95 0.45 0.5, 1.35 0.3 -0.4, 1.1 -0.75 0.2, 1.4 -0.95 -0.6, 0.9 0.2 -0.9, 0.9 -0.9 -0.9
    `),
    ),
  ),
  ...mark({ glow }, skull, pair(xy('0.14 -0.06, 0.7 0.1, 0.66 0.22, 0.16 0.1')), 0.05),
  ...hull(
    second,
    xyz(`
    -0.7 -0.3 0.9, 0.7 -0.3 0.9, 0 -0.12 1.28, -0.5 -1.05 0.85, 0.5 -1.05 0.85, 0 -1.25 1.1,
    0 -0.7 1.2
  `),
  ),
  ...both(
    move(
      extrude(second, xy('0 0, 0.3 0.1, 0.85 0.5, 1.05 1.25, 0.6 0.72, 0 0.42'), 0.12, 0.03),
      0,
      0.66,
      1.12,
    ),
  ),
];

/** A walking lantern: a flame behind bars. */
export const lantern: Helmet = ({ main, second, dark, glow }) => [
  ...loft({ glow }, rings('-0.8 0.5, -0.3 0.72, 0.3 0.56, 0.9 0.1'), { sides: 12 }),
  ...Array.from({ length: 8 }, (_, index) => {
    // The half step keeps a bar from standing right in front of the flame: the bars sit at 22.5,
    // 67.5, 112.5 degrees and so on, and the viewer's side, at 90, falls in a gap.
    const angle = ((index + 0.5) / 8) * Math.PI * 2;
    // The first bar lands at about x 0.88, z 0.36.
    const [x, z] = [Math.cos(angle) * 0.95, Math.sin(angle) * 0.95];
    // Bars bulge from a radius of 0.76 at the ends to about 1.03 in the middle, clear of the
    // flame, which is at most 0.72 wide from the axis. Their ends, at -1 and 0.85, lie within the
    // heights of the base and the roof, which cover them.
    return tube(
      dark,
      [
        [x * 0.8, -1, z * 0.8],
        [x * 1.08, 0, z * 1.08],
        [x * 0.8, 0.85, z * 0.8],
      ],
      0.09,
      { sides: 5 },
    );
  }).flat(),
  ...loft(main, rings('-1.25 0.7, -1.1 0.98, -0.8 0.98, -0.72 0.86'), { sides: 12 }),
  ...loft(main, rings('0.68 1.12, 0.8 1.16, 1.15 0.66, 1.4 0.36'), { sides: 12 }),
  ...move(turn(tube(second, circle(0.3, 0, 0, 14), 0.07, { closed: true, sides: 6 }), 90), 0, 1.66),
  ...loft(second, rings('-0.06 1.1, 0.06 1.1'), { sides: 16 }).filter(
    (face) => Math.abs(face.points[0]![1] - face.points[2]![1]) > 0.05,
  ),
];
