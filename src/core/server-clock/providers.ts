/*
 * Keeps one long-lived ServerClock and measures it against the backend's `server_now`. The
 * measuring provider starts its own retries by invalidating itself, so the failure count lives in
 * the clock, where it outlasts each run.
 */
import { backendProvider } from '../../backend/backend';
import { asyncProvider } from '../state/async';
import { provider } from '../state/provider';
import { clockProvider } from '../time/clock';
import { MILLISECOND, parseInstant, type Instant } from '../time/instant';
import { RETRY_DELAYS, ServerClock } from './server-clock';

export const serverClockProvider = provider(
  'serverClock',
  (ref) => new ServerClock(ref.watch(clockProvider)),
  { keepAlive: true },
);

export const serverClockRetryDelaysProvider = provider(
  'serverClockRetryDelays',
  () => RETRY_DELAYS,
);

/** Measures the clock for whoever watches, and again after a failure. */
export const serverClockSyncProvider = asyncProvider<void>('serverClockSync', async (ref) => {
  const clock = ref.read(serverClockProvider);
  const delays = ref.read(serverClockRetryDelaysProvider);
  const backend = ref.watch(backendProvider);
  const isMeasured = await clock.sync(async () => readServerTime(await backend.call('server_now')));
  if (isMeasured) {
    clock.failures = 0;
    return;
  }
  // With the default delays, 0, 1 and 2 failures give 5, 15 and 60 s. At 3 the lookup is
  // undefined, which ends the retries.
  const delay = delays[clock.failures];
  if (delay === undefined || ref.signal.aborted) return;
  clock.failures++;
  const timer = setTimeout(() => ref.invalidateSelf(), delay / MILLISECOND);
  ref.onDispose(() => clearTimeout(timer));
});

/**
 * Throws instead of giving undefined; the clock's probe loop catches it and skips that probe.
 */
function readServerTime(answer: unknown): Instant {
  const time = parseInstant(answer);
  if (time === undefined) throw new TypeError('The backend gave no time');
  return time;
}
