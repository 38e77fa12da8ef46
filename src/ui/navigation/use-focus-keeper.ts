import { useEffect, useLayoutEffect, useRef, type RefObject } from 'react';
import { runAfterFrame } from '../motion/after-frame';

/**
 * Takes the focus in when the route comes, gives it back to where it was when the route is on top again, and catches it
 * when what it was on is gone. Gives the reference for the route's element.
 */
export function useFocusKeeper(
  isTop: boolean,
  isOpened: boolean,
): RefObject<HTMLDivElement | null> {
  const frame = useRef<HTMLDivElement>(null);
  // A first page comes with its stack; the focus stays on the tab that has brought them.
  const shouldFocus = useRef(isOpened);
  const last = useRef<HTMLElement>(undefined);

  useLayoutEffect(() => {
    const element = frame.current!;
    const focused = document.activeElement;
    const shouldTakeFocus = shouldFocus.current;
    shouldFocus.current = true;
    if (!isTop) {
      // Still there: the browser takes the focus out of an inert part only when it draws.
      if (focused instanceof HTMLElement && element.contains(focused)) last.current = focused;
      return;
    }
    // In a hidden tab nothing takes the focus, and the try would lay out the whole tab.
    if (!shouldTakeFocus || element.contains(focused) || element.closest('[inert]') !== null)
      return;
    last.current?.focus({ preventScroll: true });
    // That may be gone by now, out of use, or in a tab that was left.
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
  }, [isTop]);

  useEffect(() => {
    const element = frame.current!;
    // Not by React, which hears of no events while it takes elements away.
    const listen = ({ target }: FocusEvent): void =>
      void runAfterFrame(() => {
        if (document.activeElement === document.body && !canFocus(target as HTMLElement))
          element.focus({ preventScroll: true });
      });
    element.addEventListener('focusout', listen);
    return () => element.removeEventListener('focusout', listen);
  }, []);
  return frame;
}

/** Whoever only left a field, as a form does to close the keyboard, goes on from there. */
function canFocus(element: HTMLElement): boolean {
  return (
    element.isConnected && !element.matches(':disabled') && element.closest('[inert]') === null
  );
}
