import { xyz } from '../drawing/points.ts';
import {
  front,
  ink,
  stone,
  peel,
  battery,
  pad,
  cup,
  snail,
  duck,
  bomb,
  clock,
  phone,
  bone,
  signal,
  cactus,
} from '../parts/junk.ts';
import { line } from '../parts/lines.ts';
import { crack } from '../parts/stones.ts';
import { grow, move, turn } from '../solid/place.ts';
import { hull, type Solid } from '../solid/solid.ts';

/** Things that end a match, each before its own stone. */
export const funnyStones: readonly Solid[] = [
  [
    ...stone('round', 'grey', 4),
    ...move(grow(peel, 1.25), 0.25, -0.05, 1.35),
    ...line(
      ink,
      [
        [-0.5, 1.7],
        [0.5, 1.7],
      ],
      0.12,
      front,
    ),
    ...line(
      ink,
      [
        [-0.35, 1.4],
        [0.35, 1.4],
      ],
      0.12,
      front,
    ),
  ],
  [...stone('square', 'blue'), ...move(grow(battery, 1.1), 0, 1.4, 0.3), ...crack(0.5, 0.85)],
  [...stone('round', 'plum'), ...move(turn(grow(pad, 1.05), -12, 0, -10), 0, 0.75, 0.95)],
  [
    ...stone('shoulders', 'sand', -4),
    ...move(turn(grow(cup, 1.15), 0, 0, -78), -0.35, 0.22, 1.15),
    ...move(
      hull('#5A3220', xyz('0 0 0, 0.7 0 0.3, 0.9 0 -0.1, 0.3 0 -0.3, 0.5 0.05 0')),
      0.6,
      -0.02,
      1.2,
    ),
  ],
  [...stone('gothic', 'green'), ...move(grow(snail, 1.15), 0, 0.02, 1.15)],
  [...stone('square', 'grey', 3), ...move(grow(duck, 1.1), 0, 0.42, 1.2)],
  [...stone('broken', 'sand'), ...move(grow(bomb, 1.15), 0.15, 0.62, 1.15)],
  [...stone('round', 'blue'), ...move(grow(clock, 1.12), 0, 1.35, 0.5)],
  [...stone('gothic', 'plum'), ...move(turn(phone, -10, 0, 12), 0.05, 0.95, 0.8)],
  [...stone('square', 'green'), ...move(bone, 0, 1.4)],
  [...stone('round', 'sand'), ...move(signal, 0, 1.1)],
  [...stone('shoulders', 'grey'), ...move(grow(cactus, 1.1), 0, -0.1, 1.05)],
];
