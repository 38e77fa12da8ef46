/*
 * Checks the sampled envelope at both ends and at its peak; index 39 is the last of its 40
 * samples.
 */
import { expect, test } from 'vitest';
import { sparkleEnvelope } from './sparkle-envelope';

test('a sparkle begins and ends dark and is brightest at a third of its life', () => {
  const { positions, values } = sparkleEnvelope;
  expect([positions[0], values[0]]).toEqual([0, 0]);
  expect([positions[39], values[39]]).toEqual([1, 0]);
  const brightest = values.indexOf(Math.max(...values));
  expect(positions[brightest]).toBeCloseTo(0.32, 1);
});
