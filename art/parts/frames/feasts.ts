/*
 * Describes six frames for festive days, each starting from a ring. Larger ornaments are modelled
 * around their own origin first, then scaled, turned and moved as one list of faces, and the order
 * of these steps decides what a turn swings around.
 */
import { gold, lime, red } from '../../drawing/color.ts';
import { xy } from '../../drawing/points.ts';
import { both, grow, move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { box, loft } from '../../solid/solid.ts';
import type { Point } from '../shell.ts';
import {
  avatar,
  hoop,
  part,
  around,
  every,
  plate,
  heart,
  star,
  frame,
  feasts,
  type Frame,
} from './pieces.ts';

/**
 * The rings of the `winter_cap` drift from x 0 to 42, so its tip flops over towards the bobble at
 * 52. It is raised by 62 before the turn of 24 degrees, which therefore slides it along the ring
 * as well as tilting it. In `first_snow` three bars through one centre, 60 degrees apart, make six
 * arms. `confetti` has 5 colours and 3 lengths, so a pair of them returns after 15 pieces, though
 * the tilt of `index * 37` differs.
 */
export const feastFrames: readonly Frame[] = [
  frame('pumpkin_night', 'Pumpkin night', feasts, () => [
    ...hoop('#5A3A78', 5),
    ...every(60, 30).flatMap((from) => part({ glow: '#C98CFF' }, from, from + 22, 2.4, avatar + 8)),
    ...around(
      [270, 225, 315],
      (index) => {
        // Index 0 is the pumpkin at 270, the middle one at the bottom, and it is half as large
        // again as its neighbours: 1.2 against 0.8.
        const size = index ? 0.8 : 1.2;
        // Pieces on the ring have their tops pointing outward, which at the bottom means down; the
        // half turn sets the pumpkins upright again.
        return turn(
          grow(
            [
              ...[-8, 0, 8].flatMap((x) =>
                move(loft('#F58A2E', rings('-12 5 7, 0 9 12, 12 5 7'), { sides: 8 }), x, 0),
              ),
              ...move(box('#6CA03A', 4, 8, 4), 0, 14),
              ...both(move(plate({ glow: '#FFE9A0' }, xy('-3 -2, 4 -2, 2 4'), 2), 6, 2, 12)),
              ...move(box({ glow: '#FFE9A0' }, 12, 3, 2, 0.4), 0, -5, 12),
            ],
            size,
          ),
          0,
          0,
          180,
        );
      },
      avatar,
    ),
  ]),
  frame('winter_cap', 'Winter cap', feasts, () => [
    ...hoop('#E8F0F8', 4),
    ...turn(
      move(
        [
          ...loft(
            '#E0364F',
            [
              { y: 0, w: 56, d: 20 },
              { y: 20, w: 46, d: 18, x: 6 },
              { y: 40, w: 26, d: 12, x: 20 },
              { y: 50, w: 10, d: 8, x: 42 },
            ],
            { sides: 12 },
          ),
          ...move(box('#F4F5F7', 124, 18, 34, 7), 0, -2),
          ...move(box('#F4F5F7', 18, 18, 18, 6), 52, 46),
        ],
        0,
        62,
        6,
      ),
      0,
      0,
      24,
    ),
  ]),
  frame('first_snow', 'First snow', feasts, () => [
    ...hoop('#8FB8E0', 4),
    ...around(every(40, 10), (index) =>
      grow(
        [0, 60, 120].flatMap((angle) => turn(box('#FFFFFF', 3.4, 26, 3, 0.5), 0, 0, angle)),
        index % 2 ? 0.66 : 1,
      ),
    ),
  ]),
  frame('sweethearts', 'Sweethearts', feasts, () => [
    ...hoop('#C23A7A', 4),
    ...around(every(30), (index) =>
      grow(plate(index % 2 ? '#FF9AC8' : '#FF4D78', heart), index % 2 ? 0.75 : 1.15),
    ),
  ]),
  frame('confetti', 'Confetti', feasts, () => [
    ...hoop(gold, 3.4),
    ...around(
      every(12),
      (index) =>
        turn(
          box(
            [red, lime, '#19D3F0', gold, '#B58CFF'][index % 5]!,
            7,
            [9, 5, 12][index % 3]!,
            3,
            0.4,
          ),
          0,
          0,
          index * 37,
        ),
      avatar + 2 + 8,
    ),
  ]),
  frame('midnight_sparks', 'Midnight sparks', feasts, () => [
    ...hoop('#4A3A78', 4),
    ...around([90, 30, 150, 210, 330, 270], (index) => [
      ...every(45).flatMap((angle) =>
        turn(
          move(box({ glow: ['#FFE9A0', '#8FF0FF', '#FF9AC8'][index % 3]! }, 2.4, 8, 2, 0.3), 0, 11),
          0,
          0,
          angle,
        ),
      ),
      ...plate(
        { glow: '#FFFFFF' },
        star.map(([x, y]): Point => [x * 0.42, y * 0.42]),
        2,
      ),
    ]),
  ]),
];
