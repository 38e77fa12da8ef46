import { gold, lime, red } from '../drawing/color.ts';
import { both, grow, move, turn } from '../solid/place.ts';
import { box, extrude, hull, loft, type Paint, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import { outfits } from './outfit.ts';
import type { Point } from './shell.ts';
import { spike } from './skull.ts';
import { weapons } from './weapons.ts';

/** Frames are 256 wide around the middle; the avatar fills a circle of this radius. */
const avatar = 106;

const bow = (radius: number, from: number, to: number): Vector[] => {
  const steps = Math.max(2, Math.ceil(Math.abs(to - from) / 6));
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius, 0];
  });
};
const hoop = (paint: Paint, thick: number, radius = avatar + 3): Solid =>
  tube(paint, bow(radius, 0, 360).slice(0, -1), thick * 1.25, { closed: true, sides: 6 });
const part = (paint: Paint, from: number, to: number, thick: number, radius = avatar + 3): Solid =>
  tube(paint, bow(radius, from, to), thick * 1.25, { sides: 6 });

/** Things stood on the rim: they look outwards, degrees count from the right, counter-clockwise. */
const stand = (solid: Solid, degrees: number, radius = avatar + 1): Solid =>
  turn(move(grow(solid, 1.35), 0, radius, 6), 0, 0, degrees - 90);
const around = (
  angles: readonly number[],
  make: (index: number) => Solid,
  radius?: number,
): Solid => angles.flatMap((degrees, index) => stand(make(index), degrees, radius));
const every = (step: number, from = 0): number[] =>
  Array.from({ length: Math.floor(360 / step) }, (_, index) => from + index * step);

const gem = (paint: Paint, high: number, wide: number): Solid =>
  loft(
    paint,
    [
      { y: -high * 0.5, w: 0.5, d: 0.5 },
      { y: -high * 0.1, w: wide, d: wide },
      { y: high, w: 0.5, d: 0.5 },
    ],
    { sides: 5 },
  );
const plate = (paint: Paint, outline: readonly Point[], depth = 6): Solid =>
  extrude(paint, outline, depth, 1.4);

const heart: Point[] = [
  [0, -11],
  [11, 0],
  [12, 7],
  [7, 11],
  [2, 9],
  [0, 6],
  [-2, 9],
  [-7, 11],
  [-12, 7],
  [-11, 0],
];
const bolt: Point[] = [
  [-7, -16],
  [4, -2],
  [0, 0],
  [8, 14],
  [-5, 3],
  [0, 1],
];
const leaf: Point[] = [
  [0, -4],
  [7, 4],
  [5, 13],
  [0, 20],
  [-5, 13],
  [-7, 4],
];
const star: Point[] = Array.from({ length: 10 }, (_, index): Point => {
  const [angle, reach] = [(index / 10) * Math.PI * 2 + Math.PI / 2, index % 2 ? 5 : 12];
  return [Math.cos(angle) * reach, Math.sin(angle) * reach];
});
const blast = star.map(([x, y]): Point => [x * 0.75, y * 1.25]);

interface Frame {
  readonly id: string;
  readonly name: string;
  readonly collection: string;
  readonly solid: () => Solid;
}

const [city, arena, elements, feasts] = [
  'City lights',
  'Arena gear',
  'Elements',
  'Feasts and seasons',
];

const frame = (
  id: string,
  name: string,
  collection: string | undefined,
  solid: () => Solid,
): Frame => ({
  id,
  name,
  collection: collection!,
  solid,
});

export const frames: readonly Frame[] = [
  frame('neon_halo', 'Neon halo', city, () => [
    ...hoop({ glow: lime }, 4),
    ...hoop('#2F4A3C', 3, avatar + 12),
    ...around([90, 210, 330], () => gem(lime, 16, 6)),
  ]),
  frame('skyline_crown', 'Skyline crown', city, () => [
    ...hoop('#3A4C6E', 5),
    ...around(
      [24, 40, 54, 66, 78, 90, 102, 114, 126, 140, 156],
      (index) => [
        ...move(
          box('#4A5C7E', 11, [13, 20, 15, 25, 19, 30, 21, 27, 16, 20, 13][index]!, 8, 1),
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
      part({ glow: '#FF5C8E' }, from, from + 34, 2.6, avatar + 7).flatMap((face) =>
        move([face], 0, 0, 5),
      ),
    ),
    ...[40, 110, 190, 270, 335].flatMap((from) =>
      part({ glow: '#8FF0FF' }, from, from + 30, 2.6, avatar).flatMap((face) =>
        move([face], 0, 0, 5),
      ),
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
      part('#F5B740', from - 14, from + 14, 4.4, avatar + 4).flatMap((face) =>
        move([face], 0, 0, 5),
      ),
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
  frame('anvil_horns', 'Anvil horns', arena, () => [
    ...hoop('#3F6CB8', 6),
    ...both(
      spike(
        '#C9D6EC',
        [
          [52, 78, 6],
          [84, 86, 10],
          [108, 102, 10],
          [112, 126, 12],
        ],
        21,
      ),
    ),
    ...around([90], () => [
      ...plate('#C9D6EC', [
        [-14, -8],
        [14, -8],
        [18, 8],
        [0, 17],
        [-18, 8],
      ]),
      ...move(box({ glow: '#BFD8FF' }, 10, 4, 2, 0.4), 0, 4, 4),
    ]),
  ]),
  frame('lynx_ears', 'Lynx ears', arena, () => [
    ...hoop('#D5E3EA', 5),
    ...both([
      ...hull('#D5E3EA', [
        [34, 98, 8],
        [82, 66, 8],
        [34, 98, -4],
        [82, 66, -4],
        [88, 124, 0],
      ]),
      ...hull('#4FC3B8', [
        [46, 96, 9],
        [78, 76, 9],
        [84, 114, 4],
      ]),
    ]),
    ...part({ glow: '#7DF0FF' }, 215, 325, 2.6, avatar + 7),
  ]),
  frame('headset', 'Team headset', arena, () => [
    ...part('#8FA3C4', 0, 180, 7, avatar + 6),
    ...part('#3A4766', 180, 360, 2.4),
    ...both(move(box('#4A5C7E', 22, 50, 20, 5), 112, -4, 4)),
    ...both(move(box({ glow: lime }, 4, 26, 4, 0.6), 122, -4, 8)),
    ...tube(
      '#8FA3C4',
      [
        [-108, -26, 8],
        [-92, -72, 10],
        [-52, -102, 12],
      ],
      3.4,
      { sides: 6 },
    ),
    ...move(box({ glow: red }, 16, 10, 10, 3), -48, -104, 14),
  ]),
  frame('crossed_blades', 'Crossed blades', arena, () => {
    const blade = move(
      grow(turn(weapons.blade({ ...outfits.pyro, dark: '#5A3A3A' }), 0, 90), 1.75),
      0,
      -70,
    );
    return [
      ...hoop('#C4582E', 6),
      ...[1, -1].flatMap((side) => move(turn(blade, 0, 0, side * 74), 0, -86, 14 + side * 4)),
      ...around([90], () => gem(gold, 15, 8)),
    ];
  }),
  frame('drone_orbit', 'Drone orbit', arena, () => [
    ...hoop('#3A4766', 3.4),
    ...part({ glow: '#9BE0FF' }, 60, 200, 2, avatar + 9),
    ...around(
      [48, 168, 288],
      (index) => [
        ...loft(
          ['#F5B740', '#5B9BFF', '#48D98A'][index]!,
          [
            { y: -11, w: 6, d: 6 },
            { y: -5, w: 12, d: 12 },
            { y: 5, w: 12, d: 12 },
            { y: 11, w: 6, d: 6 },
          ],
          { sides: 10 },
        ),
        ...move(box('#16203A', 13, 11, 4, 3), 0, 0, 11),
        ...move(box({ glow: '#FFFFFF' }, 6, 6, 3, 1), 0, 0, 13),
      ],
      avatar + 3,
    ),
  ]),
  frame('target_lock', 'Target lock', arena, () => [
    ...[45, 135, 225, 315].flatMap((middle) => part({ glow: red }, middle - 26, middle + 26, 4)),
    ...around([0, 90, 180, 270], () =>
      plate('#FFB0BC', [
        [-6, 12],
        [0, -12],
        [6, 12],
      ]),
    ),
  ]),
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
        loft(
          index > 2 ? '#A9B6D6' : '#7C8AB0',
          [
            { y: -9, w: 10, d: 9 },
            { y: 0, w: 17, d: 12 },
            { y: 9, w: 10, d: 9 },
          ],
          { sides: 9 },
        ),
      avatar - 4,
    ),
    ...around([20, 160, 235, 305], () => plate({ glow: '#FFE45C' }, bolt)),
  ]),
  frame('high_tide', 'High tide', elements, () => [
    ...hoop('#2C86C8', 5),
    ...around(every(30, 10), (index) =>
      plate(index % 2 ? '#4FC3FF' : '#A8E8FF', [
        [-17, -5],
        [15, -5],
        [18, 4],
        [10, 2],
        [6, 9],
        [12, 15],
        [0, 15],
        [-9, 7],
      ]),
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
        () =>
          plate(
            '#FF9AC8',
            [
              [-4, -2],
              [4, -2],
              [4, 4],
              [0, 7],
              [-4, 4],
            ],
            4,
          ),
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
  frame('pumpkin_night', 'Pumpkin night', feasts, () => [
    ...hoop('#5A3A78', 5),
    ...every(60, 30).flatMap((from) => part({ glow: '#C98CFF' }, from, from + 22, 2.4, avatar + 8)),
    ...around(
      [270, 225, 315],
      (index) => {
        const size = index ? 0.8 : 1.2;
        return turn(
          grow(
            [
              ...[-8, 0, 8].flatMap((x) =>
                move(
                  loft(
                    '#F58A2E',
                    [
                      { y: -12, w: 5, d: 7 },
                      { y: 0, w: 9, d: 12 },
                      { y: 12, w: 5, d: 7 },
                    ],
                    { sides: 8 },
                  ),
                  x,
                  0,
                ),
              ),
              ...move(box('#6CA03A', 4, 8, 4), 0, 14),
              ...both(
                move(
                  plate(
                    { glow: '#FFE9A0' },
                    [
                      [-3, -2],
                      [4, -2],
                      [2, 4],
                    ],
                    2,
                  ),
                  6,
                  2,
                  12,
                ),
              ),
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
