import { frameTime, type PaintClock } from './painter';

export interface RunOptions {
  /** When the count begins; may lie in the past, to go on where another run ended. */
  readonly at?: number;
  /** Seconds before the count begins. Until then the value is below 0. */
  readonly delay?: number;
  /** Seconds after which the run is over. */
  readonly limit?: number | undefined;
}

interface Run {
  readonly startedAt: number;
  readonly limit: number;
}

/**
 * Counts the seconds since its start, for any number of paintings at once. It has no ticks of its own: whoever draws a
 * frame asks for the value, so a clock that nobody sees costs nothing and still tells the right time afterwards.
 */
export class SecondsClock implements PaintClock {
  readonly #listeners = new Set<() => void>();
  #run: Run | undefined;
  #stillValue: number;

  constructor(stillValue = 0) {
    this.#stillValue = stillValue;
  }

  /** Begins again at 0, also when it is running. */
  start({ at = frameTime(), delay = 0, limit = Infinity }: RunOptions = {}): void {
    this.#run = { startedAt: at + delay * 1000, limit };
    this.#report();
  }

  /** Stands still, at the value of this moment if no other is given. */
  stop(stillValue = this.valueAt(frameTime())): void {
    if (this.#run === undefined && stillValue === this.#stillValue) return;
    this.#run = undefined;
    this.#stillValue = stillValue;
    this.#report();
  }

  valueAt(time: number): number {
    if (this.#run === undefined) return this.#stillValue;
    const { startedAt, limit } = this.#run;
    const seconds = (time - startedAt) / 1000;
    // A second past the limit, so that no painter takes the end for its last moving frame.
    return seconds >= limit ? limit + 1 : seconds;
  }

  isRunningAt(time: number): boolean {
    return this.#run !== undefined && time - this.#run.startedAt < this.#run.limit * 1000;
  }

  listen(onChange: () => void): () => void {
    this.#listeners.add(onChange);
    return () => this.#listeners.delete(onChange);
  }

  #report(): void {
    for (const listener of this.#listeners) listener();
  }
}
