/*
 * Carries JSON messages between one page and the simulated phone. Calls from the page go to the
 * given AnswerCall and return under the same id, calls to the page wait in a map until their
 * answer comes, and events flow from the hub for subscribed channels. Everything bound for the
 * page leaves through onmessage, so nothing arrives before the page has set it or after close.
 */
import { MissingHandlerError, PlatformError, type ChannelValue } from '../../src/platform/channels';
import type { HostBridge, HostMessage } from '../../src/platform/host-bridge';
import type { EventHub } from './event-hub';
import type { PanelStart } from './phone-state';

export type AnswerCall = (
  page: BridgePage,
  channel: string,
  method: string,
  argument: ChannelValue,
) => Promise<ChannelValue>;

/** The native end of one page's bridge. */
export class BridgePage implements HostBridge {
  /** Set by the page. */
  onmessage: HostBridge['onmessage'] = null;
  /** Undefined for the app itself. */
  readonly panel: PanelStart | undefined;
  readonly #answerCall: AnswerCall;
  readonly #events: EventHub;
  /**
   * By channel, the function that ends its subscription; one at most for each.
   */
  readonly #subscriptions = new Map<string, () => void>();
  readonly #waiting = new Map<number, (value: ChannelValue) => void>();
  /**
   * Counts only calls to the page. Calls from the page bring ids of their own, which are never
   * looked up in #waiting.
   */
  #lastId = 0;

  constructor(panel: PanelStart | undefined, answerCall: AnswerCall, events: EventHub) {
    this.panel = panel;
    this.#answerCall = answerCall;
    this.#events = events;
  }

  postMessage(text: string): void {
    const message = JSON.parse(text) as HostMessage;
    // A call has an id too, so `method` must be tested before `id`, or calls would pass for
    // answers.
    if ('method' in message) void this.#answer(message);
    else if ('isListening' in message) this.#subscribe(message.channel, message.isListening);
    else if ('id' in message) {
      // An answer without a value, such as an error, resolves to null, and one with an unknown id
      // is ignored.
      this.#waiting.get(message.id)?.('value' in message ? message.value : null);
      this.#waiting.delete(message.id);
    }
  }

  /** A native call to the page. It resolves once the page has answered. */
  callPage(channel: string, method: string, argument: ChannelValue): Promise<ChannelValue> {
    return new Promise((resolve) => {
      const id = ++this.#lastId;
      // Stored before sending, as the page may answer while #send is still running.
      this.#waiting.set(id, resolve);
      this.#send({ id, channel, method, argument });
    });
  }

  /** The page is gone, and whatever is still on its way to it is lost. */
  close(): void {
    for (const stop of this.#subscriptions.values()) stop();
    this.#subscriptions.clear();
    this.onmessage = null;
  }

  async #answer({
    id,
    channel,
    method,
    argument = null,
  }: Extract<HostMessage, { readonly method: string }>): Promise<void> {
    try {
      this.#send({ id, value: await this.#answerCall(this, channel, method, argument) });
    } catch (error) {
      if (error instanceof MissingHandlerError) this.#send({ id, isMissing: true });
      else this.#send({ id, error: describeError(error) });
    }
  }

  #subscribe(channel: string, isListening: boolean): void {
    // The old subscription ends first, so a page that subscribes twice doesn't get events twice.
    this.#subscriptions.get(channel)?.();
    this.#subscriptions.delete(channel);
    if (!isListening) return;
    const stop = this.#events.listen(channel, (event) => this.#send({ channel, event }));
    this.#subscriptions.set(channel, stop);
  }

  #send(message: HostMessage): void {
    this.onmessage?.({ data: JSON.stringify(message) });
  }
}

/**
 * Throwing the text 'x' gives the code 'failed' and the message 'x'.
 */
export function describeError(error: unknown): { readonly code: string; readonly message: string } {
  const code = error instanceof PlatformError ? error.code : 'failed';
  return { code, message: error instanceof Error ? error.message : String(error) };
}
