/** As long as Android waits before it takes a touch for a long one. */
const HOLD_MS = 500;
/** A finger never lies quite still. */
const SLOP_PX = 10;

export interface Held {
  readonly text: string;
  readonly box: DOMRect;
}

/**
 * Tells of fingers that rest on something with a `title`, and with undefined of their leaving. Whoever asks what a button
 * does doesn't want to press it, so no click follows. Gives the function that ends it.
 */
export function followLongPresses(onChange: (held: Held | undefined) => void): () => void {
  const stop = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let start = { x: 0, y: 0 };
  let isHeld = false;
  let hasAsked = false;

  function press(event: PointerEvent): void {
    end();
    hasAsked = false;
    const target = event.target instanceof Element ? event.target.closest('[title]') : null;
    // A mouse has the browser's own tooltips.
    if (event.pointerType === 'mouse' || target === null || !event.isPrimary) return;
    start = { x: event.clientX, y: event.clientY };
    timer = setTimeout(() => {
      isHeld = true;
      hasAsked = true;
      onChange({ text: target.getAttribute('title') ?? '', box: target.getBoundingClientRect() });
    }, HOLD_MS);
  }

  function move(event: PointerEvent): void {
    if (Math.hypot(event.clientX - start.x, event.clientY - start.y) > SLOP_PX) clearTimeout(timer);
  }

  function end(): void {
    clearTimeout(timer);
    if (isHeld) onChange(undefined);
    isHeld = false;
  }

  function swallowClick(event: MouseEvent): void {
    const isFromKeyboard = event.detail === 0;
    if (hasAsked && !isFromKeyboard) event.stopPropagation();
  }

  const options = { capture: true, passive: true, signal: stop.signal };
  addEventListener('pointerdown', press, options);
  addEventListener('pointermove', move, options);
  addEventListener('pointerup', end, options);
  addEventListener('pointercancel', end, options);
  addEventListener('click', swallowClick, options);
  return () => {
    end();
    stop.abort();
  };
}
