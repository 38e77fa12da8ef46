/*
 * Tells by which kinds of network the device is connected, once through `query` and then through
 * the `changes` stream. Whatever the native channel sends passes through `readKinds`, while the
 * browser's version knows only its online flag.
 */
import { provider } from '../core/state/provider';
import { Emitter, shareStream, type Stream } from '../core/stream';
import { invokeOr, type Channels, type ChannelValue } from './channels';

const KINDS = [
  'none',
  'wifi',
  'mobile',
  'ethernet',
  'vpn',
  'bluetooth',
  'satellite',
  'other',
] as const;

export type NetworkKind = (typeof KINDS)[number];

/** The kinds of network that the phone is connected by. */
export interface Network {
  query(): Promise<readonly NetworkKind[]>;
  readonly changes: Stream<readonly NetworkKind[]>;
}

/**
 * Without an override the app counts as connected, and `changes` stays silent.
 */
export const networkProvider = provider(
  'network',
  (): Network => ({ query: async () => ['other'], changes: new Emitter() }),
  { keepAlive: true },
);

export function createNetwork(channels: Channels): Network {
  return {
    query: async () =>
      readKinds(await invokeOr(channels, ['quorvel/network', 'query'], queryBrowser)),
    changes: shareStream((emitter) =>
      channels.events('quorvel/network').listen((kinds) => emitter.emit(readKinds(kinds))),
    ),
  };
}

export const browserNetwork: Network = {
  query: async () => queryBrowser(),
  changes: shareStream((emitter) => {
    const stop = new AbortController();
    // Both listeners hang on one abort signal, so a single `abort()` removes them together.
    for (const event of ['online', 'offline'])
      addEventListener(event, () => emitter.emit(queryBrowser()), { signal: stop.signal });
    return () => stop.abort();
  }),
};

function queryBrowser(): readonly NetworkKind[] {
  // Only an explicit `false` means offline; a missing `navigator` gives 'other'.
  return [globalThis.navigator?.onLine === false ? 'none' : 'other'];
}

/** A kind that is newer than this list is still a network. */
function readKinds(value: ChannelValue): readonly NetworkKind[] {
  if (!Array.isArray(value)) throw new TypeError('The network status is not a list');
  // ['wifi', 'lte'] becomes ['wifi', 'other'], and an empty list stays empty.
  return value.map((kind) => KINDS.find((known) => known === kind) ?? 'other');
}
