import type { ChannelValue } from '../../src/platform/channels';

type Listener = (event: ChannelValue) => void;

/** These may be the reason for the app's start, so they wait for their first listener. */
const KEPT: ReadonlySet<string> = new Set([
  'lobby/capture/codes',
  'lobby/capture/invalid_links',
  'App/appUrlOpen',
  'PushNotifications/pushNotificationActionPerformed',
]);

/** The events of all channels and plugins, for every page that listens. */
export class EventHub {
  readonly #listeners = new Map<string, Set<Listener>>();
  readonly #waiting = new Map<string, ChannelValue[]>();

  listen(channel: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(channel) ?? new Set();
    this.#listeners.set(channel, listeners.add(listener));
    const waiting = this.#waiting.get(channel) ?? [];
    this.#waiting.delete(channel);
    // Later, as the listener may not know yet how to stop.
    if (waiting.length > 0) queueMicrotask(() => waiting.forEach((event) => listener(event)));
    return () => void listeners.delete(listener);
  }

  emit(channel: string, event: ChannelValue): void {
    const listeners = [...(this.#listeners.get(channel) ?? [])];
    for (const listener of listeners) listener(event);
    if (listeners.length > 0 || !KEPT.has(channel)) return;
    this.#waiting.set(channel, [...(this.#waiting.get(channel) ?? []), event]);
  }
}
