import type { AddressInfo } from 'node:net';
import type { BackendArea, Caller, Context, Settings } from './area.ts';
import { accountsArea } from './areas/accounts.ts';
import { roomsArea } from './areas/rooms/rooms.ts';
import { serviceArea } from './areas/service.ts';
import { Auth } from './auth/auth.ts';
import { answerConfirmedPage } from './auth/pages.ts';
import { Calls, describeCall, type CallKind } from './calls.ts';
import { Clock } from './clock.ts';
import { DatabaseFunctions, EdgeFunctions } from './functions.ts';
import {
  createHttpServer,
  readJson,
  Refusal,
  toAnswer,
  type BackendAnswer,
  type BackendRequest,
} from './http.ts';
import { answerOutside } from './outside.ts';
import { Realtime } from './realtime.ts';
import { FileStorage } from './storage.ts';
import { Store, type Row } from './store.ts';
import { createSwitches, type Switch } from './switches.ts';
import { Tables } from './tables.ts';
import { Tokens } from './tokens.ts';

const AREAS: readonly BackendArea[] = [accountsArea, roomsArea, serviceArea];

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
  switch(name: string, body?: Row): unknown;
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
  const settings: Settings = {
    tokenLifetimeSeconds: options.tokenLifetimeSeconds ?? 3600,
    country: 'ES',
    changesPerSecond: options.isAlive === true ? LIVING_CHANGES_PER_SECOND : 0,
  };
  const context: Context = {
    store,
    clock,
    settings,
    files: new FileStorage(),
    broadcast: (topic, event, payload) => realtime.broadcast(topic, event, payload),
  };
  const tokens = new Tokens(clock);
  const tables = new Tables(areas.flatMap((area) => area.tables ?? []));
  const auth = new Auth(context, tokens);
  const calls = new Calls();
  const server = createHttpServer(answer);
  const realtime = new Realtime(server, context, tables, tokens, areas);
  const functions = new DatabaseFunctions(areas);
  const edgeFunctions = new EdgeFunctions(areas);

  for (const area of areas) {
    if (area.onChange) store.onWrite((change) => area.onChange?.(change, context));
    for (const job of area.jobs ?? []) clock.every(job.everySeconds, () => job.run(context));
  }
  const switches = createSwitches({
    context,
    tables,
    sessions: auth.sessions,
    realtime,
    calls,
    areas,
    reset,
    open,
  });
  seed(options.seed);

  const timer = setInterval(() => clock.runDueJobs(), JOB_TICK_MS).unref();
  await new Promise<void>((resolve) => server.listen(options.port ?? 0, '127.0.0.1', resolve));
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    store,
    clock,
    switch: (name, body = {}) => findSwitch(switches, name)(body),
    close: () => {
      clearInterval(timer);
      realtime.drop();
      server.close();
      server.closeAllConnections();
    },
    unref: () => server.unref(),
  };

  function seed(names: readonly string[] | undefined): void {
    for (const area of areas)
      if (names?.includes(area.name) ?? true) store.transaction(() => area.seed?.(context));
  }

  function reset(names: unknown): void {
    store.clear();
    context.files.clear();
    calls.clear();
    seed((names as readonly string[] | undefined) ?? options.seed);
    realtime.drop(); // Whoever was connected reads everything again.
  }

  async function open(url: string): Promise<BackendAnswer> {
    const { pathname, searchParams: query, origin } = new URL(url);
    const nothing = { method: 'GET', headers: {}, body: Buffer.alloc(0), isFromThisMachine: true };
    return answer({ ...nothing, path: pathname, query, origin });
  }

  async function answer(request: BackendRequest): Promise<BackendAnswer> {
    const [, prefix = '', path = ''] =
      /^(\/(?:[a-z]+\/v1|_dev|outside)\/(?:rpc\/|object\/public\/)?)(.*)$/s.exec(request.path) ??
      [];
    const inner = { ...request, path };
    switch (prefix) {
      case '/auth/v1/':
        return log('auth', inner, () => auth.answer(inner));
      case '/rest/v1/rpc/':
        return log('rpc', inner, (caller) => functions.answer(inner, { ...context, ...caller }));
      case '/rest/v1/':
        return log('table', inner, (caller) => tables.answer(inner, { ...context, ...caller }));
      case '/functions/v1/':
        return log('function', inner, (caller) =>
          edgeFunctions.answer(inner, { ...context, ...caller }),
        );
      case '/storage/v1/object/public/':
        return log('storage', inner, () => context.files.answer(inner));
      case '/outside/':
        return log('outside', inner, () => answerOutside(inner));
      case '/_dev/':
        if (!request.isFromThisMachine) throw new Refusal(403, '42501', 'Only for this machine');
        return { body: (await findSwitch(switches, path)(readJson(request) as Row)) ?? null };
      default:
        if (request.path === '/verificado') return answerConfirmedPage(request.query);
        return { status: 404, body: { message: 'No such address' } };
    }
  }

  async function log(
    kind: CallKind,
    request: BackendRequest,
    answerTruly: (caller: Caller) => BackendAnswer | Promise<BackendAnswer>,
  ): Promise<BackendAnswer> {
    let caller: Caller = { userId: undefined, sessionId: undefined };
    let refusal: unknown;
    try {
      const token = request.headers.authorization?.replace(/^Bearer /, '');
      caller = tokens.readCaller(token, String(request.headers['apikey']));
    } catch (error) {
      refusal = error;
    }
    return calls.answer(describeCall(kind, request, caller.userId), async () => {
      const needsToken = kind === 'rpc' || kind === 'table' || kind === 'function';
      if (refusal !== undefined && needsToken) return toAnswer(refusal);
      try {
        return await answerTruly(caller);
      } catch (error) {
        return toAnswer(error);
      }
    });
  }
}

function findSwitch(switches: Readonly<Record<string, Switch>>, name: string): Switch {
  const found = Object.hasOwn(switches, name) ? switches[name] : undefined;
  if (found === undefined) throw new Refusal(404, 'PGRST202', `There is no switch ${name}`);
  return found;
}
