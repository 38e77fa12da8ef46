/** Timers of one owner, at most one for each name, that end together. */
export class NamedTimers<Name extends string> {
  readonly #timers = new Map<Name, ReturnType<typeof setTimeout>>();
  #isClosed = false;

  /** Takes the place of the timer that has this name. */
  set(name: Name, delayMs: number, work: () => void): void {
    clearTimeout(this.#timers.get(name));
    if (!this.#isClosed) this.#timers.set(name, setTimeout(work, delayMs));
  }

  repeat(name: Name, delayMs: number, work: () => void): void {
    this.set(name, delayMs, () => {
      this.repeat(name, delayMs, work);
      work();
    });
  }

  cancel(): void {
    for (const timer of this.#timers.values()) clearTimeout(timer);
    this.#timers.clear();
  }

  /** For good: work that ends late may still ask for another try. */
  close(): void {
    this.cancel();
    this.#isClosed = true;
  }
}
