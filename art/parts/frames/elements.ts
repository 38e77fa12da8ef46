/*
 * Describes six frames with themes from nature, each a plain ring with pieces repeated around it.
 * The builders take variety from remainders of `index` instead of random numbers, so the same ring
 * comes out each time.
 */
import { gold, lime } from '../../drawing/color.ts';
import { xy } from '../../drawing/points.ts';
import { move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { box, hull, loft } from '../../solid/solid.ts';
import {
  avatar,
  hoop,
  around,
  every,
  gem,
  plate,
  bolt,
  leaf,
  frame,
  elements,
  type Frame,
} from './pieces.ts';

/**
 * In `ember_ring` colour repeats after 3 pieces, height after 4 and lean after 2, so the whole
 * pattern repeats only after 12. The last two clouds of `thunderhead`, at 76 and 104, fill the
 * spaces between the first three, and `index > 2` makes them paler. `wild_vine` nests `around`:
 * the inner call sets five petals at radius 4, the outer one carries the whole flower to the ring.
 * The angles of `shard_bloom` and its two lists of sizes belong together by position, ten each, so
 * they must be reordered as one.
 */
export const elementFrames: readonly Frame[] = [
  frame('ember_ring', 'Ember ring', elements, () => [
    ...hoop('#B0432A', 6),
    ...around(every(18), (index) =>
      hull([{ glow: '#FFD27A' }, '#FF6A2B', '#F0902E'][index % 3]!, [
        [-8, -4, 0],
        [8, -4, 0],
        [0, -4, 6],
        [0, 0, -6],
        [index % 2 ? 5 : -4, [14, 10, 13, 9][index % 4]!, 0],
      ]),
    ),
  ]),
  frame('first_frost', 'First frost', elements, () => [
    ...hoop('#BFEFFF', 5),
    ...around(every(15, 7), (index) =>
      turn(
        gem(index % 3 ? '#8FDCF8' : '#FFFFFF', [12, 8, 10, 14][index % 4]!, 5),
        0,
        0,
        [-14, 10, 0][index % 3]!,
      ),
    ),
  ]),
  frame('thunderhead', 'Thunderhead', elements, () => [
    ...hoop('#4A5478', 6),
    ...around(
      [62, 90, 118, 76, 104],
      (index) =>
        loft(index > 2 ? '#A9B6D6' : '#7C8AB0', rings('-9 10 9, 0 17 12, 9 10 9'), { sides: 9 }),
      avatar - 4,
    ),
    ...around([20, 160, 235, 305], () => plate({ glow: '#FFE45C' }, bolt)),
  ]),
  frame('high_tide', 'High tide', elements, () => [
    ...hoop('#2C86C8', 5),
    ...around(every(30, 10), (index) =>
      plate(
        index % 2 ? '#4FC3FF' : '#A8E8FF',
        xy('-17 -5, 15 -5, 18 4, 10 2, 6 9, 12 15, 0 15, -9 7'),
      ),
    ),
  ]),
  frame('wild_vine', 'Wild vine', elements, () => [
    ...hoop('#4A7A3C', 4),
    ...around(every(24, 4), (index) =>
      turn(plate(index % 2 ? '#8CC63A' : '#5FA34A', leaf, 4), 0, 0, index % 2 ? 42 : -42),
    ),
    ...around([130, 250, 20], () => [
      ...around(
        [0, 72, 144, 216, 288],
        () => plate('#FF9AC8', xy('-4 -2, 4 -2, 4 4, 0 7, -4 4'), 4),
        4,
      ),
      ...move(box(gold, 6, 6, 6, 2), 0, 0, 8),
    ]),
  ]),
  frame('shard_bloom', 'Shard bloom', elements, () => [
    ...hoop('#3A5A34', 5),
    ...around(
      [90, 68, 112, 48, 132, 270, 250, 290, 0, 180],
      (index) =>
        gem(
          index % 3 ? '#8CC63A' : lime,
          [16, 14, 14, 12, 12, 15, 12, 12, 11, 11][index]!,
          [9, 7, 7, 6, 6, 8, 5, 5, 5, 5][index]!,
        ),
      avatar + 2,
    ),
  ]),
];
