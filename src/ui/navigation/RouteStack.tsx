import { useEffect, useLayoutEffect, useState, useSyncExternalStore, type ReactNode } from 'react';
import { useShouldReduceMotion } from '../motion/reduced-motion';
import { isOpen, type Navigator, type RouteEntry } from './navigator';
import type { Route } from './route';
import { RouteFrame } from './RouteFrame';
import styles from './RouteStack.module.css';

/** The time in which two taps count as a double tap. */
const DOUBLE_TAP_MS = 300;

interface RouteStackProps {
  readonly navigator: Navigator;
  /** The first page. */
  readonly children: ReactNode;
}

/** Draws a stack of routes. Covered pages stay alive, hidden and out of reach. */
export function RouteStack({ navigator, children }: RouteStackProps) {
  const entries = useSyncExternalStore(navigator.subscribe, () => navigator.entries);
  const shouldReduceMotion = useShouldReduceMotion();
  useLayoutEffect(() => {
    navigator.setMotion(!shouldReduceMotion);
  }, [navigator, shouldReduceMotion]);
  const first: RouteEntry = { route: navigator.first, phase: 'resting', hasArrived: true };
  const all = [first, ...entries];
  const topIndex = all.findLastIndex(isOpen);
  const coverIndex = all.findLastIndex(
    ({ route, phase }) => route.kind === 'page' && (phase === 'resting' || phase === 'replaced'),
  );
  const hasJustChanged = useHasJustChanged(all[topIndex]!.route);
  const isMoving = entries.some(({ phase }) => phase === 'entering' || phase === 'leaving');

  return (
    <div className={styles.stack}>
      {all.map(({ route, phase, hasArrived }, index) => (
        <RouteFrame
          key={route.id}
          navigator={navigator}
          route={route}
          phase={phase}
          hasArrived={hasArrived}
          isTop={index === topIndex}
          isCovered={index < coverIndex}
        >
          {index === 0 ? children : route.content}
        </RouteFrame>
      ))}
      {(isMoving || hasJustChanged) && (
        <div
          className={styles.shield}
          // A press on nothing would take the focus away.
          onMouseDown={(event) => event.preventDefault()}
        />
      )}
    </div>
  );
}

/** Where nothing moves, a new route is there at once, right under a finger that taps twice. */
function useHasJustChanged(top: Route): boolean {
  const [settledTop, setSettledTop] = useState(top);
  useEffect(() => {
    const timer = setTimeout(() => setSettledTop(top), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [top]);
  return top !== settledTop;
}
