/*
 * Assembles a small robot from boxes, lofts and tubes, with the head around the origin and the
 * body hanging below it. The caller supplies the colours, two hand positions and a finished face,
 * and the arms are bent to reach those hands. The face is added as it comes, so it must already be
 * in the head's coordinates, at `screenDepth` or further forward, or the screen hides it.
 */
import { xyz } from '../drawing/points.ts';
import { both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, loft, type Paint, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

export interface RobotColors {
  readonly shell: string;
  readonly trim: string;
  readonly screen: string;
  readonly lamp: Paint;
}

/** The front of the robot's screen, where faces are drawn; it is 2 wide and 1.3 high. */
export const screenDepth = 0.92;

/** The small robot everybody knows: a big screen for a head on a tiny body. */
export function robot(
  { shell, trim, screen, lamp }: RobotColors,
  arms: readonly [Vector, Vector],
  face: Solid,
): Solid {
  // The screen is 0.3 deep around z 0.76, so its front is at 0.91, just behind `screenDepth`.
  // Moving or thickening it means changing that constant too.
  const head = [
    ...box(shell, 2.7, 2, 1.6, 0.32),
    ...move(box(screen, 2.24, 1.5, 0.3, 0.14), 0, 0, 0.76),
    ...both(move(box(trim, 0.3, 0.8, 0.8, 0.1), 1.42, 0)),
    ...tube(trim, xyz('0 0.95 0, 0.02 1.3 0, 0.1 1.5 0'), 0.08, { sides: 6 }),
    ...move(loft(lamp, rings('-0.2 0.08, -0.1 0.2, 0.1 0.2, 0.2 0.08'), { sides: 8 }), 0.12, 1.62),
    ...face,
  ];
  const hand = (at: Vector): Solid => move(box(trim, 0.42, 0.42, 0.42, 0.12), ...at);
  // The first arm starts at the left shoulder and the second at the right one, so swapped hands
  // would cross the arms. The middle point of the tube is the elbow, pushed outwards by 0.9 before
  // it is scaled: a right hand at x 1.9 puts it at about 1.47, well outside the shoulder at 0.6.
  return [
    ...head,
    ...loft(shell, rings('-2.05 0.5 0.42, -1.8 0.72 0.6, -1.3 0.66 0.55, -1.05 0.4 0.36'), {
      sides: 10,
      power: 2.6,
    }),
    ...move(box(lamp, 0.3, 0.16, 0.1, 0.02), 0, -1.5, 0.58),
    ...arms.flatMap((at, index) => [
      ...tube(
        trim,
        [
          [index ? 0.6 : -0.6, -1.35, 0.1],
          [(at[0] + (index ? 1 : -1) * 0.9) / 1.9, (at[1] - 1.7) / 2, at[2] * 0.6],
          at,
        ],
        0.11,
        { sides: 6 },
      ),
      ...hand(at),
    ]),
  ];
}

/**
 * Turns around the axis that faces the viewer; positive degrees lean to the left.
 */
export const tilt = (solid: Solid, degrees: number): Solid => turn(solid, 0, 0, degrees);
