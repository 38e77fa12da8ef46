import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

export type NetworkKind =
  | 'none'
  | 'wifi'
  | 'mobile'
  | 'ethernet'
  | 'vpn'
  | 'bluetooth'
  | 'satellite'
  | 'other';

/** The kinds of network that the phone is connected by. */
export interface Network {
  query(): Promise<readonly NetworkKind[]>;
  readonly changes: Stream<readonly NetworkKind[]>;
}

export const networkProvider = provider(
  'network',
  (): Network => ({ query: async () => ['other'], changes: new Emitter() }),
  { keepAlive: true },
);
