/*
 * Describes six frames with a street theme as rings, arcs and small solids set around the avatar.
 * Offsets from `avatar` set how far out a piece sits, and a move along z lifts it in front of the
 * ring behind it.
 */
import { lime } from '../../drawing/color.ts';
import { move, turn } from '../../solid/place.ts';
import { box } from '../../solid/solid.ts';
import type { Point } from '../shell.ts';
import {
  avatar,
  hoop,
  part,
  around,
  every,
  gem,
  plate,
  blast,
  frame,
  city,
  type Frame,
} from './pieces.ts';

/**
 * The eleven heights of `skyline_crown` pair with its eleven angles, the tallest at 90. In
 * `rain_gutter` the angles start at 200, so the remainder by 360 keeps the test for the lower side
 * right beyond a full turn. `night_metro` reads `from` as the middle of an arc: 22 gives 8 to 36,
 * which leaves room for the lamp at 45. The plates of `broken_sign` at 92, 336 and 38 cover the
 * breaks at 82 to 100, 330 to 340 and 35 to 45, since 395 is 35 again.
 */
export const cityFrames: readonly Frame[] = [
  frame('neon_halo', 'Neon halo', city, () => [
    ...hoop({ glow: lime }, 4),
    ...hoop('#2F4A3C', 3, avatar + 12),
    ...around([90, 210, 330], () => gem(lime, 16, 6)),
  ]),
  frame('skyline_crown', 'Skyline crown', city, () => [
    ...hoop('#5C78AC', 5),
    ...around(
      [24, 40, 54, 66, 78, 90, 102, 114, 126, 140, 156],
      (index) => [
        ...move(
          box('#7C96C4', 11, [13, 20, 15, 25, 19, 30, 21, 27, 16, 20, 13][index]!, 8, 1),
          0,
          3,
        ),
        ...move(box({ glow: index % 2 ? '#FFC6EF' : '#FFE3A8' }, 3, 5, 1, 0.2), 0, 3, 5),
      ],
      avatar - 4,
    ),
  ]),
  frame('traffic_loop', 'Traffic loop', city, () => [
    ...hoop('#27324A', 6),
    ...[10, 70, 150, 235, 300].flatMap((from) =>
      move(part({ glow: '#FF5C8E' }, from, from + 34, 2.6, avatar + 7), 0, 0, 5),
    ),
    ...[40, 110, 190, 270, 335].flatMap((from) =>
      move(part({ glow: '#8FF0FF' }, from, from + 30, 2.6, avatar), 0, 0, 5),
    ),
  ]),
  frame('rain_gutter', 'Rain gutter', city, () => [
    ...hoop('#4F6A94', 4.5),
    ...around(
      every(20, 200).filter((angle) => angle % 360 > 190 && angle % 360 < 350),
      (index) => turn(gem('#7DC8FF', index % 2 ? 13 : 9, 5), 0, 0, 0),
      avatar + 4,
    ),
    ...part({ glow: '#BFE6FF' }, 30, 150, 2.4, avatar + 8),
  ]),
  frame('night_metro', 'Night metro', city, () => [
    ...hoop('#2B3652', 7),
    ...every(45, 22).flatMap((from) =>
      move(part('#F5B740', from - 14, from + 14, 4.4, avatar + 4), 0, 0, 5),
    ),
    ...around(every(45), () => box({ glow: '#FFFFFF' }, 7, 7, 8, 1), avatar + 4),
  ]),
  frame('broken_sign', 'Broken sign', city, () => [
    ...part({ glow: '#FF7BC8' }, 100, 330, 4),
    ...part('#6A4A68', 340, 395, 3.4),
    ...part({ glow: '#FF7BC8' }, 45, 82, 4),
    ...around(
      [92, 336, 38],
      () =>
        plate(
          '#F5B740',
          blast.map(([x, y]): Point => [x * 0.7, y * 0.7]),
        ),
      avatar + 6,
    ),
  ]),
];
