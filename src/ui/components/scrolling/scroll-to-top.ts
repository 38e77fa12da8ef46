/*
 * Moves an element to its top, at once or over a fixed time, frame by frame, until it arrives or
 * the user steps in.
 */
import { entranceCurve } from '../../motion/curves';

const DURATION_MS = 320;

/** Scrolls as fast from everywhere, which the browser's own smooth scrolling doesn't. A touch takes over. */
export function scrollToTop(scroller: HTMLElement, isAnimated: boolean): void {
  if (!isAnimated) {
    scroller.scrollTop = 0;
    return;
  }
  const from = scroller.scrollTop;
  // One signal ends the animation and removes all three listeners, also after a normal finish.
  const touch = new AbortController();
  for (const type of ['pointerdown', 'wheel', 'keydown'])
    scroller.addEventListener(type, () => touch.abort(), { passive: true, signal: touch.signal });

  let startedAt: number | undefined;
  requestAnimationFrame(function step(now) {
    if (touch.signal.aborted) return;
    // Counted from the first frame, so a late start doesn't skip part of the way. After 160 ms
    // progress is 0.5.
    startedAt ??= now;
    const progress = (now - startedAt) / DURATION_MS;
    scroller.scrollTop = from * (1 - entranceCurve(progress));
    if (progress < 1) requestAnimationFrame(step);
    else touch.abort();
  });
}
