/*
 * Builds the pieces of a player's armour from hulls, lofts and boxes, coloured by an `Outfit`. The
 * torso and its backpack use heights above the floor. Limb pieces are modelled along y from 0 to
 * the distance between their two ends and then handed to `along` with those ends and a front.
 * Shoulder, boot and hip pieces stay around their own origin, so the caller has to place them.
 */
import { xyz } from '../drawing/points.ts';
import { along, both, grow, mirror, move, turn } from '../solid/place.ts';
import { box, hull, loft, type Ring, type Solid } from '../solid/solid.ts';
import { type Vector, length, subtract } from '../solid/vector.ts';
import { glove, grips } from './hands.ts';
import type { Outfit } from './outfit.ts';

/** Armour is in centimetres; a player stands on 0 and is about 188 high. */
const ring = (y: number, w: number, d = w, z = 0): Ring => ({ y, w, d, z });

/** From the belt to the collar. */
export function torso(outfit: Outfit): Solid {
  // The dark core runs unbroken from 92 to 166, so the gaps between the plates show a body and not
  // a hole. The two rows of belly plates overlap slightly: the upper reaches down to 112, the
  // lower up to 112.5.
  const { main, second, dark, glow } = outfit;
  return [
    ...loft(
      dark,
      [
        ring(92, 15, 10),
        ring(106, 14, 10),
        ring(120, 17, 11.5),
        ring(138, 23, 13, -1),
        ring(150, 18, 10, -2),
        ring(156, 9, 8, -1),
        ring(166, 7.4, 7.6),
      ],
      { sides: 14, power: 2.6 },
    ),
    ...both(chestPlate(main)),
    ...both(
      hull(
        second,
        xyz(`
        2 123 14, 13.5 121 10, 3 114 13, 12.5 112 10, 2 123 4, 16 119 2, 3 114 4, 15 112 2
      `),
      ),
    ),
    ...both(
      hull(
        main,
        xyz(`
        2 112.5 13, 11 111 10, 2.5 104 12.6, 11.5 103 10, 2 112 4, 14.5 110 2, 2 104 4,
        14.8 103 2
      `),
      ),
    ),
    ...move(box({ glow }, 2.4, 7, 1.4, 0.3), 0, 139, 15.4),
    ...loft(second, [ring(147, 15.5, 12.5, -1.5), ring(155, 14, 12, -1), ring(159, 12, 11, -1)], {
      sides: 12,
    }),
    ...loft(
      dark,
      [ring(95, 17.4, 12.6), ring(97, 18, 13), ring(101, 17.4, 12.4), ring(102, 16, 11.5)],
      { sides: 14, power: 2.8 },
    ),
    ...move(box(second, 8, 7, 3), 0, 98, 13),
    ...both(move(box(main, 6, 7.5, 4), 12, 96.5, 10.6)),
    ...backpack(outfit),
  ];
}

/**
 * Every x is at least 1.6, so this is one half of the chest. Mirrored, the halves leave a slot 3.2
 * wide in the middle, where the torso puts its 2.4 wide light.
 */
const chestPlate = (paint: string): Solid =>
  hull(
    paint,
    xyz(`
    1.6 150 10.5, 16.5 151 6.5, 1.6 138 17, 20 138 11, 1.6 125 14.5, 15 122.5 10, 18 127 -2,
    21 147 -2, 1.6 125 4, 1.6 150 4
  `),
  );

/**
 * Negative z is the back. The layers sit at -17, -22 and -23, with the lights furthest out at
 * -24.6 and -27; a panel moved back needs its light moved too, or it will cover it.
 */
function backpack({ main, second, dark, glow }: Outfit): Solid {
  return [
    ...move(box(main, 27, 30, 10, 3), 0, 134, -17),
    ...move(box(second, 17, 13, 5, 1.6), 0, 139, -22),
    ...both(move(box(dark, 7, 32, 8, 2), 11, 133, -23)),
    ...both(move(box({ glow }, 2.4, 14, 1, 0.2), 11, 136, -27)),
    ...move(box({ glow }, 9, 2.2, 1, 0.2), 0, 139, -24.6),
  ];
}

/** Covers the left shoulder of the picture's right side; mirror it for the other. */
export function pauldron({ main, second, glow }: Outfit): Solid {
  // Points come in pairs with z and -z, so front and back match; change both of a pair. The lower
  // plate starts at -5 and -6, above the shell's lowest edge at -8, which leaves no gap.
  return [
    ...hull(
      main,
      xyz(`
      -9 6 8, -9 6 -8, -3 10 6, -3 10 -6, 8 7 7, 8 7 -7, 12 1 9, 12 1 -9, 11 -8 8.5,
      11 -8 -8.5, -7 -4 11, -7 -4 -11, 4 -7 11.5, 4 -7 -11.5, 5 2 11.5, 5 2 -11.5
    `),
    ),
    ...hull(
      second,
      xyz(`
      10.6 -6 8, 10.6 -6 -8, 9.5 -14 6.5, 9.5 -14 -6.5, -4 -5 10, -4 -5 -10, 0 -13 8.5,
      0 -13 -8.5
    `),
    ),
    ...move(box({ glow }, 1, 1.6, 8, 0.2), 12, -2, 0),
  ];
}

export function upperArm({ main, dark }: Outfit, from: Vector, to: Vector, front: Vector): Solid {
  // Heights are shares of the arm's length while widths stay fixed, so a pose stretches the shell
  // without thickening it. At a length of 30 the shell runs from 9 to 24.6.
  const long = length(subtract(to, from));
  return along(
    [
      ...loft(dark, [ring(0, 6), ring(long * 0.5, 6), ring(long, 4.6)], { sides: 10 }),
      ...loft(
        main,
        [
          ring(long * 0.3, 6.4),
          ring(long * 0.4, 7.4),
          ring(long * 0.78, 6.6),
          ring(long * 0.82, 5.6),
        ],
        { sides: 8, power: 2.8 },
      ),
    ],
    from,
    to,
    front,
  );
}

export function foreArm(
  { main, second, dark, glow }: Outfit,
  from: Vector,
  to: Vector,
  front: Vector,
): Solid {
  // Fixed heights near the elbow are mixed with shares further on: at a length of 26 the shell's
  // rings lie at 2, 5, 14.3, 23.4 and 26. Below a length of about 9.1 the third would drop under
  // the second.
  const long = length(subtract(to, from));
  return along(
    [
      ...loft(dark, [ring(-3, 4), ring(0, 5.6), ring(4, 5)], { sides: 8 }),
      ...loft(
        main,
        [ring(2, 5.4), ring(5, 7.6), ring(long * 0.55, 7), ring(long * 0.9, 5.2), ring(long, 4.6)],
        { sides: 8, power: 2.8 },
      ),
      ...move(box(second, 8, long * 0.5, 4, 1.2), 0, long * 0.48, 5.4),
      ...move(box({ glow }, 1.4, long * 0.26, 1, 0.2), 0, long * 0.5, 7.4),
    ],
    from,
    to,
    front,
  );
}

/** A closed hand around something; `front` is where its palm looks. */
export function fist(
  outfit: Outfit,
  at: Vector,
  from: Vector,
  front: Vector,
  isLeft = false,
): Solid {
  // The shift happens in the hand's own space, before mirroring and placing, so both hands get the
  // same offset along the arm.
  const right = move(glove(outfit, grips.fist), 0, 6);
  // Continues the line from `from` through `at` by the same distance: from (0, 100, 0) and at (10,
  // 80, 0) give (20, 60, 0). The two must differ, or the hand has no direction.
  const aim: Vector = [at[0] * 2 - from[0], at[1] * 2 - from[1], at[2] * 2 - from[2]];
  return along(grow(isLeft ? mirror(right) : right, 1.05), at, aim, front);
}

export function thigh(
  { main, second, dark }: Outfit,
  from: Vector,
  to: Vector,
  front: Vector,
): Solid {
  // The shell ends at 0.7 of the length, leaving the dark core bare towards the knee: at a length
  // of 44 it covers 4 to 30.8.
  const long = length(subtract(to, from));
  return along(
    [
      ...loft(dark, [ring(-5, 8.5), ring(4, 10.4), ring(long * 0.6, 8.6), ring(long, 6.4)], {
        sides: 10,
      }),
      ...loft(
        main,
        [ring(4, 9.6, 10), ring(8, 11.4, 11.6), ring(long * 0.62, 9.6), ring(long * 0.7, 8)],
        { sides: 8, power: 2.7 },
      ),
      ...move(box(second, 9, long * 0.32, 4, 1.3), 0, long * 0.38, 9.6),
    ],
    from,
    to,
    front,
  );
}

export function shin(
  { main, second, dark, glow }: Outfit,
  from: Vector,
  to: Vector,
  front: Vector,
): Solid {
  // The knee cap has fixed points from -9 to 7 around `from`, so it keeps its size whatever the
  // length and reaches back over the thigh's end. The shell starts at 6, just under its edge. The
  // small negative z values push the calf backwards.
  const long = length(subtract(to, from));
  return along(
    [
      ...loft(dark, [ring(-4, 6), ring(3, 6.8), ring(long, 5)], { sides: 8 }),
      ...hull(
        second,
        xyz(`
        -6 -7 5, 6 -7 5, -4 -9 8, 4 -9 8, -6 4 7, 6 4 7, 0 -2 11, -3 7 8, 3 7 8, -6 0 2, 6 0 2
      `),
      ),
      ...loft(
        main,
        [
          ring(6, 7),
          ring(10, 9, 9.4, -0.5),
          ring(long * 0.55, 8.4, 8.8, -0.8),
          ring(long * 0.86, 6.4),
          ring(long * 0.92, 6.8, 7),
        ],
        { sides: 8, power: 2.7 },
      ),
      ...move(box({ glow }, 1.4, long * 0.3, 1, 0.2), 0, long * 0.42, 8.6),
    ],
    from,
    to,
    front,
  );
}

/** A boot whose ankle is at the origin and whose toes look along z. */
export const boot = ({ second, dark }: Outfit): Solid => [
  ...hull(
    second,
    xyz(`
    -5 3 -5, 5 3 -5, -5 3 5, 5 3 5, -6 -5 -7, 6 -5 -7, -6.4 -5 13, 6.4 -5 13, -4 -1 14,
    4 -1 14, -4 -5 17, 4 -5 17
  `),
  ),
  ...hull(
    dark,
    xyz(`
    -6.4 -5 -7.6, 6.4 -5 -7.6, -6.8 -5 13.6, 6.8 -5 13.6, -4.2 -5 17.6, 4.2 -5 17.6,
    -6.2 -8.5 -7, 6.2 -8.5 -7, -6.4 -8.5 13, 6.4 -8.5 13, -4 -8.5 17, 4 -8.5 17
  `),
  ),
];

/**
 * The single point at -16 draws the plate to a tip. The badge is turned before it is moved, so the
 * turn does not shift its position; at y -4 the outer face, running from x 2 at 5 to x 5 at -12,
 * lies at about 3.6, which is where the badge goes.
 */
export const hipPlate = ({ main, second }: Outfit): Solid => [
  ...hull(
    main,
    xyz(`
    -4 4 4, -4 4 -6, 2 5 4, 2 5 -6, 5 -12 6, 5 -12 -7, -1 -12 6, -1 -12 -7, 3 -16 0
  `),
  ),
  ...move(turn(box(second, 1.4, 6, 6), 0, 0, 12), 3.6, -4, -0.6),
];
