/*
 * Checks how the clock measures under fake timers, where time passes when a test or its probe
 * advances it. The first three tests drive ServerClock directly with made-up probes, and the last
 * goes through the providers with a fake backend to see the retries.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { backendProvider, type Backend } from '../../backend/backend';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { formatInstant, MILLISECOND, SECOND } from '../time/instant';
import { serverClockProvider, serverClockSyncProvider } from './providers';
import { ServerClock } from './server-clock';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const now = (): number => Date.now() * MILLISECOND;

/** Answers after half of each round trip, with a server that is `ahead` of the phone. */
function createProbe(roundTripsMs: readonly number[], ahead: number): () => Promise<number> {
  // A copy, because each probe shifts its own round trip off the list.
  const left = [...roundTripsMs];
  return async () => {
    const roundTrip = left.shift()!;
    await vi.advanceTimersByTimeAsync(roundTrip / 2);
    const answer = now() + ahead;
    await vi.advanceTimersByTimeAsync(roundTrip / 2);
    return answer + roundTrip; // The slower the way, the more wrong the answer, to tell them apart.
  };
}

test('trusts the quickest of the probes, and the first of two equal ones', async () => {
  const clock = new ServerClock(now);
  expect(await clock.sync(createProbe([300, 120, 200], 90 * SECOND))).toBe(true);
  // The server's time is read halfway, so the estimate itself is exact and the offset is 90 s plus
  // what the probe added: 120 for the quickest, where the others would leave 300 or 200.
  expect(clock.now() - now()).toBe(90 * SECOND + 120);
});

test('a clock that is set while it is measured tells nothing', async () => {
  const clock = new ServerClock(now);
  const probe = createProbe([100, 100], 0);
  const serverStartedAt = Date.now();
  let isFirst = true;
  const measuring = clock.sync(async () => {
    if (!isFirst) return (await probe()) + 60 * 60 * SECOND;
    isFirst = false;
    // Setting the phone back an hour during the first probe makes its round trip negative, so the
    // clock drops it and relies on the other two.
    vi.setSystemTime(serverStartedAt - 60 * 60 * 1000);
    return serverStartedAt * MILLISECOND;
  });
  expect(await measuring).toBe(true);
  expect(clock.now() - now()).toBe(60 * 60 * SECOND + 100);
  // The measurement ended early, and its two-second limit must not stay behind as a running timer.
  expect(vi.getTimerCount()).toBe(0);
});

test('gives up after two seconds, ignores what comes later and keeps an earlier measurement', async () => {
  const clock = new ServerClock(now);
  await clock.sync(createProbe([10, 10, 10], SECOND));
  // Answers after 2.5 s, past the limit of 2 s. By then the signal is aborted and the answer is
  // not recorded, so the offset of the first measurement stays.
  const measuring = clock.sync(
    () => new Promise((resolve) => setTimeout(() => resolve(now() + 9 * SECOND), 2500)),
  );
  await vi.advanceTimersByTimeAsync(2000);
  expect(await measuring).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(clock.now() - now()).toBe(SECOND + 10);
});

test('measures again after 5, 15 and 60 seconds, then no more', async () => {
  const calls: number[] = [];
  // Not a readable time, so each probe fails although the backend answers.
  let answer: unknown = 7;
  const call = async (): Promise<unknown> => {
    calls.push(Date.now());
    return answer;
  };
  const container = new Container({
    overrides: [override(backendProvider, () => ({ call }) as unknown as Backend)],
  });
  const startedAt = Date.now();
  const stop = container.listen(serverClockSyncProvider, () => {});
  await vi.advanceTimersByTimeAsync(10 * 60_000);
  // A measurement makes up to three calls in a row; rounding and the set below fold them into one
  // moment.
  const seconds = calls.map((time) => Math.round((time - startedAt) / 1000));
  // The delays add up: 5, then 5 + 15 = 20, then 20 + 60 = 80.
  expect([...new Set(seconds)]).toEqual([0, 5, 20, 80]);
  stop();
  answer = formatInstant(now() + 5 * SECOND);
  await vi.advanceTimersByTimeAsync(2000);
  container.refresh(serverClockSyncProvider);
  await vi.advanceTimersByTimeAsync(0);
  expect(container.read(serverClockProvider)).toMatchObject({ failures: 0, isSynced: true });
  container.dispose();
});
