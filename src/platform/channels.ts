import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

/** The native layer says that it has no such channel or method. */
export class MissingHandlerError extends Error {
  override readonly name = 'MissingHandlerError';
}

/** The native layer reports an error of its own. */
export class PlatformError extends Error {
  override readonly name = 'PlatformError';
  readonly code: string;

  constructor(code: string, message: string) {
    super(message);
    this.code = code;
  }
}

/** Null, booleans, numbers, texts, lists and records: all that crosses to the native layer and back. */
export type ChannelValue =
  | null
  | boolean
  | number
  | string
  | readonly ChannelValue[]
  | { readonly [key: string]: ChannelValue };

/**
 * Named channels to our own native layer. A call ends with an answer, with null, or throws a MissingHandlerError or a
 * PlatformError; these four are never mixed up.
 */
export interface Channels {
  invoke(channel: string, method: string, argument?: ChannelValue): Promise<ChannelValue>;
  /** What the native layer sends by itself. It is subscribed for as long as somebody listens. */
  events(channel: string): Stream<ChannelValue>;
  /** Answers the native layer's own calls on a channel, until the returned function is called. */
  handleCalls(
    channel: string,
    handle: (method: string, argument: ChannelValue) => ChannelValue,
  ): () => void;
}

/** Stands where nothing is behind the channels, so that the app still starts and can be used. */
export const noChannels: Channels = {
  invoke: (channel, method) =>
    Promise.reject(new MissingHandlerError(`Nobody answers ${method} on ${channel}`)),
  events: () => new Emitter(),
  handleCalls: () => () => {},
};

export const channelsProvider = provider('channels', () => noChannels, { keepAlive: true });

/** Whether a call failed on the native side, rather than by a mistake of ours. */
export function isNativeFailure(error: unknown): error is MissingHandlerError | PlatformError {
  return error instanceof MissingHandlerError || error instanceof PlatformError;
}

/** For what a browser can do by itself: the phone's answer, or the browser's where nobody handles the call. */
export async function invokeOr<Answer>(
  channels: Channels,
  [channel, method, argument]: Parameters<Channels['invoke']>,
  askBrowser: () => Answer | Promise<Answer>,
): Promise<ChannelValue | Answer> {
  try {
    return await channels.invoke(channel, method, argument);
  } catch (error) {
    if (error instanceof MissingHandlerError) return askBrowser();
    throw error;
  }
}
