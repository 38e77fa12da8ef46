/*
 * Builds the pieces of avatar frames: tubes that run round the rim, ornaments to stand on it, and
 * flat outlines to give thickness. Angles in degrees become points through bow, which feeds both
 * the closed hoop and the open part. Ornaments are modelled upright around the origin, and around
 * then scales them and turns them into place, one for each angle. A Frame holds a function instead
 * of a finished solid, so nothing is built until that function is called.
 */
import { xy } from '../../drawing/points.ts';
import { grow, move, turn } from '../../solid/place.ts';
import { extrude, loft, type Paint, type Solid, tube } from '../../solid/solid.ts';
import type { Vector } from '../../solid/vector.ts';
import type { Point } from '../shell.ts';

/** Frames are 256 wide around the middle; the avatar fills a circle of this radius. */
export const avatar = 106;

/**
 * One step covers at most 6 degrees, and there are at least two steps. Both ends are included, so
 * 0 to 90 gives 15 steps and 16 points.
 */
export const bow = (radius: number, from: number, to: number): Vector[] => {
  const steps = Math.max(2, Math.ceil(Math.abs(to - from) / 6));
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius, 0];
  });
};
/**
 * The last point of a full turn falls on the first, so it is cut off and closed joins the ends: 61
 * points become 60.
 */
export const hoop = (paint: Paint, thick: number, radius = avatar + 3): Solid =>
  tube(paint, bow(radius, 0, 360).slice(0, -1), thick * 1.25, { closed: true, sides: 6 });
export const part = (
  paint: Paint,
  from: number,
  to: number,
  thick: number,
  radius = avatar + 3,
): Solid => tube(paint, bow(radius, from, to), thick * 1.25, { sides: 6 });

/** Things stood on the rim: they look outwards, degrees count from the right, counter-clockwise. */
const stand = (solid: Solid, degrees: number, radius = avatar + 1): Solid =>
  turn(move(grow(solid, 1.35), 0, radius, 6), 0, 0, degrees - 90);
export const around = (
  angles: readonly number[],
  make: (index: number) => Solid,
  radius?: number,
): Solid => angles.flatMap((degrees, index) => stand(make(index), degrees, radius));
/**
 * Steps that do not divide 360 leave a wider last gap: 50 gives seven angles, 0 to 300, with 60
 * degrees left over.
 */
export const every = (step: number, from = 0): number[] =>
  Array.from({ length: Math.floor(360 / step) }, (_, index) => from + index * step);

export const gem = (paint: Paint, high: number, wide: number): Solid =>
  loft(
    paint,
    [
      { y: -high * 0.5, w: 0.5, d: 0.5 },
      { y: -high * 0.1, w: wide, d: wide },
      { y: high, w: 0.5, d: 0.5 },
    ],
    { sides: 5 },
  );
export const plate = (paint: Paint, outline: readonly Point[], depth = 6): Solid =>
  extrude(paint, outline, depth, 1.4);

export const heart: Point[] = xy('0 -11, 11 0, 12 7, 7 11, 2 9, 0 6, -2 9, -7 11, -12 7, -11 0');
export const bolt: Point[] = xy('-7 -16, 4 -2, 0 0, 8 14, -5 3, 0 1');
export const leaf: Point[] = xy('0 -4, 7 4, 5 13, 0 20, -5 13, -7 4');
export const star: Point[] = Array.from({ length: 10 }, (_, index): Point => {
  // Even points reach 12 and odd ones 5; the quarter turn puts the first tip straight up at 0, 12.
  const [angle, reach] = [(index / 10) * Math.PI * 2 + Math.PI / 2, index % 2 ? 5 : 12];
  return [Math.cos(angle) * reach, Math.sin(angle) * reach];
});
export const blast = star.map(([x, y]): Point => [x * 0.75, y * 1.25]);

export interface Frame {
  readonly id: string;
  readonly name: string;
  readonly collection: string;
  readonly solid: () => Solid;
}

export const [city, arena, elements, feasts] = [
  'City lights',
  'Arena gear',
  'Elements',
  'Feasts and seasons',
];

export const frame = (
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
