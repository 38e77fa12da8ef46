import { createLatestWrite } from '../latest-write';
import type { TelemetryQueueStore } from './queue-store';
import type { TelemetryEvent } from './telemetry-event';

/** What a phone collects in a long day offline; older events are worth less than a small preferences file. */
const MAX_QUEUED = 500;

/** The events that the backend doesn't have yet, the oldest first. Every change is stored on the phone. */
export class EventQueue {
  readonly #store: TelemetryQueueStore;
  #events: readonly TelemetryEvent[] = [];
  /** Whether what an earlier run of the app has left is among the events. */
  #isLoaded = false;

  constructor(store: TelemetryQueueStore) {
    this.#store = store;
  }

  /** Resolves when the present events are stored. It never fails. */
  readonly save = createLatestWrite(async () => {
    await this.load();
    await this.#store.saveQueue(this.#events);
  });

  /** Stored events come before the new ones. Until they are read, a write would delete them. */
  async load(): Promise<void> {
    if (this.#isLoaded) return;
    const stored = await this.#store.loadQueue();
    if (this.#isLoaded) return;
    this.#isLoaded = true;
    this.#events = [...stored, ...this.#events].slice(-MAX_QUEUED);
  }

  add(event: TelemetryEvent): void {
    this.#events = [...this.#events, event].slice(-MAX_QUEUED);
    void this.save();
  }

  first(count: number): readonly TelemetryEvent[] {
    return this.#events.slice(0, count);
  }

  async remove(events: readonly TelemetryEvent[]): Promise<void> {
    const ids = new Set(events.map(({ id }) => id));
    this.#events = this.#events.filter(({ id }) => !ids.has(id));
    await this.save();
  }

  /** Also what is stored and was never read. */
  async clear(): Promise<void> {
    this.#events = [];
    this.#isLoaded = true;
    await this.save();
  }
}
