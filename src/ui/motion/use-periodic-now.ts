import { useEffect, useEffectEvent, useState } from 'react';
import type { Instant } from '../../core/time/instant';

/** Countdowns show minutes at the finest, so a new picture every 20 seconds is never noticeably late. */
const PERIOD_MS = 20_000;

export interface PeriodicNowOptions {
  /** A later one given later moves the time forward; it never goes back. */
  readonly initialTime: Instant;
  /** Nothing ticks without an end, or after it. */
  readonly endTime?: Instant | undefined;
  readonly clock: () => Instant;
}

/** The current time for views with a deadline, renewed until the deadline has passed. */
export function usePeriodicNow({ initialTime, endTime, clock }: PeriodicNowOptions): Instant {
  const [now, setNow] = useState(initialTime);
  const [lastInitialTime, setLastInitialTime] = useState(initialTime);
  if (initialTime !== lastInitialTime) {
    setLastInitialTime(initialTime);
    if (initialTime > now) setNow(initialTime);
  }

  const isTicking = endTime !== undefined && endTime > now;
  const tick = useEffectEvent(() => setNow(clock()));
  useEffect(() => {
    if (!isTicking) return;
    const timer = setInterval(() => tick(), PERIOD_MS);
    return () => clearInterval(timer);
  }, [isTicking]);
  return now;
}
