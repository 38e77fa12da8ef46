import type { ReactNode } from 'react';
import type { Instant } from '../../core/time/instant';
import { usePeriodicNow, type PeriodicNowOptions } from './use-periodic-now';

interface PeriodicBuilderProps extends PeriodicNowOptions {
  readonly children: (now: Instant) => ReactNode;
}

/** `usePeriodicNow` for a part of a view, so that the rest of it isn't rendered with every tick. */
export function PeriodicBuilder({ children, ...options }: PeriodicBuilderProps) {
  return children(usePeriodicNow(options));
}
