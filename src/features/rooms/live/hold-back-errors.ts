import type { Stream } from '../../../core/stream';

interface HoldBackOptions {
  /** How long a list may fail before anybody hears of it. */
  readonly graceMs: number;
  /** Whether the phone knows that it has no connection: then there is nothing to wait for. */
  readonly isOffline: () => boolean;
}

/** Most failures are over before they matter. A value that comes in time makes them unheard. */
export function holdBackErrors<Value>(
  stream: Stream<Value>,
  { graceMs, isOffline }: HoldBackOptions,
): Stream<Value> {
  return {
    listen: (onValue, onError) => {
      let pending: { readonly error: unknown } | undefined;
      let grace: ReturnType<typeof setTimeout> | undefined;
      const tell = (): void => {
        if (pending !== undefined) onError?.(pending.error);
      };
      const stop = stream.listen(
        (value) => {
          pending = undefined;
          clearTimeout(grace);
          grace = undefined;
          onValue(value);
        },
        (error) => {
          pending = { error };
          if (isOffline()) tell();
          // Once for each outage: it is forgotten only with the next value.
          else grace ??= setTimeout(tell, graceMs);
        },
      );
      return () => {
        clearTimeout(grace);
        stop();
      };
    },
  };
}
