import { useEffect, useState } from 'react';
import { runAfterFrame } from './after-frame';
import { useShouldReduceMotion } from './reduced-motion';

/** One entrance that the pieces of a page share: not begun, begun at a time of the page's timeline, or over. */
export type SharedEntrance = 'waiting' | 'finished' | { readonly startedAt: number };

/**
 * Begins once the page is drawn with `hasStarted`, and never again: one that takes long to build would otherwise miss its
 * own entrance. Under reduced motion everything is in its place.
 */
export function useSharedEntrance(hasStarted = true): SharedEntrance {
  const shouldReduceMotion = useShouldReduceMotion();
  const [entrance, setEntrance] = useState<SharedEntrance>('waiting');
  const isDue = hasStarted && entrance === 'waiting';
  useEffect(() => {
    if (!isDue) return;
    // Not the timeline's own time, which stands still while the page is busy.
    return runAfterFrame(() => setEntrance({ startedAt: performance.now() }));
  }, [isDue]);
  return shouldReduceMotion ? 'finished' : entrance;
}
