import { runWithin } from '../run-within';
import { SECOND, type Instant } from '../time/instant';

/** All probes of a measurement together. A slower answer would tell little about the clock. */
const MEASURING_MS = 2000;
/** One may be held up on its way; more would only use the connection. */
const PROBES = 3;

/** The backend's time, worked out from the phone's clock and the measured difference between the two. */
export class ServerClock {
  /** Failed measurements since the last good one. */
  failures = 0;
  isSynced = false;
  readonly #readPhoneClock: () => Instant;
  #offset = 0;

  constructor(readPhoneClock: () => Instant) {
    this.#readPhoneClock = readPhoneClock;
  }

  now(): Instant {
    return this.#readPhoneClock() + this.#offset;
  }

  /** Takes the probe with the quickest way there and back. Says whether there was any. */
  async sync(probe: () => Promise<Instant>): Promise<boolean> {
    const measurements: Measurement[] = [];
    await runWithin({ timeoutMs: MEASURING_MS }, (signal) =>
      this.#runProbes(probe, measurements, signal),
    ).catch(() => {}); // What was measured in time counts all the same.
    const [best] = measurements.toSorted((one, other) => one.roundTrip - other.roundTrip);
    if (best === undefined) return false;
    this.#offset = best.offset;
    this.isSynced = true;
    return true;
  }

  async #runProbes(
    probe: () => Promise<Instant>,
    measurements: Measurement[],
    signal: AbortSignal,
  ): Promise<void> {
    for (let count = 0; count < PROBES && !signal.aborted; count++) {
      const sentAt = this.#readPhoneClock();
      const serverTime = await probe().catch(() => undefined);
      const roundTrip = this.#readPhoneClock() - sentAt;
      if (signal.aborted) return;
      // A way that took less than no time: the phone's clock was set meanwhile.
      if (serverTime === undefined || roundTrip < 0) continue;
      const offset = serverTime - (sentAt + Math.trunc(roundTrip / 2));
      measurements.push({ roundTrip, offset });
    }
  }
}

interface Measurement {
  readonly roundTrip: number;
  readonly offset: number;
}

/** After failed measurements; then the clock keeps what it has until somebody new needs it. */
export const RETRY_DELAYS: readonly number[] = [5 * SECOND, 15 * SECOND, 60 * SECOND];
