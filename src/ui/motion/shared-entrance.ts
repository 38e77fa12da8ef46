import { useState } from 'react';
import { useShouldReduceMotion } from './reduced-motion';

/** One entrance that the pieces of a page share: not begun, begun at a time of the page's timeline, or over. */
export type SharedEntrance = 'waiting' | 'finished' | { readonly startedAt: number };

/** Begins when `hasStarted` first becomes true, and never again. Under reduced motion everything is in its place. */
export function useSharedEntrance(hasStarted = true): SharedEntrance {
  const shouldReduceMotion = useShouldReduceMotion();
  const [entrance, setEntrance] = useState<SharedEntrance>('waiting');
  if (hasStarted && entrance === 'waiting')
    setEntrance({ startedAt: Number(document.timeline.currentTime) });
  return shouldReduceMotion ? 'finished' : entrance;
}
