/*
 * Assembles a posed body from pieces of armour. `figure` turns the torso, shoulder plates and
 * helmet about the hips as one block, then lets `arm` and `leg` reach from the shoulders and hips
 * to the hands and feet given in the pose. Both get their bent joint from `bendJoint`. Hands, feet
 * and held things are in the coordinates of the scene, so turning the trunk doesn't move them.
 */
import { both, grow, mirror, move, turn, turnPoint } from '../solid/place.ts';
import type { Solid } from '../solid/solid.ts';
import { type Vector, add, dot, length, subtract, times, unit } from '../solid/vector.ts';
import { boot, fist, foreArm, hipPlate, pauldron, shin, thigh, torso, upperArm } from './armor.ts';
import type { Helmet } from './helmets.ts';
import type { Outfit } from './outfit.ts';

/** Positions in centimetres with the feet around the origin; left and right are the picture's. */
export interface Pose {
  /** Height and place of the hips. */
  readonly hips?: Vector;
  /** Degrees the trunk nods, turns and tilts. */
  readonly trunk?: readonly [number, number, number];
  readonly head?: readonly [number, number, number];
  readonly leftHand: Vector;
  readonly rightHand: Vector;
  readonly leftFoot: Vector;
  readonly rightFoot: Vector;
  /** Where the elbows point. */
  readonly elbows?: readonly [Vector, Vector];
  readonly toes?: readonly [number, number];
}

const hipHeight = 94;

/** An armoured player, joints found from where hands and feet are. */
export function figure(outfit: Outfit, helmet: Helmet, pose: Pose, held: Solid = []): Solid {
  const hips = pose.hips ?? [0, hipHeight, 0];
  const trunk = pose.trunk ?? [0, 0, 0];
  // Trunk points are given for hips at 94. With hips at 80 and no turn, a shoulder at 144 lands at
  // 144 - 94 + 80 = 130.
  const place = (point: Vector): Vector =>
    add(hips, turnPoint(subtract(point, [0, hipHeight, 0]), ...trunk));
  const upper = [
    ...torso(outfit),
    ...both(move(turn(pauldron(outfit), 0, 0, -12), 25.5, 146, -1)),
    ...move(grow(turn(helmet(outfit), ...(pose.head ?? [0, 0, 0])), 13.2), 0, 170.5, 2),
  ];
  return [
    ...upper.map((face) => ({ ...face, points: face.points.map(place) })),
    ...arm(
      outfit,
      place([-24, 144, -1]),
      pose.leftHand,
      pose.elbows?.[0] ?? [-1, -0.6, -0.6],
      true,
    ),
    ...arm(
      outfit,
      place([24, 144, -1]),
      pose.rightHand,
      pose.elbows?.[1] ?? [1, -0.6, -0.6],
      false,
    ),
    ...leg(outfit, add(hips, [-9.5, -3, 0]), pose.leftFoot, pose.toes?.[0] ?? -12, true),
    ...leg(outfit, add(hips, [9.5, -3, 0]), pose.rightFoot, pose.toes?.[1] ?? 12, false),
    ...held,
  ];
}

/** Head, shoulders and chest for portraits. */
export function bust(
  outfit: Outfit,
  helmet: Helmet,
  head: readonly [number, number, number] = [0, 0, 0],
): Solid {
  // The solid is the whole figure, legs included, so the view has to do the cropping.
  return figure(outfit, helmet, {
    head,
    leftHand: [-34, 92, 6],
    rightHand: [34, 92, 6],
    leftFoot: [-12, 9, 0],
    rightFoot: [12, 9, 0],
  });
}

function arm(
  outfit: Outfit,
  shoulder: Vector,
  hand: Vector,
  elbowSide: Vector,
  isLeft: boolean,
): Solid {
  const elbow = bendJoint(shoulder, hand, 29, 27, elbowSide);
  const outside: Vector = isLeft ? [-1, 0, 0.2] : [1, 0, 0.2];
  return [
    ...upperArm(outfit, shoulder, elbow, outside),
    ...foreArm(outfit, elbow, hand, outside),
    ...fist(outfit, hand, elbow, times(outside, -1), isLeft),
  ];
}

function leg(outfit: Outfit, hip: Vector, foot: Vector, toes: number, isLeft: boolean): Solid {
  const front = turnPoint([0, 0, 1], 0, toes);
  const knee = bendJoint(hip, foot, 44, 43, add(front, [isLeft ? -0.15 : 0.15, 0, 0]));
  const plate = move(hipPlate(outfit), 6, 0);
  // The hip plate is mirrored while still near the origin; mirrored after the move to the hip, it
  // would also change sides.
  return [
    ...thigh(outfit, hip, knee, front),
    ...shin(outfit, knee, foot, front),
    ...move(turn(boot(outfit), 0, toes), ...foot),
    ...move(isLeft ? mirror(plate) : plate, ...hip),
  ];
}

/** Where the elbow or knee is when both ends are known. */
export function bendJoint(
  from: Vector,
  to: Vector,
  upper: number,
  lower: number,
  side: Vector,
): Vector {
  const way = subtract(to, from);
  // Stops 0.5 short of a straight limb, so a slight bend remains. For a target farther away only
  // the joint is limited; `arm` and `leg` still pass on the real end.
  const reach = Math.min(length(way), upper + lower - 0.5);
  const axis = unit(way);
  // By the law of cosines, this is how far along the axis the joint lies. With 44 and 43 over a
  // distance of 80 it is about 40.5, and the joint stands about 17.1 off the axis.
  const share = (upper * upper - lower * lower + reach * reach) / (2 * reach);
  const out = Math.sqrt(Math.max(0, upper * upper - share * share));
  // Only the part of `side` across the limb counts, so `side` must not run along it, and `from`
  // and `to` must differ.
  const lean = unit(subtract(side, times(axis, dot(side, axis))));
  return add(from, add(times(axis, share), times(lean, out)));
}
