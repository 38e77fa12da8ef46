/*
 * Lays flat shapes on the curved front of a lofted body. `mark` cuts an outline into narrow strips
 * and again at the height of each ring, then `onFront` gives every corner of a piece its depth.
 * The body and its marks must use the same shell, or the marks float above the surface or sink
 * into it. `disc` and `pair` make outlines to feed into `mark`.
 */
import {
  type Face,
  loft,
  type LoftOptions,
  type Paint,
  type Ring,
  type Solid,
} from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

export type Point = readonly [number, number];

/** A rounded body that can carry flat marks on its front: visors, eyes, mouths. */
export interface Shell {
  /**
   * From the bottom up, and at least two: marks are cut between neighbouring rings, and whatever
   * lies outside the lowest and highest ring is dropped.
   */
  readonly rings: readonly Ring[];
  /**
   * Required, because the depth of a mark is worked out from `power` here and can't rely on a
   * default inside `loft`.
   */
  readonly options: Required<LoftOptions>;
}

export const shellBody = (paint: Paint, { rings, options }: Shell): Solid =>
  loft(paint, rings, options);

/** Strips a mark is cut into, so that it follows the bend of the shell. */
const strips = 14;

/** Lays convex outlines on the front of a shell, `height` above it. */
export function mark(
  paint: Paint,
  shell: Shell,
  outlines: readonly (readonly Point[])[],
  height = 0.03,
): Solid {
  return outlines.flatMap((outline) => {
    const xs = outline.map(([x]) => x);
    const [left, right] = [Math.min(...xs), Math.max(...xs)];
    const step = (right - left) / strips;
    const rows = shell.rings.map((ring) => ring.y);
    return Array.from({ length: strips }, (_, index) => left + index * step).flatMap((x) =>
      rows.slice(1).flatMap((top, row): Face[] => {
        // Four cuts leave the part of the outline inside one cell, between two strip edges and two
        // rings. Cells that the outline misses end with fewer than three points and give no face.
        let piece = cutOff(outline, 0, x, 1);
        piece = cutOff(piece, 0, x + step, -1);
        piece = cutOff(piece, 1, rows[row]!, 1);
        piece = cutOff(piece, 1, top, -1);
        if (piece.length < 3) return [];
        return [{ points: piece.map((point) => onFront(shell, point, height)), paint }];
      }),
    );
  });
}

/** Where a point of the picture plane meets the front of the shell. */
function onFront({ rings, options }: Shell, [x, y]: Point, height = 0): Vector {
  const above = Math.max(
    1,
    rings.findIndex((ring) => ring.y >= y),
  );
  const [low, high] = [rings[above - 1]!, rings[above]!];
  // Rings at the same height would divide by zero, hence the 1.
  const share = Math.min(1, Math.max(0, (y - low.y) / (high.y - low.y || 1)));
  const blend = (pick: (ring: Ring) => number) => pick(low) + (pick(high) - pick(low)) * share;
  // How far x is from the middle, as a share of the half width. It stays below 1 because a point
  // beyond the side would make the next line take a fractional power of a negative number, which
  // is NaN.
  const reach = Math.min(
    0.999,
    Math.abs(x - blend((ring) => ring.x ?? 0)) / blend((ring) => ring.w),
  );
  // Solves the rounded cross-section for its depth. On the skull's ring at y 0.25, x 0.49 is half
  // of the width 0.98; with power 2.5 the bulge is about 0.925, which times 1.14 gives a depth of
  // about 1.05.
  const bulge = (1 - reach ** options.power) ** (1 / options.power);
  return [x, y, blend((ring) => ring.z ?? 0) + blend((ring) => ring.d) * bulge + height];
}

/**
 * Keeps the part of an outline at or above `at` on one axis, or at or below it when `sign` is -1.
 * An edge that crosses the line gains a point there: from x 0 to 4 with a cut at 1, the share is
 * -1 / (-1 - 3) = 0.25, so x is 1.
 */
function cutOff(outline: readonly Point[], axis: 0 | 1, at: number, sign: number): Point[] {
  return outline.flatMap((point, index) => {
    const next = outline[(index + 1) % outline.length]!;
    const here = (point[axis] - at) * sign;
    const there = (next[axis] - at) * sign;
    const kept = here >= 0 ? [point] : [];
    if (here >= 0 === there >= 0) return kept;
    const share = here / (here - there);
    const cut = [0, 1].map((side) => point[side]! + (next[side]! - point[side]!) * share);
    return [...kept, cut as unknown as Point];
  });
}

/** A round outline with few corners. */
export const disc = (x: number, y: number, w: number, h = w, sides = 14): Point[] =>
  Array.from({ length: sides }, (_, index) => {
    const angle = ((index + 0.5) / sides) * Math.PI * 2;
    return [x + Math.cos(angle) * w, y + Math.sin(angle) * h];
  });

/**
 * Mirroring reverses the direction in which an outline runs, so the points are reversed to restore
 * it.
 */
const flip = (outline: readonly Point[]): Point[] =>
  outline.map(([x, y]): Point => [-x, y]).toReversed();
export const pair = (outline: readonly Point[]): Point[][] => [[...outline], flip(outline)];
