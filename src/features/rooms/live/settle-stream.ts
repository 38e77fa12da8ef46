import type { Stream } from '../../../core/stream';

interface SettleOptions {
  /** A value waits until nothing newer has come for this time. */
  readonly quietMs: number;
  /** But no longer than this, or a busy stream would never say anything. */
  readonly atMostMs: number;
}

/** The newest value after each burst. An error drops what waits, and passes at once. */
export function settleStream<Value>(
  stream: Stream<Value>,
  { quietMs, atMostMs }: SettleOptions,
): Stream<Value> {
  return {
    listen: (onValue, onError) => {
      let waiting: { readonly value: Value; readonly since: number } | undefined;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const drop = (): void => {
        clearTimeout(timer);
        waiting = undefined;
      };
      const stop = stream.listen(
        (value) => {
          const now = performance.now();
          const since = waiting?.since ?? now;
          clearTimeout(timer);
          waiting = { value, since };
          timer = setTimeout(
            () => {
              drop();
              onValue(value);
            },
            Math.max(0, Math.min(quietMs, since + atMostMs - now)),
          );
        },
        (error) => {
          drop();
          onError?.(error);
        },
      );
      return () => {
        drop();
        stop();
      };
    },
  };
}
