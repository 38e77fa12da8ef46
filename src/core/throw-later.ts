/** Hands an error that nobody here can deal with to the page's global hook, and lets the work go on. */
export function throwLater(error: unknown): void {
  queueMicrotask(() => {
    throw error;
  });
}
