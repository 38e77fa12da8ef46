import { throwLater } from './throw-later';

/** Values that come one after another. Nothing is kept for those who listen later. */
export interface Stream<Value> {
  /** Gives the function that stops it. */
  listen(onValue: (value: Value) => void, onError?: (error: unknown) => void): () => void;
}

interface Listener<Value> {
  readonly onValue: (value: Value) => void;
  readonly onError: ((error: unknown) => void) | undefined;
}

/** A stream with its sending side. Every listener hears every value, in the order of their coming, whatever others do. */
export class Emitter<Value> implements Stream<Value> {
  readonly #listeners = new Set<Listener<Value>>();

  get hasListeners(): boolean {
    return this.#listeners.size > 0;
  }

  listen(onValue: (value: Value) => void, onError?: (error: unknown) => void): () => void {
    const listener = { onValue, onError };
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  emit(value: Value): void {
    // A copy, since a listener may stop itself or others while it is called.
    for (const listener of Array.from(this.#listeners))
      if (this.#listeners.has(listener)) runSafely(() => listener.onValue(value));
  }

  /** The stream goes on after an error. Nobody listening for it leaves it to the page's global hook. */
  fail(error: unknown): void {
    const listeners = [...this.#listeners].filter(({ onError }) => onError !== undefined);
    if (listeners.length === 0) throwLater(error);
    for (const { onError } of listeners) runSafely(() => onError?.(error));
  }
}

/** Starts a source with the first listener and stops it with the last, so that all share one. */
export function shareStream<Value>(start: (emitter: Emitter<Value>) => () => void): Stream<Value> {
  const emitter = new Emitter<Value>();
  let stop: (() => void) | undefined;
  return {
    listen(onValue, onError) {
      const stopListening = emitter.listen(onValue, onError);
      stop ??= start(emitter);
      return () => {
        stopListening();
        if (emitter.hasListeners) return;
        stop?.();
        stop = undefined;
      };
    },
  };
}

export function mapStream<From, To>(stream: Stream<From>, change: (value: From) => To): Stream<To> {
  return {
    listen: (onValue, onError) => stream.listen((value) => onValue(change(value)), onError),
  };
}

function runSafely(work: () => void): void {
  try {
    work();
  } catch (error) {
    throwLater(error);
  }
}
