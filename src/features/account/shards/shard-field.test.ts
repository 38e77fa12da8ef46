/*
 * Checks how many shards a field holds and, over two simulated minutes, where they go.
 */
import { expect, test } from 'vitest';
import { ShardParticleField } from './shard-field';

function start(width = 412, height = 915): ShardParticleField {
  const field = new ShardParticleField();
  field.resize(width, height);
  // The size alone makes no shards; a step of no length does, without moving them.
  field.step(0);
  return field;
}

// A twentieth of the width, but at least 8: 100 / 20 = 5 becomes 8. For 1000 the pool of 24 is the
// limit.
test.each([
  [100, 8],
  [400, 20],
  [1000, 24],
])('a page %i px wide holds %i shards', (width, count) => {
  expect(start(width).aliveCount).toBe(count);
});

test('shards stay in the lower half for as long as they live, and never run out', () => {
  const field = start();
  const first = structuredClone(start().particles);
  expect(field.particles).toEqual(first); // Every start looks the same.
  // Full tilt pushes the shards sideways, so they have to wrap at the margins of 30: -30 and 412 +
  // 30 = 442.
  field.targetTilt = 1;
  const seen = { fewest: 24, highest: 915, leftmost: 412, rightmost: 0 };
  for (let frame = 0; frame < 60 * 120; frame++) {
    field.step(1 / 60);
    const alive = field.particles.filter(({ isAlive }) => isAlive);
    seen.fewest = Math.min(seen.fewest, alive.length);
    for (const { x, y } of alive) {
      seen.highest = Math.min(seen.highest, y);
      seen.leftmost = Math.min(seen.leftmost, x);
      seen.rightmost = Math.max(seen.rightmost, x);
    }
  }
  expect(seen.fewest).toBeGreaterThan(8);
  expect(seen.highest).toBeGreaterThan(915 / 2);
  expect(seen.leftmost).toBeGreaterThanOrEqual(-30);
  expect(seen.rightmost).toBeLessThanOrEqual(442);
});
