import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { followLongPresses, type Held } from './long-press';
import styles from './TooltipHost.module.css';

/** Long enough to read a few words after the finger has left. */
const STAY_MS = 1500;
const GAP_PX = 8;
const EDGE_PX = 12;

/** Shows the `title` of whatever a finger rests on. One stands in each root, over everything else. */
export function TooltipHost() {
  const [held, setHeld] = useState<Held>();
  const tooltip = useRef<HTMLDivElement>(null);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = followLongPresses((next) => {
      clearTimeout(timer);
      if (next === undefined) timer = setTimeout(() => setHeld(undefined), STAY_MS);
      else setHeld(next);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, []);

  useLayoutEffect(() => {
    if (held !== undefined) place(tooltip.current!, held.box);
  }, [held]);

  if (held === undefined) return null;
  return (
    <div ref={tooltip} className={styles.tooltip} aria-hidden="true">
      {held.text}
    </div>
  );
}

/** Above what it explains, where the finger doesn't hide it; below only at the very top of the screen. */
function place(tooltip: HTMLElement, { left, right, top, bottom }: DOMRect): void {
  const { offsetWidth: width, offsetHeight: height, style } = tooltip;
  const centered = (left + right - width) / 2;
  style.left = `${Math.max(EDGE_PX, Math.min(centered, innerWidth - width - EDGE_PX))}px`;
  const above = top - height - GAP_PX;
  style.top = `${above > EDGE_PX ? above : bottom + GAP_PX}px`;
}
