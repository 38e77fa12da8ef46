/*
 * Builds graveyard pieces: tombstones in several outlines, cracks and candles. A tombstone is its
 * slab pushed into depth, a mound that hides the foot, and four blades of grass. The slab is 0.56
 * thick, so its face is at 0.28 and `slabFront` lies just ahead of it. Cracks are placed on an
 * upright slab; on a leaning one they need the same turn.
 */
import { xy, xyz } from '../drawing/points.ts';
import { move, turn } from '../solid/place.ts';
import { box, extrude, hull, type Solid } from '../solid/solid.ts';
import { arc } from './lines.ts';
import type { Point } from './shell.ts';

interface StoneColors {
  readonly stone: string;
  readonly edge: string;
}

export const stoneColors = {
  grey: { stone: '#8794AC', edge: '#B4C0D6' },
  blue: { stone: '#6C84AC', edge: '#A2B8DC' },
  sand: { stone: '#A89A86', edge: '#D6C8B0' },
  green: { stone: '#7C9C88', edge: '#AECBB6' },
  plum: { stone: '#8C7CA0', edge: '#BDAED2' },
} satisfies Record<string, StoneColors>;

/** Outlines of slabs that stand on 0, about 2 wide and 2.6 high. */
const slabs = {
  round: [[-1, 0], [1, 0], ...arc(0, 1.6, 1, 0, 180, 8)],
  gothic: xy('-0.95 0, 0.95 0, 0.95 1.5, 0.6 2.2, 0 2.75, -0.6 2.2, -0.95 1.5'),
  square: xy('-1.05 0, 1.05 0, 1.05 2.1, 0.8 2.45, -0.8 2.45, -1.05 2.1'),
  broken: xy('-1 0, 1 0, 1 1.7, 0.62 1.9, 0.44 1.62, 0.1 2.3, -0.3 2.2, -0.5 2.55, -1 2.2'),
  shoulders: [
    [-1.05, 0],
    [1.05, 0],
    [1.05, 1.6],
    [0.72, 1.6],
    ...arc(0, 1.75, 0.72, 0, 180, 7),
    [-0.72, 1.6],
    [-1.05, 1.6],
  ],
  shard: xy('-0.7 0, 0.8 0, 1 1.2, 0.55 2.3, 0.2 2.9, -0.5 2.2, -0.95 1'),
  cross: xy(`
    -0.38 0, 0.38 0, 0.38 1.15, 1.1 1.15, 1.1 1.85, 0.38 1.85, 0.38 2.8, -0.38 2.8, -0.38 1.85,
    -1.1 1.85, -1.1 1.15, -0.38 1.15
  `),
} satisfies Record<string, Point[]>;

/**
 * Follows the keys above, so a new outline can be used by name at once.
 */
export type Slab = keyof typeof slabs;

/** Where carved marks lie. */
export const slabFront = 0.29;

/** A tombstone on its mound, with grass that glows a little. */
export function tombstone(slab: Slab, { stone, edge }: StoneColors, lean = 0): Solid {
  // The slab turns around the origin, which is the middle of its foot, so a leaning stone stays in
  // its mound. It is extruded and not made with `hull`, which would fill the notches of the cross
  // and the broken slab.
  return [
    ...turn(extrude(stone, slabs[slab], 0.56, 0.1, edge), 0, 0, lean),
    ...hull(
      '#3C4A3E',
      xyz(`
      -1.65 -0.42 0.5, 1.65 -0.42 0.5, -1.2 -0.42 1, 1.2 -0.42 1, -1.2 0.02 0.2, 1.2 0.02 0.2,
      -0.9 0.08 0.5, 0.9 0.08 0.5, -1.5 -0.42 -0.7, 1.5 -0.42 -0.7, 0 0.1 -0.4
    `),
    ),
    ...[-1.32, -0.98, 1.05, 1.4].flatMap((x, index) =>
      blade(x, 0.6 - (index % 2) * 0.2, index % 2 ? 18 : -14),
    ),
  ];
}

/**
 * A positive `lean` tips the blade to the right, hence the minus sign. The foot goes 0.2 below the
 * ground line so that the mound covers it.
 */
const blade = (x: number, z: number, lean: number): Solid =>
  move(
    turn(hull('#8CC63A', xyz('-0.09 0 0, 0.09 0 0, 0 0 0.1, 0.04 0.55 0')), 0, 0, -lean),
    x,
    -0.2,
    z,
  );

/** A crack down the face of a slab. */
export const crack = (x: number, y: number): Solid =>
  xy('0 0, 0.14 -0.3, -0.02 -0.5, 0.12 -0.85')
    .slice(1)
    .flatMap(([dx, dy], index, path) => {
      // `path` is the list after `slice`, without its starting point. The first piece therefore
      // begins at 0, 0 and each later one at the point before it. A piece is a thin triangle that
      // starts sharp and ends 0.07 wide.
      const [fromX, fromY] = index ? path[index - 1]! : [0, 0];
      return [
        {
          paint: '#39435A',
          points: [
            [x + fromX!, y + fromY!, slabFront],
            [x + dx! - 0.05, y + dy!, slabFront],
            [x + dx! + 0.02, y + dy!, slabFront],
          ] as const,
        },
      ];
    });

/**
 * The wax is 0.42 high around y 0 and ends at 0.21; the flame starts slightly above it, at 0.24.
 */
export const candle = (x: number, z = 0.85): Solid => [
  ...move(box('#F0E6D2', 0.2, 0.42, 0.2, 0.04), x, 0, z),
  ...move(
    hull({ glow: '#FFC24A' }, xyz('-0.08 0 0, 0.08 0 0, 0 0 0.08, 0 0 -0.08, 0 0.28 0')),
    x,
    0.24,
    z,
  ),
];
