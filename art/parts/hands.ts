/*
 * Models a gloved hand as a flat list of faces, posed by a Grip. The glove places a palm, a cuff,
 * four fingers and a thumb, and each digit comes from the same finger function with its own
 * length, bend and number of bones. Digits are bent around their own root at the origin first and
 * moved to the palm afterwards; the other order would swing them around the middle of the hand.
 */
import { move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, loft, type Solid } from '../solid/solid.ts';
import type { Outfit } from './outfit.ts';

export interface Grip {
  /** How far each finger is bent, from 0 (straight) to 1 (closed): thumb, then index to little. */
  readonly bend: readonly [number, number, number, number, number];
  /**
   * Degrees between neighbouring fingers, 4 when left out.
   */
  readonly spread?: number;
  /** Degrees the thumb stands off the palm. */
  readonly thumb?: number;
}

const fingers = [
  { x: -3.4, y: 4.6, long: 4.2 },
  { x: -1.15, y: 5, long: 4.7 },
  { x: 1.15, y: 4.8, long: 4.3 },
  { x: 3.3, y: 4.2, long: 3.5 },
];

/** A right glove, palm to the viewer: the wrist is at the bottom, the fingers point up, about 20 high. */
export function glove(
  { main, second, dark }: Outfit,
  { bend, spread = 4, thumb = 40 }: Grip,
): Solid {
  // The fan is centred between the middle two fingers: a spread of 4 leans them 6, 2, -2 and -6
  // degrees. Finger bends are read from index + 1, because entry 0 belongs to the thumb, which has
  // two bones and takes 0.7 of its bend.
  return [
    ...box(dark, 9.4, 9.8, 3.6, 1.1),
    ...move(box(main, 9.8, 7.4, 2, 0.7), 0, 0.4, -1.5),
    ...fingers.flatMap(({ x, y, long }, index) =>
      move(
        turn(finger(second, dark, long, bend[index + 1]!), 0, 0, (1.5 - index) * spread),
        x,
        y,
        0,
      ),
    ),
    ...move(
      turn(turn(finger(second, dark, 4, bend[0] * 0.7, 2), 0, 55), 0, 0, thumb),
      -4.2,
      -2.4,
      0.6,
    ),
    ...move(loft(main, rings('0 5 3.6, 1.5 4.6 3.2, 6 3.8 2.6'), { sides: 8, power: 3 }), 0, -10.6),
  ];
}

function finger(paint: string, joint: string, long: number, bend: number, parts = 3): Solid {
  const angle = bend * 88;
  let rest: Solid = [];
  // Runs from the tip back to the root, so each turn carries the bones already built and the bends
  // add up. A bend of 1 turns the tip 88 + 88 + 83.6 degrees in all.
  for (let part = parts; part > 0; part--) {
    const size = long * (part === 1 ? 1 : 0.72);
    // The extra 0.5 makes neighbouring bones overlap at the joint, so that it stays covered when
    // bent.
    const bone = move(box(part % 2 ? paint : joint, 2.1, size + 0.5, 2.4, 0.5), 0, size / 2);
    rest = turn([...bone, ...move(rest, 0, size)], part === 1 ? angle * 0.95 : angle);
  }
  return rest;
}

export const grips = {
  fist: { bend: [0.9, 1, 1, 1, 1], thumb: 5, spread: 1 },
  thumbUp: { bend: [0, 1, 1, 1, 1], thumb: 78, spread: 0 },
  open: { bend: [0, 0.05, 0, 0.05, 0.1], thumb: 50, spread: 9 },
  victory: { bend: [1, 0, 0, 1, 1], thumb: 0, spread: 11 },
  point: { bend: [0.9, 0, 1, 1, 1], thumb: 10, spread: 1 },
  ring: { bend: [0.8, 0.62, 0.1, 0.05, 0], thumb: 30, spread: 8 },
  horns: { bend: [1, 0, 1, 1, 0], thumb: 0, spread: 6 },
} satisfies Record<string, Grip>;
