import { useLayoutEffect, useState } from 'react';
import { useShouldReduceMotion } from '../motion/reduced-motion';
import { SecondsClock } from './seconds-clock';

export interface SecondsClockOptions {
  readonly isEnabled?: boolean;
  /** The value while nothing moves. Without one the clock starts at 0 and keeps its last value when it stops. */
  readonly stillValue?: number | undefined;
  readonly delay?: number;
  readonly limit?: number | undefined;
}

/** A clock for the paintings of a component and of everything below it. It stands still under reduced motion. */
export function useSecondsClock({
  isEnabled = true,
  stillValue,
  delay = 0,
  limit,
}: SecondsClockOptions = {}): SecondsClock {
  const shouldReduceMotion = useShouldReduceMotion();
  const isRunning = isEnabled && !shouldReduceMotion;
  const [clock] = useState(() => new SecondsClock(isRunning ? 0 : stillValue));

  useLayoutEffect(() => {
    if (!isRunning) return clock.stop(stillValue);
    clock.start({ delay, limit });
  }, [clock, isRunning, stillValue, delay, limit]);

  return clock;
}
