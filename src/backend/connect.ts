import { override, type Override } from '../core/state/provider';
import { isInBackground, lifeCycleProvider, type LifeCycle } from '../platform/life-cycle';
import { linksProvider } from '../platform/links';
import { HostedAuth } from './auth/hosted-auth';
import { SessionKeeper, type SessionStorage } from './auth/session-keeper';
import { backendProvider, type Backend } from './backend';
import { BackendCalls } from './backend-calls';
import type { BackendSite } from './http';
import { Connection } from './live/connection';
import { SharedTopics } from './live/shared-topics';
import { TableLists } from './live/table-lists';

/** How often the app looks whether its token is due. A web view that slept catches up on its return. */
const RENEWAL_CHECK_MS = 30_000;

export interface ConnectOptions extends BackendSite {
  /**
   * The app renews the session, takes in links and closes its socket in the background. The room panel lives beside it
   * with the same session, and only uses it.
   */
  readonly mode: 'app' | 'panel';
  /** The page's own when missing. */
  readonly storage?: SessionStorage;
  /** For places without a WebSocket of their own. */
  readonly transport?: ConstructorParameters<typeof Connection>[2]['transport'];
  readonly lifeCycle?: LifeCycle;
}

export interface ConnectedBackend extends Backend {
  readonly auth: HostedAuth;
  /** Ends everything that runs by itself. */
  close(): void;
}

export function connectBackend(options: ConnectOptions): ConnectedBackend {
  const { mode, storage = localStorage, transport, lifeCycle } = options;
  const site = { url: options.url.replace(/\/$/, ''), key: options.key };
  const keeper = new SessionKeeper(site, storage);
  const calls = new BackendCalls(site, keeper);
  const followedLifeCycle = mode === 'app' ? lifeCycle : undefined;
  const connection = new Connection(site, keeper, {
    transport,
    isActive: followedLifeCycle === undefined || !isInBackground(followedLifeCycle.current),
  });
  const endings = [() => connection.close(), followStorage(keeper)];
  if (mode === 'app') endings.push(keepFresh(keeper, lifeCycle));
  if (followedLifeCycle !== undefined)
    endings.push(
      followedLifeCycle.changes.listen((state) => connection.setActive(!isInBackground(state))),
    );
  return {
    auth: new HostedAuth(site, keeper, storage),
    topics: new SharedTopics(connection),
    liveLists: new TableLists(connection, calls.query),
    query: calls.query,
    call: (name, parameters, limits) => calls.call(name, parameters, limits),
    invoke: (name, body, limits) => calls.invoke(name, body, limits),
    publicFileUrl: (bucket, path) =>
      `${site.url}/storage/v1/object/public/${bucket}/${path.split('/').map(encodeURIComponent).join('/')}`,
    close: () => {
      for (const end of endings) end();
    },
  };
}

/** For the container that the page starts with. The options are asked for at the first use, as the start finds them out. */
export function provideBackend(readOptions: () => Omit<ConnectOptions, 'lifeCycle'>): Override {
  return override(backendProvider, (ref) => {
    const options = readOptions();
    const backend = connectBackend({ ...options, lifeCycle: ref.read(lifeCycleProvider) });
    ref.onDispose(() => backend.close());
    if (options.mode === 'app')
      ref.onDispose(
        ref
          .read(linksProvider)
          .incoming.listen((link) => void backend.auth.callbacks.receive(link)),
      );
    return backend;
  });
}

/** The other page says nothing when it signs in or out, but the browser does. */
function followStorage(keeper: SessionKeeper): () => void {
  if (typeof window === 'undefined') return () => {};
  const sync = (): void => keeper.sync();
  window.addEventListener('storage', sync);
  return () => window.removeEventListener('storage', sync);
}

function keepFresh(keeper: SessionKeeper, lifeCycle: LifeCycle | undefined): () => void {
  const renewIfDue = (): void => {
    // A failure changes nothing: the next look or the next call tries again.
    if (lifeCycle === undefined || !isInBackground(lifeCycle.current))
      keeper.renewIfDue().catch(() => undefined);
  };
  renewIfDue();
  const timer = setInterval(renewIfDue, RENEWAL_CHECK_MS);
  const stopListening = lifeCycle?.changes.listen(renewIfDue);
  return () => {
    clearInterval(timer);
    stopListening?.();
  };
}
