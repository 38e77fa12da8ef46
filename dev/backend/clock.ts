/** Something the server does by itself, again and again. */
interface Job {
  readonly everyMs: number;
  readonly run: () => void;
  dueAt: number;
}

/** The server's time: the machine's own plus what tests have moved it on. Jobs run by it, too. */
export class Clock {
  #movedByMs = 0;
  #lastMicros = 0;
  readonly #jobs: Job[] = [];

  /** Milliseconds since 1970. */
  now(): number {
    return Date.now() + this.#movedByMs;
  }

  /** The present time as tables hold it. No two are the same, as a database counts in microseconds. */
  timestamp(): string {
    this.#lastMicros = Math.max(this.now() * 1000, this.#lastMicros + 1);
    return formatMicros(this.#lastMicros);
  }

  every(seconds: number, run: () => void): void {
    const everyMs = seconds * 1000;
    this.#jobs.push({ everyMs, run, dueAt: this.now() + everyMs });
  }

  /** Jobs work out from the time what is over, so one run makes up for all that were skipped. */
  advance(ms: number): void {
    this.#movedByMs += ms;
    this.runDueJobs();
  }

  runDueJobs(): void {
    const now = this.now();
    for (const job of this.#jobs) {
      if (job.dueAt > now) continue;
      job.dueAt = now + job.everyMs;
      job.run();
    }
  }
}

/** A time as tables hold it, for one that lies some milliseconds from another. */
export function toTimestamp(ms: number): string {
  return formatMicros(Math.round(ms * 1000));
}

/** Microseconds since 1970, or undefined when the text is no time. */
export function parseMicros(text: string): number | undefined {
  const match =
    /^\d{4}-\d\d-\d\d(?:[T ]\d\d:\d\d(?::\d\d(?:\.(\d{1,6}))?)?(?:Z|[+-]\d\d:?\d\d)?)?$/.exec(text);
  if (match === null) return undefined;
  const ms = Date.parse(text);
  if (Number.isNaN(ms)) return undefined;
  return Math.floor(ms / 1000) * 1_000_000 + Number((match[1] ?? '').padEnd(6, '0'));
}

function formatMicros(micros: number): string {
  const ms = Math.floor(micros / 1000);
  const rest = String(micros - ms * 1000).padStart(3, '0');
  return new Date(ms).toISOString().replace('Z', `${rest}+00:00`);
}
