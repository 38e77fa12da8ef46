import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

export interface Links {
  /** Opens an http(s) address in another app, never in the page. Says whether something opened. */
  open(url: string): Promise<boolean>;
  /** Links that were opened into the app, whole. The one that started the app comes to the first listener. */
  readonly incoming: Stream<string>;
}

export const linksProvider = provider(
  'links',
  (): Links => ({ open: async () => false, incoming: new Emitter() }),
  { keepAlive: true },
);
