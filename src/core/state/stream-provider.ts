import type { Stream } from '../stream';
import type { Async } from './async';
import { source, type Provider, type ProviderOptions, type SourceRef } from './provider';

/**
 * The newest value of a stream, which runs for as long as somebody watches. After an error the last good value stays,
 * and a value that comes again is no change.
 */
export function streamProvider<Value>(
  name: string,
  open: (ref: SourceRef<Async<Value>>) => Stream<Value>,
  options?: ProviderOptions,
): Provider<Async<Value>> {
  return source<Async<Value>>(
    name,
    (ref) => {
      let current: Async<Value> = { state: 'loading', value: ref.previous?.value };
      const change = (next: Async<Value>): void => {
        current = next;
        ref.set(next);
      };
      const stop = open(ref).listen(
        (value) => {
          const isRepeat = current.state === 'ready' && Object.is(current.value, value);
          if (!isRepeat) change({ state: 'ready', value });
        },
        (error) => change({ state: 'failed', value: current.value, error }),
      );
      ref.onDispose(stop);
      return current;
    },
    options,
  );
}
