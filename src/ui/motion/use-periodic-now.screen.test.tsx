/*
 * Drives the hook with a clock and an interval that are moved on together by hand, 20 seconds a
 * step, and compares the time it shows with its end and its parent's time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { SECOND } from '../../core/time/instant';
import { usePeriodicNow } from './use-periodic-now';

// Only the interval is faked, so whatever else waits on timers here keeps the real ones.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }));
afterEach(() => void vi.useRealTimers());

async function startAt(initialTime: number, endTime?: number) {
  let now = initialTime;
  const clock = () => now;
  const hook = await renderHook(
    (options) => usePeriodicNow({ initialTime, endTime, clock, ...options }),
    { initialProps: {} as { initialTime?: number } },
  );
  return {
    ...hook,
    async wait(seconds: number): Promise<number> {
      for (let passed = 0; passed < seconds; passed += 20) {
        // The clock goes first, because the tick reads it while the timers advance.
        now += 20 * SECOND;
        await hook.act(() => void vi.advanceTimersByTime(20_000));
      }
      return hook.result.current / SECOND;
    },
  };
}

test('ticks until the end has passed, and shows a time past it', async () => {
  const { wait } = await startAt(0, 50 * SECOND);
  expect(await wait(20)).toBe(20);
  // It ticks at 40 and 60: 40 is still before the end at 50, 60 is not, so that tick is the last.
  expect(await wait(40)).toBe(60);
  expect(vi.getTimerCount()).toBe(0);
});

test('never ticks without an end, or after it', async () => {
  await startAt(0);
  await startAt(100, 50);
  expect(vi.getTimerCount()).toBe(0);
});

test('takes over a later time from its parent, never an earlier one', async () => {
  const { result, rerender } = await startAt(10 * SECOND);
  await rerender({ initialTime: 30 * SECOND });
  expect(result.current).toBe(30 * SECOND);
  await rerender({ initialTime: 20 * SECOND });
  expect(result.current).toBe(30 * SECOND);
});
