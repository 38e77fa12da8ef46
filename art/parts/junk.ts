/*
 * Models small props out of simple solids with flat drawings on top. Apart from the helpers stone
 * and ball, the props are finished solids, built once when the module loads and shared by whoever
 * imports them. Drawings that overlap are set at slightly different depths, mostly 0.005 to 0.01
 * apart, because faces at the same depth would compete for the same place. Keep those steps when
 * changing a prop, and remember that line itself adds 0.0005 for each further segment.
 */
import { gold, red } from '../drawing/color.ts';
import { xy, xyz } from '../drawing/points.ts';
import { both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, hull, loft, type Paint, type Solid, tube } from '../solid/solid.ts';
import { arc, flat, line } from './lines.ts';
import { disc, type Point } from './shell.ts';
import { type Slab, slabFront, stoneColors, tombstone } from './stones.ts';

/** Things that end a match, in the size of a tombstone; flat ones lie on its face. */
export const front = slabFront + 0.015;
export const ink = '#39435A';

export const stone = (slab: Slab, color: keyof typeof stoneColors, lean = 0): Solid =>
  tombstone(slab, stoneColors[color], lean);
/**
 * Stacks six rings into a rough ball, or a flattened one when high is smaller than radius. The
 * 0.96 under the root keeps the end rings open at about 0.34 of the radius, so the ball has blunt
 * poles. The widest rings, at a quarter of the height, reach about 0.97 of it.
 */
export const ball = (paint: Paint, radius: number, high = radius): Solid =>
  loft(
    paint,
    [-0.96, -0.7, -0.25, 0.25, 0.7, 0.96].map((y) => ({
      y: y * high,
      w: radius * Math.sqrt(1 - y * y * 0.96),
      d: radius * Math.sqrt(1 - y * y * 0.96),
    })),
    { sides: 10 },
  );

/** The peel somebody stepped on. */
export const peel: Solid = [
  ...[20, 100, 170, 255].flatMap((angle) =>
    turn(
      tube('#FFD84A', xyz('0 0.62 0, 0.34 0.5 0, 0.66 0.2 0, 1 0.06 0'), 0.16, { sides: 6 }),
      0,
      angle,
    ),
  ),
  ...loft('#C98A22', rings('0.55 0.15, 0.95 0.08'), { sides: 6 }),
];

/**
 * The box is 0.3 deep, so its front lies at 0.15 and the outline at 0.16 just clears it. The
 * outline repeats its first corner at the end, since line joins neighbours only and does not close
 * a path.
 */
export const battery: Solid = [
  ...box('#2B3652', 1.25, 0.66, 0.3, 0.07),
  ...move(box('#C9D6EC', 0.14, 0.3, 0.2, 0.03), 0.7, 0),
  ...move(box({ glow: red }, 0.16, 0.42, 0.1, 0.02), -0.42, 0, 0.14),
  ...line(
    { glow: '#5A688C' },
    xy('-0.18 -0.2, 0.5 -0.2, 0.5 0.2, -0.18 0.2, -0.18 -0.2'),
    0.06,
    0.16,
  ),
];

/**
 * The two strokes of the plus cross at -0.48, 0.12, so one lies 0.01 in front of the other. The
 * jagged line comes last, at 0.19, over everything else.
 */
export const pad: Solid = [
  ...extrude(
    '#E4ECF4',
    xy(`
      -0.95 -0.5, -0.7 -0.62, -0.42 -0.22, 0.42 -0.22, 0.7 -0.62, 0.95 -0.5, 0.86 0.3,
      0.55 0.46, -0.55 0.46, -0.86 0.3
    `),
    0.3,
    0.07,
  ),
  ...line(
    ink,
    [
      [-0.66, 0.12],
      [-0.3, 0.12],
    ],
    0.11,
    0.17,
  ),
  ...line(
    ink,
    [
      [-0.48, -0.06],
      [-0.48, 0.3],
    ],
    0.11,
    0.18,
  ),
  ...flat(red, disc(0.36, 0.06, 0.09), 0.17),
  ...flat('#4FC3FF', disc(0.58, 0.2, 0.09), 0.17),
  ...line(ink, xy('0.06 0.48, -0.06 0.2, 0.08 0.04, -0.04 -0.22'), 0.06, 0.19),
];

/**
 * The coloured band follows the slope of the wall about 0.02 outside it: at height 0.18 the wall
 * has a radius of 0.367 and the band 0.385.
 */
export const cup: Solid = [
  ...loft('#F4F5F7', rings('0 0.34, 0.8 0.46'), { sides: 12 }),
  ...loft('#C4582E', rings('0.18 0.385, 0.55 0.445'), { sides: 12 }),
  ...tube('#F4F5F7', xyz('0.42 0.62 0, 0.72 0.58 0, 0.72 0.28 0, 0.38 0.2 0'), 0.07, { sides: 6 }),
];

/**
 * The feelers are mirrored around x 0 first and moved to 0.78 afterwards, so their tips end at
 * 0.66 and 0.9. The eyeballs are placed there by hand and have to move along with them.
 */
export const snail: Solid = [
  ...tube(
    '#F0C78A',
    xyz('-0.75 0.08 0, -0.2 0.12 0, 0.45 0.12 0, 0.72 0.32 0, 0.78 0.56 0'),
    0.15,
    { sides: 7 },
  ),
  ...move(
    turn(loft('#C96BAF', rings('-0.2 0.34, -0.1 0.5, 0.1 0.5, 0.2 0.34'), { sides: 10 }), 90),
    -0.1,
    0.62,
  ),
  ...line(
    '#6E2A5C',
    xy(`
      -0.1 0.62, 0.08 0.68, 0.06 0.86, -0.16 0.92, -0.36 0.76, -0.34 0.48, -0.08 0.34
    `),
    0.07,
    0.22,
  ),
  ...move(
    both(
      tube(
        '#F0C78A',
        [
          [0, 0.6, 0],
          [0.12, 0.98, 0],
        ],
        0.035,
        { sides: 5 },
      ),
    ),
    0.78,
    0,
  ),
  ...move(ball('#FFFFFF', 0.09), 0.66, 1),
  ...move(ball('#FFFFFF', 0.09), 0.9, 1),
  ...line(
    ink,
    [
      [0.72, 0.44],
      [0.88, 0.46],
    ],
    0.04,
    0.16,
  ),
];

/**
 * The eye sits at depth 0.38, the radius of the head, so it touches the front without sinking in.
 * It is drawn on the viewer's side only.
 */
export const duck: Solid = [
  ...ball('#FFD84A', 0.62, 0.4),
  ...move(ball('#FFD84A', 0.38), 0.32, 0.58),
  ...move(
    hull(
      '#F58A2E',
      xyz(`
      0 0.08 0.12, 0 0.08 -0.12, 0 -0.08 0.12, 0 -0.08 -0.12, 0.3 0 0.1, 0.3 0 -0.1
    `),
    ),
    0.64,
    0.54,
  ),
  ...move(hull('#E8B82E', xyz('0.2 0.1 0.5, -0.4 0.3 0.52, -0.5 0.04 0.5, 0 -0.1 0.62')), 0, 0),
  ...flat('#141A28', disc(0.42, 0.66, 0.07), 0.38),
  ...move(hull('#FFD84A', xyz('-0.4 0 0.2, -0.4 0 -0.2, -0.85 0.42 0, -0.4 0.25 0')), 0, 0.02),
];

/**
 * The spark is a star of twelve points, 30 degrees apart, that alternate between 0.24 and 0.1 from
 * its middle. It sits near the end of the fuse at 0.48, 1. The eyes lie at 0.6 and the pupils at
 * 0.61, in front of the body's radius of 0.58.
 */
export const bomb: Solid = [
  ...ball('#2B3450', 0.58),
  ...move(box('#5A688C', 0.3, 0.18, 0.3, 0.04), 0.1, 0.62),
  ...tube('#D6C8B0', xyz('0.1 0.66 0, 0.2 0.95 0, 0.48 1 0'), 0.05, { sides: 5 }),
  ...move(
    extrude(
      { glow: gold },
      Array.from({ length: 12 }, (_, index): Point => [
        Math.cos((index / 6) * Math.PI) * (index % 2 ? 0.1 : 0.24),
        Math.sin((index / 6) * Math.PI) * (index % 2 ? 0.1 : 0.24),
      ]),
      0.06,
    ),
    0.56,
    1.02,
  ),
  ...both(flat('#FFFFFF', disc(0.18, 0.06, 0.11, 0.14), 0.6)),
  ...both(flat('#141A28', disc(0.17, 0.04, 0.05, 0.07), 0.61)),
];

/**
 * The loft is built upright and turned by 90 degrees so that its round side looks at the viewer.
 * Bells and feet are tilted and moved before both mirrors them, which makes the two sides lean in
 * opposite directions.
 */
export const clock: Solid = [
  ...turn(loft(red, rings('-0.16 0.6, 0.16 0.6'), { sides: 14 }), 90),
  ...flat('#F4F5F7', disc(0, 0, 0.47), 0.17),
  ...line(
    ink,
    [
      [0, 0],
      [0, 0.34],
    ],
    0.07,
    0.18,
  ),
  ...line(
    ink,
    [
      [0, 0],
      [0.24, -0.08],
    ],
    0.07,
    0.19,
  ),
  ...both(move(turn(ball(gold, 0.24, 0.18), 0, 0, -35), 0.4, 0.62)),
  ...both(move(turn(box('#8FA3C4', 0.12, 0.34, 0.12), 0, 0, 24), 0.36, -0.6)),
];

/**
 * Depths build up from the box front at 0.09: screen 0.095, face 0.1, second strokes of the
 * crossed eyes 0.105, cracks from 0.11. The mouth runs from 30 to 150 degrees, over the top of its
 * circle, so it turns down.
 */
export const phone: Solid = [
  ...box('#E4ECF4', 0.9, 1.6, 0.18, 0.05),
  ...flat('#16203A', xy('-0.37 -0.62, 0.37 -0.62, 0.37 0.62, -0.37 0.62'), 0.095),
  ...both(
    line(
      { glow: '#8FF0FF' },
      [
        [0.08, 0.16],
        [0.24, 0.32],
      ],
      0.05,
      0.1,
    ),
  ),
  ...both(
    line(
      { glow: '#8FF0FF' },
      [
        [0.08, 0.32],
        [0.24, 0.16],
      ],
      0.05,
      0.105,
    ),
  ),
  ...line({ glow: '#8FF0FF' }, arc(0, -0.22, 0.16, 30, 150, 6), 0.05, 0.1),
  ...line('#E4ECF4', xy('0.37 0.5, 0.06 0.06, 0.2 -0.06, -0.1 -0.6'), 0.035, 0.11),
  ...line(
    '#E4ECF4',
    [
      [0.06, 0.06],
      [-0.37, 0.2],
    ],
    0.035,
    0.115,
  ),
];

/**
 * A fish skeleton drawn flat from front outwards, to lie on a stone's face. The ribs shrink
 * towards the head by 0.03 a side, from 0.3 to 0.21, and the eye comes last, in front of the head.
 */
export const bone: Solid = [
  ...line(
    '#F4F5F7',
    [
      [-0.75, 0],
      [0.5, 0],
    ],
    0.1,
    front,
  ),
  ...[-0.5, -0.22, 0.06, 0.32].flatMap((x, index) =>
    line(
      '#F4F5F7',
      [
        [x - 0.08, -0.3 + index * 0.03],
        [x, 0],
        [x - 0.08, 0.3 - index * 0.03],
      ],
      0.08,
      front + 0.01,
    ),
  ),
  ...flat('#F4F5F7', xy('0.44 -0.24, 0.86 0, 0.44 0.24'), front + 0.02),
  ...flat(ink, disc(0.57, 0.05, 0.05), front + 0.03),
  ...flat('#F4F5F7', xy('-0.98 -0.26, -0.7 0, -0.98 0.26'), front),
];

/**
 * The arcs run from 48 to 132 degrees, centred on straight up. The glowing slash is 0.03 in front,
 * well past the 0.003 that the seven segments of an arc add up to.
 */
export const signal: Solid = [
  ...[0.28, 0.56, 0.84].flatMap((radius) => line(ink, arc(0, 0, radius, 48, 132, 7), 0.13, front)),
  ...flat(ink, disc(0, 0.02, 0.1), front),
  ...line(
    { glow: red },
    [
      [-0.6, -0.05],
      [0.6, 0.95],
    ],
    0.14,
    front + 0.03,
  ),
];

/**
 * The trunk starts at 0.5, below the pot's rim at 0.56, so no gap shows. The face lies at 0.25,
 * just past the trunk's 0.24, and the mouth passes through 270 degrees, which makes it a smile.
 */
export const cactus: Solid = [
  ...loft('#C4582E', rings('0 0.3, 0.42 0.4, 0.44 0.46, 0.56 0.46'), { sides: 10 }),
  ...tube('#58B058', xyz('0 0.5 0, 0 1 0, 0 1.45 0'), 0.24, { sides: 7 }),
  ...tube('#58B058', xyz('0 0.85 0, 0.44 0.9 0, 0.48 1.28 0'), 0.12, { sides: 6 }),
  ...tube('#58B058', xyz('0 1 0, -0.42 1.06 0, -0.44 1.36 0'), 0.12, { sides: 6 }),
  ...move(ball('#FF8FC0', 0.15), 0, 1.52),
  ...both(flat(ink, disc(0.09, 1.16, 0.04, 0.06), 0.25)),
  ...line(ink, arc(0, 1.05, 0.06, 200, 340, 5), 0.03, 0.25),
];
