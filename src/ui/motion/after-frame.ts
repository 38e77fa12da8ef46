import { useCallback, useEffect, useRef } from 'react';

/** A hidden page draws no frames; the work must not wait for the user's return. */
const HIDDEN_PAGE_MS = 100;

/** Runs the work once the current frame is drawn, and never after the returned function was called. */
export function runAfterFrame(work: () => void): () => void {
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    timer = setTimeout(work); // The frame itself is drawn after its callbacks.
  });
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame);
    work();
  }, HIDDEN_PAGE_MS);
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}

/** The same for a component: what is still waiting when it goes away never runs. */
export function useAfterFrame(): (work: () => void) => void {
  const cancellations = useRef(new Set<() => void>());
  useEffect(() => {
    const waiting = cancellations.current;
    return () => {
      for (const cancel of waiting) cancel();
      waiting.clear();
    };
  }, []);
  return useCallback((work) => {
    const cancel = runAfterFrame(() => {
      cancellations.current.delete(cancel);
      work();
    });
    cancellations.current.add(cancel);
  }, []);
}
