/** An operation ran out of its time. */
export class TimeoutError extends Error {
  override readonly name = 'TimeoutError';
}

interface Limits {
  readonly timeoutMs?: number | undefined;
  readonly signal?: AbortSignal | undefined;
}

/** Runs a task that may take a limited time, and can be called off. Its late outcome is dropped. */
export async function runWithin<Result>(
  { timeoutMs, signal }: Limits,
  task: (signal: AbortSignal) => Promise<Result>,
): Promise<Result> {
  signal?.throwIfAborted();
  const limit = new AbortController();
  const stop = (): void => limit.abort(signal?.reason);
  signal?.addEventListener('abort', stop);
  const timer =
    timeoutMs === undefined
      ? undefined
      : setTimeout(
          () => limit.abort(new TimeoutError(`No answer within ${timeoutMs} ms`)),
          timeoutMs,
        );
  try {
    return await Promise.race([task(limit.signal), rejectOnAbort(limit.signal)]);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', stop);
  }
}

function rejectOnAbort(signal: AbortSignal): Promise<never> {
  return new Promise((_resolve, reject) => {
    signal.addEventListener('abort', () => reject(signal.reason as Error), { once: true });
  });
}
