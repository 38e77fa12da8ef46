import { both, move, turn } from '../solid/place.ts';
import { extrude, hull, loft, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import type { Outfit } from './outfit.ts';
import { disc, mark, pair, type Shell, shellBody } from './shell.ts';
import { ear, fin, skull, spike } from './skull.ts';

/** Helmets are about 2 wide and 2.4 high around the origin and look towards the viewer. */
export type Helmet = (outfit: Outfit) => Solid;

const circle = (radius: number, y: number, z = 0, steps = 20): Vector[] =>
  Array.from({ length: steps }, (_, step) => {
    const angle = (step / steps) * Math.PI * 2;
    return [Math.cos(angle) * radius, y, Math.sin(angle) * radius + z];
  });

const jaw = (paint: string): Solid =>
  hull(paint, [
    [-0.5, -0.45, 1],
    [0.5, -0.45, 1],
    [-0.72, -0.5, 0.6],
    [0.72, -0.5, 0.6],
    [-0.3, -1.2, 0.95],
    [0.3, -1.2, 0.95],
    [-0.5, -1.15, 0.3],
    [0.5, -1.15, 0.3],
    [0, -0.42, 1.2],
    [-0.22, -1, 1.12],
    [0.22, -1, 1.12],
  ]);

/** A soldier: one wide visor under a brow, a low comb. */
const trooper: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...jaw(second),
  ...mark(dark, skull, [
    [
      [-0.86, -0.34],
      [0.86, -0.34],
      [0.9, 0.36],
      [-0.9, 0.36],
    ],
  ]),
  ...mark(
    { glow },
    skull,
    [
      [
        [-0.3, -0.14],
        [0.3, -0.14],
        [0.8, 0.06],
        [0.8, 0.26],
        [-0.8, 0.26],
        [-0.8, 0.06],
      ],
    ],
    0.06,
  ),
  ...hull(main, [
    [-0.94, 0.36, 0.5],
    [0.94, 0.36, 0.5],
    [-0.5, 0.4, 1.14],
    [0.5, 0.4, 1.14],
    [0, 0.34, 1.28],
    [0, 0.74, 1.05],
    [-0.5, 0.72, 0.9],
    [0.5, 0.72, 0.9],
    [-0.9, 0.6, 0.4],
    [0.9, 0.6, 0.4],
  ]),
  ...both(ear(dark, 0.34, 0.2)),
  ...both(ear(second, 0.2, 0.28)),
  ...fin(
    second,
    [
      [0.8, 0.85],
      [0.6, 1.24],
      [-0.5, 1.4],
      [-1.1, 0.9],
      [-0.9, 0.6],
    ],
    0.2,
  ),
];

/** A heavy with bent horns over a T-shaped slit. */
const bull: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [
    [
      [-0.78, -0.06],
      [0.78, -0.06],
      [0.84, 0.4],
      [-0.84, 0.4],
    ],
    [
      [-0.2, -1],
      [0.2, -1],
      [0.24, 0],
      [-0.24, 0],
    ],
  ]),
  ...mark(
    { glow },
    skull,
    pair([
      [0.14, 0.02],
      [0.66, 0.14],
      [0.74, 0.34],
      [0.16, 0.18],
    ]),
    0.06,
  ),
  ...both(
    hull(second, [
      [0.2, -0.16, 1.12],
      [0.86, -0.1, 0.6],
      [0.28, -1.05, 1],
      [0.62, -0.95, 0.55],
      [0.56, -0.5, 1.08],
      [0.9, -0.4, 0.2],
      [0.62, -1, 0.2],
    ]),
  ),
  ...both(
    spike(
      second,
      [
        [0.7, 0.55, 0],
        [1.35, 0.75, 0.05],
        [1.75, 1.25, 0.2],
        [1.62, 1.85, 0.45],
      ],
      0.36,
    ),
  ),
  ...both(ear(dark, 0.42, 0.16, [0.74, 0.5, 0])),
];

/** A punk: goggles, a scarf over the mouth and a burning comb of spikes. */
const punk: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...loft(
    main,
    [
      { y: -1.25, w: 0.72, d: 0.8, z: 0.1 },
      { y: -0.75, w: 0.92, d: 1.06, z: 0.08 },
      { y: -0.12, w: 1.06, d: 1.22, z: 0.02 },
      { y: 0.02, w: 0.98, d: 1.12 },
    ],
    { sides: 12, power: 2.5 },
  ),
  ...both(
    move(
      turn(
        loft(
          second,
          [
            { y: 0, w: 0.4, d: 0.34 },
            { y: 0.3, w: 0.36, d: 0.3 },
          ],
          { sides: 10 },
        ),
        90,
        14,
      ),
      0.43,
      0.26,
      0.92,
    ),
  ),
  ...both(
    move(
      turn(
        loft(
          { glow },
          [
            { y: 0, w: 0.27, d: 0.22 },
            { y: 0.34, w: 0.25, d: 0.2 },
          ],
          { sides: 10 },
        ),
        90,
        14,
      ),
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

const pot: Shell = {
  rings: [
    { y: -1.2, w: 0.98, d: 1.05 },
    { y: -1.05, w: 1.02, d: 1.1 },
    { y: 0.9, w: 0.92, d: 1 },
    { y: 1.1, w: 0.78, d: 0.86 },
  ],
  options: { sides: 14, power: 2.3 },
};

/** A tinkerer under a welded bucket with a chimney. */
const bucket: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, pot),
  ...mark(second, pot, [
    [
      [-0.98, -1.02],
      [0.98, -1.02],
      [0.98, -0.82],
      [-0.98, -0.82],
    ],
    [
      [-0.16, -0.82],
      [0.16, -0.82],
      [0.16, 0.88],
      [-0.16, 0.88],
    ],
    [
      [-0.92, 0.04],
      [0.92, 0.04],
      [0.92, 0.52],
      [-0.92, 0.52],
    ],
  ]),
  ...mark(
    { glow },
    pot,
    pair([
      [0.24, 0.18],
      [0.76, 0.18],
      [0.76, 0.38],
      [0.24, 0.38],
    ]),
    0.07,
  ),
  ...mark(
    dark,
    pot,
    pair([
      [0.3, -0.6],
      [0.38, -0.6],
      [0.38, -0.15],
      [0.3, -0.15],
    ]),
    0.05,
  ),
  ...mark(
    dark,
    pot,
    pair([
      [0.5, -0.6],
      [0.58, -0.6],
      [0.58, -0.15],
      [0.5, -0.15],
    ]),
    0.05,
  ),
  ...move(
    loft(
      second,
      [
        { y: 0, w: 0.2, d: 0.2 },
        { y: 0.7, w: 0.2, d: 0.2 },
        { y: 0.72, w: 0.3, d: 0.3 },
        { y: 0.95, w: 0.3, d: 0.3 },
      ],
      { sides: 8 },
    ),
    0.42,
    0.95,
    -0.3,
  ),
  ...move(
    loft(
      { glow },
      [
        { y: 0, w: 0.19, d: 0.19 },
        { y: 0.03, w: 0.19, d: 0.19 },
      ],
      { sides: 8 },
    ),
    0.42,
    1.9,
    -0.3,
  ),
  ...both(ear(second, 0.22, 0.12, [0.92, 0.28, 0])),
];

/** A scout whose face is lost in a pointed hood. */
const hood: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...mark(
    { glow },
    skull,
    pair([
      [0.12, 0.02],
      [0.62, 0.2],
      [0.5, 0.34],
      [0.14, 0.2],
    ]),
    0.1,
  ),
  ...hull(second, [
    [-0.5, -0.3, 1.02],
    [0.5, -0.3, 1.02],
    [0, -0.18, 1.22],
    [0, -1.2, 1.05],
    [-0.55, -1, 0.6],
    [0.55, -1, 0.6],
  ]),
  ...both(
    hull(main, [
      [0.02, 1.05, 1.2],
      [0.02, 1.62, -0.35],
      [0.72, 0.45, 1.12],
      [1.24, 0.45, 0.1],
      [0.8, 1.25, 0.1],
      [0.85, 0.3, -0.9],
      [0.02, 0.9, -1.25],
      [0.5, 0.75, 1.15],
    ]),
  ),
  ...both(
    hull(main, [
      [0.72, 0.45, 1.12],
      [1.24, 0.45, 0.1],
      [0.92, -0.4, 0.95],
      [1.3, -0.7, 0],
      [0.62, -1.3, 0.85],
      [1.05, -1.45, -0.1],
      [0.85, 0.3, -0.9],
      [0.9, -1.4, -0.9],
    ]),
  ),
];

/** A lookout with a long beak and one round eye on each side. */
const raven: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...hull(second, [
    [-0.5, 0.06, 0.95],
    [0.5, 0.06, 0.95],
    [0, 0.3, 1.1],
    [0, -0.5, 2.1],
    [-0.42, -0.75, 0.9],
    [0.42, -0.75, 0.9],
    [0, -0.62, 1.9],
  ]),
  ...hull(dark, [
    [-0.4, -0.72, 0.9],
    [0.4, -0.72, 0.9],
    [0, -0.66, 1.7],
    [-0.34, -1.15, 0.85],
    [0.34, -1.15, 0.85],
    [0, -1, 1.2],
  ]),
  ...mark(dark, skull, pair(disc(0.52, 0.3, 0.36, 0.32))),
  ...mark({ glow }, skull, pair(disc(0.52, 0.3, 0.22, 0.2)), 0.07),
  ...both(
    hull(second, [
      [0.1, 0.66, 1],
      [0.85, 0.62, 0.5],
      [0.9, 0.85, 0.2],
      [0.1, 0.9, 0.85],
      [1.25, 1.25, -0.7],
      [0.95, 0.7, -0.4],
    ]),
  ),
  ...fin(
    main,
    [
      [0.5, 0.9],
      [0.2, 1.3],
      [-1.5, 1.75],
      [-1, 1.1],
      [-1.7, 1],
      [-0.9, 0.4],
    ],
    0.16,
  ),
];

/** A diver under glass with a ring that floats above. */
const globe: Shell = {
  rings: [-1.15, -0.95, -0.55, 0, 0.55, 0.95, 1.15].map((y) => {
    const w = Math.sqrt(Math.max(0.08, 1.35 - y * y));
    return { y, w, d: w };
  }),
  options: { sides: 18, power: 2 },
};
const halo: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, globe),
  ...mark(dark, globe, [disc(0, 0.02, 0.86, 0.74, 18)], 0.03),
  ...mark({ glow }, globe, pair(disc(0.34, 0.06, 0.13, 0.25, 12)), 0.07),
  ...loft(
    second,
    [
      { y: -1.25, w: 0.86, d: 0.86 },
      { y: -0.95, w: 0.96, d: 0.96 },
      { y: -0.85, w: 0.86, d: 0.86 },
    ],
    { sides: 14 },
  ),
  ...both(ear(second, 0.36, 0.24, [1.04, 0, 0])),
  ...turn(move(tube({ glow }, circle(0.78, 0), 0.075, { closed: true, sides: 6 }), 0, 1.62), -12),
];

/** A racer: a visor like a bow wave, and fins that sweep back. */
const keel: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(
    dark,
    skull,
    pair([
      [0, -0.5],
      [0.9, 0.1],
      [0.96, 0.56],
      [0, 0.12],
    ]),
  ),
  ...mark(
    { glow },
    skull,
    pair([
      [0, -0.3],
      [0.84, 0.24],
      [0.86, 0.42],
      [0, -0.06],
    ]),
    0.07,
  ),
  ...hull(second, [
    [-0.46, -0.62, 1],
    [0.46, -0.62, 1],
    [0, -0.56, 1.3],
    [0, -1.15, 1.15],
    [-0.55, -1.05, 0.7],
    [0.55, -1.05, 0.7],
  ]),
  ...both(
    hull(second, [
      [0.8, 0.15, 0.5],
      [0.92, -0.45, 0.3],
      [1.08, -0.1, 0.1],
      [1.5, 0.95, -1.2],
      [1.3, 0.2, -0.9],
      [0.85, 0.1, -0.5],
    ]),
  ),
  ...fin(
    second,
    [
      [0.95, 0.62],
      [0.5, 1.32],
      [-1.7, 1.85],
      [-1.1, 1.1],
      [-0.9, 0.4],
    ],
    0.2,
  ),
];

/** A tinker of small machines: tall ears that listen, two round lamps for eyes. */
const lynx: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [
    [
      [-0.8, -0.34],
      [0.8, -0.34],
      [0.9, 0.1],
      [0.78, 0.46],
      [-0.78, 0.46],
      [-0.9, 0.1],
    ],
  ]),
  ...mark({ glow }, skull, pair(disc(0.42, 0.08, 0.2, 0.24)), 0.07),
  ...hull(second, [
    [-0.36, -0.42, 1.05],
    [0.36, -0.42, 1.05],
    [0, -0.36, 1.24],
    [0, -0.95, 1.15],
    [-0.5, -0.85, 0.8],
    [0.5, -0.85, 0.8],
  ]),
  ...both(
    hull(main, [
      [0.22, 0.85, 0.4],
      [0.95, 0.5, 0.3],
      [0.9, 0.5, -0.35],
      [0.3, 0.9, -0.3],
      [1.05, 1.95, -0.05],
    ]),
  ),
  ...both(
    hull(second, [
      [0.4, 0.9, 0.45],
      [0.85, 0.66, 0.4],
      [0.96, 1.7, 0.06],
      [0.6, 0.8, 0.1],
    ]),
  ),
  ...both(ear(second, 0.3, 0.18, [0.92, -0.05, 0])),
];

/** A fire fighter gone over to the fire: mask, two filters, a crest of flames. */
const mask: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(main, skull),
  ...mark(dark, skull, [
    [
      [-0.82, -0.5],
      [0.82, -0.5],
      [0.92, 0.3],
      [0.6, 0.52],
      [-0.6, 0.52],
      [-0.92, 0.3],
    ],
  ]),
  ...mark(
    { glow },
    skull,
    pair([
      [0.1, 0],
      [0.3, -0.12],
      [0.66, -0.06],
      [0.78, 0.2],
      [0.6, 0.36],
      [0.16, 0.26],
    ]),
    0.07,
  ),
  ...hull(dark, [
    [-0.42, -0.2, 1.1],
    [0.42, -0.2, 1.1],
    [-0.4, -1, 1.1],
    [0.4, -1, 1.1],
    [-0.26, -0.45, 1.5],
    [0.26, -0.45, 1.5],
    [-0.26, -0.85, 1.48],
    [0.26, -0.85, 1.48],
  ]),
  ...both(
    move(
      turn(
        loft(
          second,
          [
            { y: 0, w: 0.34, d: 0.34 },
            { y: 0.5, w: 0.36, d: 0.36 },
            { y: 0.56, w: 0.26, d: 0.26 },
          ],
          { sides: 10 },
        ),
        62,
        52,
      ),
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
const crescent: Helmet = ({ main, second, dark, glow }) => [
  ...shellBody(dark, skull),
  ...loft(
    main,
    [
      { y: 0.3, w: 1.3, d: 1.4, z: -0.1 },
      { y: 0.42, w: 1.12, d: 1.26 },
      { y: 0.8, w: 0.98, d: 1.1 },
      { y: 1.15, w: 0.6, d: 0.7 },
      { y: 1.25, w: 0.2, d: 0.24 },
    ],
    { sides: 14 },
  ),
  ...both(
    hull(main, [
      [0.95, 0.45, 0.5],
      [1.35, 0.3, -0.4],
      [1.1, -0.75, 0.2],
      [1.4, -0.95, -0.6],
      [0.9, 0.2, -0.9],
      [0.9, -0.9, -0.9],
    ]),
  ),
  ...mark(
    { glow },
    skull,
    pair([
      [0.14, -0.06],
      [0.7, 0.1],
      [0.66, 0.22],
      [0.16, 0.1],
    ]),
    0.05,
  ),
  ...hull(second, [
    [-0.7, -0.3, 0.9],
    [0.7, -0.3, 0.9],
    [0, -0.12, 1.28],
    [-0.5, -1.05, 0.85],
    [0.5, -1.05, 0.85],
    [0, -1.25, 1.1],
    [0, -0.7, 1.2],
  ]),
  ...both(
    move(
      extrude(
        second,
        [
          [0, 0],
          [0.3, 0.1],
          [0.85, 0.5],
          [1.05, 1.25],
          [0.6, 0.72],
          [0, 0.42],
        ],
        0.12,
        0.03,
      ),
      0,
      0.66,
      1.12,
    ),
  ),
];

/** A walking lantern: a flame behind bars. */
const lantern: Helmet = ({ main, second, dark, glow }) => [
  ...loft(
    { glow },
    [
      { y: -0.8, w: 0.5, d: 0.5 },
      { y: -0.3, w: 0.72, d: 0.72 },
      { y: 0.3, w: 0.56, d: 0.56 },
      { y: 0.9, w: 0.1, d: 0.1 },
    ],
    { sides: 12 },
  ),
  ...Array.from({ length: 8 }, (_, index) => {
    const angle = ((index + 0.5) / 8) * Math.PI * 2;
    const [x, z] = [Math.cos(angle) * 0.95, Math.sin(angle) * 0.95];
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
  ...loft(
    main,
    [
      { y: -1.25, w: 0.7, d: 0.7 },
      { y: -1.1, w: 0.98, d: 0.98 },
      { y: -0.8, w: 0.98, d: 0.98 },
      { y: -0.72, w: 0.86, d: 0.86 },
    ],
    { sides: 12 },
  ),
  ...loft(
    main,
    [
      { y: 0.68, w: 1.12, d: 1.12 },
      { y: 0.8, w: 1.16, d: 1.16 },
      { y: 1.15, w: 0.66, d: 0.66 },
      { y: 1.4, w: 0.36, d: 0.36 },
    ],
    { sides: 12 },
  ),
  ...move(turn(tube(second, circle(0.3, 0, 0, 14), 0.07, { closed: true, sides: 6 }), 90), 0, 1.66),
  ...loft(
    second,
    [
      { y: -0.06, w: 1.1, d: 1.1 },
      { y: 0.06, w: 1.1, d: 1.1 },
    ],
    { sides: 16 },
  ).filter((face) => Math.abs(face.points[0]![1] - face.points[2]![1]) > 0.05),
];

export const helmets = {
  punk,
  bucket,
  hood,
  bull,
  raven,
  trooper,
  halo,
  keel,
  lynx,
  mask,
  crescent,
  lantern,
};
