import { shareStream, type Emitter, type Stream } from '../core/stream';
import { MissingHandlerError, PlatformError, type Channels, type ChannelValue } from './channels';

/**
 * The way between a page and our native layer, the same for the app and for the room panel, whose web view has no
 * activity and so no Capacitor. The native side adds it to its own pages under the name quorvelHost, as a web message
 * listener that hears the main frame alone. Each message is one JSON text:
 *
 * page -> native   {id, channel, method, argument}     a call; a missing argument is null
 *                  {id, value}  {id, isMissing: true}  the answer to a native call; nobody handles it
 *                  {channel, isListening}              the first listener of a channel's events came, the last one left
 * native -> page   {id, value}                         the answer to a call; null is an empty answer
 *                  {id, isMissing: true}               the channel or the method has no handler
 *                  {id, error: {code, message}}        the native side failed
 *                  {id, channel, method, argument}     a native call
 *                  {channel, event}                    an event
 *
 * Each side counts the ids of its own calls.
 */
export interface HostBridge {
  postMessage(message: string): void;
  onmessage: ((message: { readonly data: string }) => void) | null;
}

export type HostMessage =
  | HostCall
  | { readonly id: number; readonly value: ChannelValue }
  | { readonly id: number; readonly isMissing: true }
  | { readonly id: number; readonly error: { readonly code: string; readonly message: string } }
  | { readonly channel: string; readonly isListening: boolean }
  | { readonly channel: string; readonly event: ChannelValue };

export interface HostCall {
  readonly id: number;
  readonly channel: string;
  readonly method: string;
  readonly argument?: ChannelValue;
}

interface Waiting {
  readonly call: HostCall;
  readonly resolve: (value: ChannelValue) => void;
  readonly reject: (error: Error) => void;
}

export class BridgeChannels implements Channels {
  readonly #bridge: HostBridge;
  readonly #waiting = new Map<number, Waiting>();
  readonly #streams = new Map<string, Stream<ChannelValue>>();
  readonly #emitters = new Map<string, Emitter<ChannelValue>>();
  readonly #handlers = new Map<string, Parameters<Channels['handleCalls']>[1]>();
  /** The newest call of each channel that came before its handler. */
  readonly #early = new Map<string, HostCall>();
  #lastId = 0;

  constructor(bridge: HostBridge) {
    this.#bridge = bridge;
    bridge.onmessage = ({ data }) => this.#receive(JSON.parse(data) as HostMessage);
  }

  invoke(channel: string, method: string, argument: ChannelValue = null): Promise<ChannelValue> {
    return new Promise((resolve, reject) => {
      const call = { id: ++this.#lastId, channel, method, argument };
      this.#waiting.set(call.id, { call, resolve, reject });
      this.#send(call);
    });
  }

  events(channel: string): Stream<ChannelValue> {
    const known = this.#streams.get(channel);
    if (known !== undefined) return known;
    const stream = shareStream<ChannelValue>((emitter) => {
      this.#emitters.set(channel, emitter);
      this.#send({ channel, isListening: true });
      return () => {
        this.#emitters.delete(channel);
        this.#send({ channel, isListening: false });
      };
    });
    this.#streams.set(channel, stream);
    return stream;
  }

  handleCalls(channel: string, handle: Parameters<Channels['handleCalls']>[1]): () => void {
    this.#handlers.set(channel, handle);
    const early = this.#early.get(channel);
    this.#early.delete(channel);
    if (early !== undefined) this.#answer(early);
    return () => {
      if (this.#handlers.get(channel) === handle) this.#handlers.delete(channel);
    };
  }

  #receive(message: HostMessage): void {
    if ('method' in message) this.#answer(message);
    else if ('event' in message) this.#emitters.get(message.channel)?.emit(message.event);
    else if ('id' in message) this.#endCall(message);
  }

  #endCall(message: Extract<HostMessage, { readonly id: number }>): void {
    const waiting = this.#waiting.get(message.id);
    if (waiting === undefined) return;
    this.#waiting.delete(message.id);
    const { channel, method } = waiting.call;
    if ('isMissing' in message)
      waiting.reject(new MissingHandlerError(`Nobody answers ${method} on ${channel}`));
    else if ('error' in message)
      waiting.reject(new PlatformError(message.error.code, message.error.message));
    else if ('value' in message) waiting.resolve(message.value);
  }

  #answer(call: HostCall): void {
    const { id, channel, method, argument = null } = call;
    const handle = this.#handlers.get(channel);
    if (handle !== undefined) {
      this.#send({ id, value: handle(method, argument) });
      return;
    }
    const superseded = this.#early.get(channel);
    if (superseded !== undefined) this.#send({ id: superseded.id, isMissing: true });
    this.#early.set(channel, call);
  }

  #send(message: HostMessage): void {
    this.#bridge.postMessage(JSON.stringify(message));
  }
}
