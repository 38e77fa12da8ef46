/*
 * Wraps a collar around the neck and hangs two ribbons behind it, the second one lower and two
 * pieces shorter. With a length of 2 or less the second ribbon is simply empty.
 */
import { rings } from '../solid/rings.ts';
import { hull, loft, type Solid } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

/** A scarf for an armoured player, its ends in the wind; `side` is 1 for the picture's right. */
export function scarf(color: string, side: 1 | -1, length = 7): Solid {
  return [
    ...loft(color, rings('149 15 13, 153 18 16, 158 17 15.5, 162 12.5 12'), { power: 2.3 }),
    ...ribbon(color, side, length, 0),
    ...ribbon(color, side, length - 2, 9),
  ];
}

function ribbon(color: string, side: number, length: number, drop: number): Solid {
  // Corners of one cross-section, 1 thick so that the hull has a volume. Neighbouring pieces share
  // a section and leave no gap. With 7 pieces x runs from 4 to 81 and the half height grows from 5
  // to 8.85; `drop` also shifts the wave, so the ribbons don't swing in step.
  const corners = (step: number): Vector[] => {
    const x = side * (4 + step * 11);
    const y = 154 - drop + Math.sin(step * 0.95 + drop) * 5 - step * 0.8;
    const z = -14 - drop * 0.4 - Math.cos(step * 1.1) * 5;
    const half = 5 + step * 0.55;
    return [
      [x, y - half, z],
      [x, y + half, z],
      [x, y - half, z - 1],
      [x, y + half, z - 1],
    ];
  };
  return Array.from({ length }, (_, step) =>
    hull(color, [...corners(step), ...corners(step + 1)]),
  ).flat();
}
