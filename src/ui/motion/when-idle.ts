/** A page that is never idle still gets its work done, and nobody has waited for it until then. */
const LONGEST_WAIT_MS = 1000;

/** Runs the work once the browser has nothing better to do, and never after the returned function was called. */
export function runWhenIdle(work: () => void): () => void {
  const request = requestIdleCallback(work, { timeout: LONGEST_WAIT_MS });
  return () => cancelIdleCallback(request);
}
