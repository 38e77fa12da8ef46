import type { Solid } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import { figure, type Pose } from './figure.ts';
import type { Hero } from './heroes.ts';
import { hold } from './weapons.ts';

interface Armed extends Pose {
  /** The hand that holds the weapon is the picture's right one; this is where the weapon points. */
  readonly points: Vector;
  readonly sights?: Vector;
}

export const poses = {
  /** Calm, the weapon across the chest. */
  ready: {
    leftHand: [-14, 118, 27],
    rightHand: [16, 104, 22],
    leftFoot: [-18, 9, 4],
    rightFoot: [18, 9, -4],
    points: [-14, 121, 29],
    sights: [0, 0.6, 1],
  },
  /** The weapon raised over the head. */
  triumph: {
    leftHand: [-34, 102, 10],
    rightHand: [42, 192, 14],
    leftFoot: [-24, 9, 6],
    rightFoot: [24, 9, -6],
    head: [-6, 8, 0],
    points: [56, 250, 20],
    sights: [-1, 0, 0],
  },
  /** Aims past the viewer. */
  aim: {
    leftHand: [4, 138, 54],
    rightHand: [17, 134, 26],
    leftFoot: [-18, 9, 26],
    rightFoot: [22, 9, -22],
    trunk: [6, 10, 0],
    head: [4, 6, 4],
    points: [3, 139, 56],
  },
  /** At full speed. */
  sprint: {
    hips: [0, 90, 0],
    trunk: [20, 0, 0],
    head: [-14, 0, 0],
    leftHand: [-30, 116, 44],
    rightHand: [30, 98, -6],
    leftFoot: [-9, 16, 52],
    rightFoot: [10, 44, -50],
    points: [26, 96, 40],
  },
  /** In the air, over everything. */
  leap: {
    hips: [0, 104, 0],
    trunk: [16, -8, 6],
    head: [-8, 0, 0],
    leftHand: [-48, 146, 30],
    rightHand: [40, 120, 30],
    leftFoot: [-22, 52, 26],
    rightFoot: [24, 30, -34],
    points: [44, 118, 80],
  },
  /** Down on one knee, weapon low. */
  kneel: {
    hips: [0, 54, 0],
    trunk: [8, 0, 0],
    head: [-4, 0, 0],
    leftHand: [-12, 80, 46],
    rightHand: [16, 84, 22],
    leftFoot: [-14, 9, 34],
    rightFoot: [15, 12, -32],
    points: [-14, 80, 48],
    sights: [0, 1, 0.4],
  },
} satisfies Record<string, Armed>;

/** A hero in full armour with the weapon in hand. */
export function player({ outfit, helmet, weapon }: Hero, pose: Armed): Solid {
  return figure(
    outfit,
    helmet,
    pose,
    hold(weapon(outfit), pose.rightHand, pose.points, pose.sights),
  );
}
