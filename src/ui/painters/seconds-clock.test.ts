/*
 * Takes one clock per row from rest through a run and back to rest. The rows pass every time in,
 * so nothing waits for real time.
 */
import { expect, test } from 'vitest';
import { SecondsClock, type RunOptions } from './seconds-clock';

// Times are milliseconds, values seconds: start 1000 with delay 2 gives (2500 - 3000) / 1000 =
// -0.5.
test.each<[string, RunOptions, number, number, boolean]>([
  ['counts from its start', { at: 1000 }, 3500, 2.5, true],
  ['is below 0 until its delay is over', { at: 1000, delay: 2 }, 2500, -0.5, true],
  ['counts after its delay', { at: 1000, delay: 2 }, 4000, 1, true],
  ['runs up to its limit', { at: 0, limit: 1.5 }, 1400, 1.4, true],
  ['and then stands a second past it', { at: 0, limit: 1.5 }, 1500, 2.5, false],
])('a clock %s', (_rule, options, time, value, isRunning) => {
  const clock = new SecondsClock(0.9);
  expect(clock.valueAt(time)).toBe(0.9);
  clock.start(options);
  expect(clock.valueAt(time)).toBe(value);
  expect(clock.isRunningAt(time)).toBe(isRunning);
  clock.stop(0.9);
  expect(clock.valueAt(time)).toBe(0.9);
});
