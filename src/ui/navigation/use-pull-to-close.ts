/*
 * Tracks one touch on a panel from start to end and moves the panel with it through its inline
 * `translate`. The effect's handlers share one `pull` record: `start` creates it, `move` turns it
 * into a real pull or drops it, and `end` clears it and decides between closing and falling back.
 * A dropped gesture stays dropped until the next `touchstart`.
 */
import { useEffect, useEffectEvent, useRef, type RefObject } from 'react';

/** A shorter pull lets the sheet fall back. */
const CLOSING_SHARE = 0.3;
/** A quick flick closes it, however short: pixels per millisecond. */
const CLOSING_SPEED = 0.7;
/** Less than this may still be a tap. */
const SLOP_PX = 8;

interface Pull {
  readonly startY: number;
  readonly startX: number;
  readonly startedAt: number;
  distance: number;
  isPulling: boolean;
}

/**
 * Lets a finger pull a sheet down to close it, unless something under the finger has to scroll first. `close` says
 * whether the sheet went; one that stays falls back.
 */
export function usePullToClose(
  isEnabled: boolean,
  close: () => boolean,
): RefObject<HTMLDivElement | null> {
  const panel = useRef<HTMLDivElement>(null);
  // Calls the `close` of the latest render, so a new callback doesn't register the listeners
  // again.
  const tryToClose = useEffectEvent(close);

  useEffect(() => {
    const element = panel.current;
    if (!isEnabled || element === null) return;
    let pull: Pull | undefined;

    function start(event: TouchEvent): void {
      // A second finger also lands here: the sheet falls back and the pull ends.
      fallBack();
      const [touch] = event.touches;
      const isFree = event.touches.length === 1 && !isScrolled(event.target, element!);
      pull =
        isFree && touch !== undefined
          ? {
              startX: touch.clientX,
              startY: touch.clientY,
              startedAt: event.timeStamp,
              distance: 0,
              isPulling: false,
            }
          : undefined;
    }

    function move(event: TouchEvent): void {
      const [touch] = event.touches;
      if (pull === undefined || touch === undefined) return;
      const distance = touch.clientY - pull.startY;
      if (!pull.isPulling) {
        const isSideways = Math.abs(touch.clientX - pull.startX) > Math.abs(distance);
        // Undecided until 8 px down: 5 px down with 9 px sideways drops the gesture, 5 px straight
        // down waits.
        if (isSideways || distance < -SLOP_PX) pull = undefined;
        if (pull === undefined || distance < SLOP_PX) return;
        pull.isPulling = true;
      }
      event.preventDefault();
      pull.distance = Math.max(0, distance);
      element!.style.translate = `0 ${pull.distance}px`;
    }

    function end(event: TouchEvent): void {
      const last = pull;
      pull = undefined;
      if (last?.isPulling !== true) return;
      // Average speed over the whole touch: 70 px in 90 ms gives 0.78 and closes, though a 600 px
      // sheet otherwise needs over 180 px.
      const speed = last.distance / Math.max(1, event.timeStamp - last.startedAt);
      const shouldClose =
        last.distance > element!.offsetHeight * CLOSING_SHARE || speed > CLOSING_SPEED;
      // `tryToClose` comes last because it acts; a cancelled touch never reaches it.
      if (!shouldClose || event.type !== 'touchend' || !tryToClose()) fallBack();
    }

    function fallBack(): void {
      element!.style.translate = '';
    }

    element.addEventListener('touchstart', start, { passive: true });
    // Not passive, or `preventDefault` in `move` couldn't hold back the browser's scrolling.
    element.addEventListener('touchmove', move, { passive: false });
    element.addEventListener('touchend', end);
    element.addEventListener('touchcancel', end);
    return () => {
      element.removeEventListener('touchstart', start);
      element.removeEventListener('touchmove', move);
      element.removeEventListener('touchend', end);
      element.removeEventListener('touchcancel', end);
    };
  }, [isEnabled]);

  return panel;
}

function isScrolled(target: EventTarget | null, panel: HTMLElement): boolean {
  for (
    let element = target as HTMLElement | null;
    element !== null;
    element = element.parentElement
  ) {
    // Checked before the panel comparison, so the panel's own scrolling counts too.
    if (element.scrollTop > 0) return true;
    if (element === panel) return false;
  }
  return false;
}
