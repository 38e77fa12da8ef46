import { parseUrl } from '../core/parse-url';
import { provider } from '../core/state/provider';
import { Emitter, mapStream, type Stream } from '../core/stream';
import { pluginEvents, type LoadAppPlugins } from './app-plugins';
import { invokeOr, noChannels, type Channels } from './channels';

export interface Links {
  /** Opens an http(s) address in another app, never in the page. Says whether something opened. */
  open(url: string): Promise<boolean>;
  /** Links that were opened into the app, whole. The one that started the app comes to the first listener. */
  readonly incoming: Stream<string>;
}

export const linksProvider = provider('links', () => createLinks(noChannels), { keepAlive: true });

export function createLinks(channels: Channels, loadPlugins?: LoadAppPlugins): Links {
  return {
    open: async (url) => {
      if (!isWebAddress(url)) return false;
      const hasOpened = await invokeOr(channels, ['quorvel/links', 'open', { url }], () =>
        openTab(url),
      );
      return hasOpened === true;
    },
    incoming: loadPlugins === undefined ? new Emitter() : incomingLinks(loadPlugins),
  };
}

/** The plugin keeps the link that started the app for its first listener. */
function incomingLinks(loadPlugins: LoadAppPlugins): Stream<string> {
  const events = pluginEvents<{ readonly url: string }>(async (onEvent) =>
    (await loadPlugins()).App.addListener('appUrlOpen', onEvent),
  );
  return mapStream(events, ({ url }) => url);
}

function isWebAddress(url: string): boolean {
  return /^https?:$/.test(parseUrl(url)?.protocol ?? '');
}

function openTab(url: string): boolean {
  const tab = typeof window === 'undefined' ? null : window.open(url, '_blank');
  if (tab === null) return false;
  tab.opener = null; // The foreign page must not reach ours.
  return true;
}
