import type { AddressInfo } from 'node:net';
import type { BackendArea, Context, Settings } from './area.ts';
import { accountsArea } from './areas/accounts.ts';
import { pushArea } from './areas/push.ts';
import { roomsArea } from './areas/rooms/rooms.ts';
import { serviceArea } from './areas/service.ts';
import { Auth } from './auth/auth.ts';
import { Calls } from './calls.ts';
import { Clock } from './clock.ts';
import { createHttpServer } from './http.ts';
import { Realtime } from './realtime.ts';
import { createRouter } from './router.ts';
import { FileStorage } from './storage.ts';
import { Store } from './store.ts';
import { createSwitches, type RunSwitch } from './switches.ts';
import { Tables } from './tables.ts';
import { Tokens } from './tokens.ts';

/** What the features of the app need of the backend. A later area's seed may build on an earlier one's. */
const AREAS: readonly BackendArea[] = [accountsArea, roomsArea, serviceArea, pushArea];

export interface BackendOptions {
  /** A free one when missing. */
  readonly port?: number;
  /** The areas whose seed data is wanted, by name; all when missing. */
  readonly seed?: readonly string[];
  readonly tokenLifetimeSeconds?: number;
  /** The players of the seed's rooms come and go: for people, never for tests. */
  readonly isAlive?: boolean;
  /** Further areas, for tests of the server itself. */
  readonly areas?: readonly BackendArea[];
}

export interface Backend {
  readonly url: string;
  readonly store: Store;
  readonly clock: Clock;
  /** The same as POST /_dev/<name>. */
  readonly switch: RunSwitch;
  close(): void;
  /** Lets the process end while the backend still runs. */
  unref(): void;
}

/** How often the server looks for jobs that are due. */
const JOB_TICK_MS = 100;
/** Something happens in the lobby every few seconds, but one can still read it. */
const LIVING_CHANGES_PER_SECOND = 0.4;

/** A stand-in for the hosted backend, with everything in memory. Only this machine can reach it. */
export async function startBackend(options: BackendOptions = {}): Promise<Backend> {
  const areas = [...AREAS, ...(options.areas ?? [])];
  const clock = new Clock();
  const store = new Store(clock);
  const context: Context = {
    store,
    clock,
    files: new FileStorage(),
    settings: createSettings(options),
    broadcast: (topic, event, payload) => realtime.broadcast(topic, event, payload),
  };
  const tokens = new Tokens(clock);
  const tables = new Tables(areas.flatMap((area) => area.tables ?? []));
  const auth = new Auth(context, tokens);
  const calls = new Calls();
  const realtime = new Realtime({ context, tables, tokens, areas });
  const runSwitch = createSwitches({
    context,
    tables,
    sessions: auth.sessions,
    realtime,
    calls,
    areas,
    reset: (names = options.seed) => {
      store.clear();
      context.files.clear();
      calls.clear();
      realtime.reset();
      Object.assign(context.settings, createSettings(options));
      seed(areas, context, names);
    },
    answer: (request) => answer(request),
  });
  const answer = createRouter({ areas, context, auth, tables, tokens, calls, runSwitch });

  for (const area of areas) {
    if (area.onChange) store.onWrite((change) => area.onChange?.(change, context));
    for (const job of area.jobs ?? []) clock.every(job.everySeconds, () => job.run(context));
  }
  seed(areas, context, options.seed);

  const server = createHttpServer(answer);
  realtime.listen(server);
  const timer = setInterval(() => clock.runDueJobs(), JOB_TICK_MS).unref();
  await new Promise<void>((resolve) => server.listen(options.port ?? 0, '127.0.0.1', resolve));
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    store,
    clock,
    switch: runSwitch,
    close: () => {
      clearInterval(timer);
      realtime.drop();
      server.close();
      server.closeAllConnections();
    },
    unref: () => server.unref(),
  };
}

function createSettings({
  tokenLifetimeSeconds = 3600,
  isAlive = false,
}: BackendOptions): Settings {
  const changesPerSecond = isAlive ? LIVING_CHANGES_PER_SECOND : 0;
  return { tokenLifetimeSeconds, country: 'ES', changesPerSecond };
}

function seed(
  areas: readonly BackendArea[],
  context: Context,
  names: readonly string[] | undefined,
): void {
  for (const area of areas)
    if (names?.includes(area.name) ?? true) context.store.transaction(() => area.seed?.(context));
}
