/*
 * Checks distances along an outline against points worked out by hand, then how a piece that
 * crosses the start is split. The x and y of both sets follow from a radius of 10.
 */
import { expect, test } from 'vitest';
import { BorderShineShape } from './border-shine-shape';

/** Sides of 80 and 40 between corners of radius 10. */
const shape = new BorderShineShape(0, 0, 100, 60, 10);
const corner = 5 * Math.PI;

test.each([
  ['the lower end of the left side', 0, [0, 50]],
  ['up the left side', 40, [0, 10]],
  ['round the corner', 40 + corner, [10, 0]],
  ['along the top', 40 + corner + 80, [90, 0]],
  ['down the right side', 80 + 2 * corner + 80, [100, 50]],
  ['before the start, from the other end', -corner, [10, 60]],
  ['more than once around', 3 * shape.length + 15, [0, 35]],
])('%s', (_place, distance, [x, y]) => {
  const point = shape.pointAt(distance);
  expect(point.x).toBeCloseTo(x!);
  expect(point.y).toBeCloseTo(y!);
});

test('a piece that passes the start is drawn in two parts', () => {
  const steps: string[] = [];
  const record =
    (name: string) =>
    (...numbers: number[]) =>
      void steps.push([name, ...numbers.slice(0, 2).map(Math.round)].join(' '));
  const path = { moveTo: record('move'), lineTo: record('line'), arc: record('arc') };
  // From -5 the piece begins 5 before the end of the last corner, at about 1.2 and 54.8, which
  // rounds to 1 and 55. The recorder keeps two numbers of each call, so the angles of the arc
  // aren't checked.
  shape.traceSegment(path as unknown as CanvasPath, -5, 5);
  expect(steps).toEqual(['move 1 55', 'arc 10 50', 'move 0 50', 'line 0 45']);
});
