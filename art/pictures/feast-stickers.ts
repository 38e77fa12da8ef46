/*
 * Draws two holiday stickers, a robot in a winter cap and a grinning pumpkin. Both solids are
 * assembled once, at load, from lofts, boxes and flat glowing shapes; `draw` then gives them the
 * same angle, distance and light and cuts them out.
 */
import { gold, lime, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { cutOut, series } from '../drawing/sticker.ts';
import { arc, flat, line } from '../parts/lines.ts';
import { robot, screenDepth } from '../parts/robot.ts';
import { disc } from '../parts/shell.ts';
import { drawSolid } from '../solid/draw.ts';
import { both, grow, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, loft, type Solid } from '../solid/solid.ts';
import { stickerLight } from './hero-stickers.ts';

/**
 * Just ahead of the robot's screen, so that the lines of the eyes and mouth are not buried in it.
 */
const z = screenDepth + 0.02;

/** The robot under a winter cap, a parcel in its hands. */
const winter: Solid = [
  ...robot(
    { shell: '#E4ECF4', trim: '#8FA3C4', screen: '#16203A', lamp: red },
    [
      [-0.75, -1.3, 1],
      [0.75, -1.3, 1],
    ],
    [
      ...both(line({ glow: '#8FF0FF' }, arc(0.55, 0, 0.25, 20, 160), 0.13, z)),
      ...line({ glow: '#8FF0FF' }, arc(0, -0.2, 0.3, 200, 340), 0.12, z),
    ],
  ),
  ...move(box('#F4F5F7', 2.5, 0.44, 1.7, 0.16), 0, 1.12),
  ...move(
    turn(
      loft(
        '#E0364F',
        [
          { y: 0, w: 1.1, d: 0.78 },
          { y: 0.6, w: 0.78, d: 0.6 },
          { y: 1.15, w: 0.36, d: 0.32, x: 0.3 },
        ],
        { sides: 10 },
      ),
      0,
      0,
      -6,
    ),
    0,
    1.25,
  ),
  ...move(box('#F4F5F7', 0.5, 0.5, 0.5, 0.14), 0.6, 2.42),
  ...move(
    [
      ...box(lime, 1.1, 0.9, 0.8, 0.06),
      ...box(red, 0.24, 0.94, 0.84, 0.02),
      ...both(move(turn(box(red, 0.44, 0.2, 0.2, 0.06), 0, 0, 24), 0.22, 0.54)),
    ],
    0,
    -1.55,
    1.25,
  ),
];

/** A pumpkin that wears a helmet's visor for a grin. */
const pumpkin: Solid = [
  ...Array.from({ length: 8 }, (_, index) => {
    // Eight lobes stand 45 degrees apart; index 2 gives 90 degrees and so the lobe that points
    // straight at the front.
    const angle = (index / 8) * Math.PI * 2;
    // Each lobe is a ball cut into six rings: at height y the half-width is the root of 1.02 - y *
    // y, about 0.34 at 0.95. A height beyond 1.01 would make the root NaN. The widest ring reaches
    // 0.99 * 0.95 + 0.72, about 1.66, which is why the grin at depth 1.72 stays in front of the
    // lobes.
    return move(
      grow(
        loft(
          '#F58A2E',
          [-0.95, -0.7, -0.2, 0.3, 0.75, 0.95].map((y) => ({
            y,
            w: Math.sqrt(1.02 - y * y),
            d: Math.sqrt(1.02 - y * y),
          })),
          { sides: 8 },
        ),
        0.95,
        1.3,
        0.95,
      ),
      Math.cos(angle) * 0.72,
      0,
      Math.sin(angle) * 0.72,
    );
  }).flat(),
  ...move(
    turn(loft('#6CA03A', rings('0 0.34, 0.5 0.2, 0.8 0.26'), { sides: 6 }), 0, 0, -12),
    0,
    1.05,
  ),
  ...both(flat({ glow: '#FFE9A0' }, xy('0.18 0.1, 0.86 0.12, 0.66 0.62'), 1.72)),
  ...line(
    { glow: '#FFE9A0' },
    xy('-0.9 -0.2, -0.6 -0.5, -0.3 -0.34, 0 -0.6, 0.3 -0.34, 0.6 -0.5, 0.9 -0.2'),
    0.22,
    1.72,
  ),
  ...flat({ glow: gold }, disc(0, 0.02, 0.1), 1.72),
];

/**
 * The x is fixed at 180 and the caller balances the rest: the robot, with the ball of its cap up
 * at 2.42, gets size 64 where the lower pumpkin gets 82.
 */
const draw = (solid: Solid, y: number, size: number): string =>
  cutOut(
    drawSolid(solid, { at: [180, y], size, turn: [5, -14], distance: 18, light: stickerLight }),
  );

export const feastStickers = series('4030', 'stickers', [
  () => draw(winter, 196, 64),
  () => draw(pumpkin, 196, 82),
]);
