/*
 * Models the weapons and puts them into a hand. Each weapon is a function of the outfit, so the
 * same shape takes on the colours of whoever carries it. The hand is at the origin: positive y
 * leads to the muzzle or tip, negative y to the stock or the end of the handle, and positive z is
 * the top. `hold` then lays that upright axis along the direction the pose asks for.
 */
import { xy, xyz } from '../drawing/points.ts';
import { along, both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, hull, loft, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import type { Outfit } from './outfit.ts';

/** Weapons are in centimetres, held at the origin, and point up; their sights look along z. */
export type Weapon = (outfit: Outfit) => Solid;

/**
 * A round bar between two heights. The loft starts at 0 and is then lifted, so 44 to 62 makes a
 * bar 18 long whose foot is at 44.
 */
const barrel = (paint: string, from: number, to: number, radius: number, z = 0): Solid =>
  move(
    loft(
      paint,
      [
        { y: 0, w: radius, d: radius },
        { y: to - from, w: radius, d: radius },
      ],
      { sides: 8 },
    ),
    0,
    from,
    z,
  );

/**
 * Lies at negative z, the underside of the guns, with the hand at the origin close to its upper
 * end.
 */
const grip = (paint: string): Solid => move(turn(box(paint, 4, 5, 14, 1.2), 16), 0, -1, -8);

/**
 * The hull below y -4 is the stock. The muzzle piece starts at 57, inside the barrel that ends at
 * 62, so no gap shows between them.
 */
const rifle: Weapon = ({ main, second, dark, glow }) => [
  ...grip(dark),
  ...move(box(main, 6, 34, 10, 1.8), 0, 12, 1),
  ...move(box(second, 5, 22, 7, 1.5), 0, 36, 1),
  ...move(box(dark, 5, 8, 15, 1.2), 0, 18, -9),
  ...hull(
    dark,
    xyz(`
    -2.4 -4 4, 2.4 -4 4, -2.4 -4 -2, 2.4 -4 -2, -2.6 -28 3, 2.6 -28 3, -2.6 -28 -9, 2.6 -28 -9
  `),
  ),
  ...barrel(dark, 44, 62, 1.8, 1),
  ...barrel(second, 57, 66, 2.8, 1),
  ...move(box(dark, 3.4, 14, 4.5, 1), 0, 14, 8),
  ...both(move(box({ glow }, 0.8, 16, 2, 0.2), 3, 12, 2)),
  ...both(move(box({ glow }, 0.8, 3, 3, 0.2), 2.4, 40, 1)),
];

/**
 * The two bars at z 9 form the scope; they overlap between 26 and 28.
 */
const longRifle: Weapon = ({ main, second, dark, glow }) => [
  ...grip(dark),
  ...move(box(main, 5.4, 42, 8, 1.6), 0, 14, 1),
  ...barrel(dark, 34, 92, 1.7, 1),
  ...move(box(second, 5, 13, 5.5, 1.4), 0, 92, 1),
  ...hull(
    second,
    xyz(`
    -2.2 -6 4, 2.2 -6 4, -2.2 -6 -1, 2.2 -6 -1, -2.6 -36 3, 2.6 -36 3, -2.6 -34 -9, 2.6 -34 -9
  `),
  ),
  ...barrel(dark, 2, 28, 3, 9),
  ...barrel(second, 26, 32, 3.8, 9),
  ...move(box(dark, 4, 7, 12), 0, 16, -8),
  ...both(move(box({ glow }, 0.8, 26, 1.6, 0.2), 2.7, 16, 1)),
];

/**
 * The tube is shifted to z 8, so it rests above the hand instead of running through it. The
 * glowing disc at its end is narrower than the tube, 7.5 against 11, which leaves a rim around it.
 */
const launcher: Weapon = ({ main, second, dark, glow }) => [
  ...grip(dark),
  ...move(loft(main, rings('-26 7, -22 9, 34 9, 38 11, 50 11'), { sides: 10 }), 0, 0, 8),
  ...move(loft({ glow }, rings('0 7.5, 0.6 7.5'), { sides: 10 }), 0, 50, 8),
  ...move(loft(second, rings('0 10, 7 10'), { sides: 10 }), 0, 8, 8),
  ...move(box(dark, 5, 14, 6), 0, 10, 20),
];

/**
 * The two barrels are mirrored at x 2.8 with a radius of 2.6, which leaves a slit of 0.4 between
 * them.
 */
const scatter: Weapon = ({ main, second, dark, glow }) => [
  ...grip(dark),
  ...move(box(main, 8, 22, 10, 2), 0, 8, 2),
  ...both(move(barrel(dark, 16, 46, 2.6), 2.8, 0, 3.5)),
  ...move(box(second, 10, 14, 7, 2), 0, 30, 0),
  ...hull(
    second,
    xyz(`
    -2.4 -2 5, 2.4 -2 5, -2.4 -2 -2, 2.4 -2 -2, -2.8 -20 2, 2.8 -20 2, -2.8 -20 -9, 2.8 -20 -9
  `),
  ),
  ...both(move(box({ glow }, 0.8, 12, 2, 0.2), 4, 8, 2)),
];

/**
 * Both outlines are drawn facing the viewer and then turned by 90 degrees, so that the flat sides
 * look left and right. The metal spine is thicker than the glowing part, 2 against 1.2, and stands
 * out where they overlap.
 */
const blade: Weapon = ({ main, second, dark, glow }) => [
  ...barrel(dark, -12, 10, 2),
  ...move(box(second, 5, 3, 14, 1), 0, 11, 0),
  ...move(box(main, 4, 4, 6, 1), 0, -13, 0),
  ...turn(extrude({ glow }, xy('-3.4 12, 3.4 12, 4 74, -1.5 90, -3.4 70'), 1.2), 0, 90),
  ...turn(extrude(second, xy('-5 12, -2 12, -1.6 68, -3.4 80, -5 66'), 2), 0, 90),
];

/**
 * The two bands are 20 wide and 23 high around a head of 17 by 20, so they stick out on its sides,
 * top and bottom.
 */
const hammer: Weapon = ({ main, second, dark, glow }) => [
  ...barrel(dark, -30, 56, 2.1),
  ...move(box(main, 17, 20, 34, 3.4), 0, 62, 0),
  ...move(box(second, 20, 23, 7, 2.4), 0, 62, 15),
  ...move(box(second, 20, 23, 7, 2.4), 0, 62, -15),
  ...both(move(box({ glow }, 1, 9, 11, 0.4), 8.6, 62, 0)),
  ...barrel(second, -34, -28, 3.2),
];

/**
 * The string ends at y 48 and -48 with z -9, exactly where the limbs end. Change both together, or
 * the string comes loose.
 */
const bow: Weapon = ({ main, second, dark, glow }) => [
  ...move(box(dark, 4, 13, 5, 1.2), 0, 0, 0),
  ...[1, -1].flatMap((side) =>
    tube(
      main,
      [
        [0, 5 * side, 1],
        [0, 22 * side, 5],
        [0, 38 * side, 0],
        [0, 48 * side, -9],
      ],
      2.2,
      { sides: 6 },
    ),
  ),
  ...[1, -1].flatMap((side) => move(box(second, 3.4, 14, 5), 0, 16 * side, 4.4)),
  ...tube({ glow }, xyz('0 -48 -9, 0 0 -12, 0 48 -9'), 0.5, { sides: 4 }),
];

export const weapons = { rifle, longRifle, launcher, scatter, blade, hammer, bow };

/** Puts a weapon into a hand; `sights` is the side its top looks to. */
export function hold(
  weapon: Solid,
  at: Vector,
  towards: Vector,
  sights: Vector = [0, 1, 0],
): Solid {
  // The default sights look up, which says nothing about the roll of a weapon that itself points
  // straight up. Poses with a raised weapon should pass another side, as `triumph` does with [-1,
  // 0, 0].
  return along(weapon, at, towards, sights);
}
