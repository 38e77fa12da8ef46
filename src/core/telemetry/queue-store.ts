/*
 * Keeps the unsent events, the consent and the session id in the phone's preferences, each under
 * its own key. The queue is one JSON string that is replaced as a whole, and what is read back is
 * checked before it is used.
 */
import { preferencesProvider, type Preferences } from '../../platform/preferences';
import { provider } from '../state/provider';
import {
  telemetryEventFromJson,
  telemetryEventToJson,
  type TelemetryEvent,
} from './telemetry-event';

const QUEUE = 'telemetry_queue';
const CONSENT = 'telemetry_consent';
const SESSION_ID = 'telemetry_session_id';

/** What telemetry keeps on the phone: the unsent events, and whether the user agreed. */
export class TelemetryQueueStore {
  readonly #preferences: Preferences;

  constructor(preferences: Preferences) {
    this.#preferences = preferences;
  }

  async saveQueue(events: readonly TelemetryEvent[]): Promise<void> {
    // An empty queue removes its key, and `loadQueue` reads a missing key as an empty list.
    if (events.length === 0) await this.#preferences.remove(QUEUE);
    else await this.#preferences.set(QUEUE, JSON.stringify(events.map(telemetryEventToJson)));
  }

  /** What can't be read any more is left out. */
  async loadQueue(): Promise<readonly TelemetryEvent[]> {
    try {
      const list: unknown = JSON.parse(String((await this.#preferences.get(QUEUE)) ?? '[]'));
      if (!Array.isArray(list)) return [];
      // One broken entry costs just itself, while text that isn't JSON costs the whole list.
      return list.map(telemetryEventFromJson).filter((event) => event !== undefined);
    } catch {
      // Also reached when the preferences themselves fail to answer.
      return [];
    }
  }

  /** Undefined until the user has chosen. */
  async readConsent(): Promise<boolean | undefined> {
    const consent = await this.#preferences.get(CONSENT);
    // Anything but a real boolean, such as the text 'true', counts as not chosen yet.
    return typeof consent === 'boolean' ? consent : undefined;
  }

  async writeConsent(value: boolean): Promise<void> {
    await this.#preferences.set(CONSENT, value);
  }

  async saveSessionId(id: string | undefined): Promise<void> {
    if (id === undefined) await this.#preferences.remove(SESSION_ID);
    else await this.#preferences.set(SESSION_ID, id);
  }
}

export const telemetryQueueStoreProvider = provider(
  'telemetryQueueStore',
  (ref) => new TelemetryQueueStore(ref.watch(preferencesProvider)),
  { keepAlive: true },
);
