/*
 * Lets a running backend be steered by name. createSwitches builds one function that looks for a
 * name among its own switches, then among those of the areas, and refuses an unknown one with 404.
 * The switches work on state that the rest of the backend shares, such as the store, the clock,
 * the settings object and the live connection. The router runs them for /_dev/, while 'open' goes
 * the other way and sends a request through the router.
 */
import type { BackendArea, Context } from './area.ts';
import { consentOutcomes, type ConsentOutcome } from './auth/providers.ts';
import { findUserByEmail, users, type User } from './auth/records.ts';
import type { Sessions } from './auth/sessions.ts';
import { mails } from './auth/mails.ts';
import type { AnswerRule, Calls } from './calls.ts';
import { Refusal, type BackendRequest, type Handler } from './http.ts';
import type { Realtime } from './realtime.ts';
import type { Row } from './store.ts';
import { joinName, type Tables } from './tables.ts';

/** Runs a switch by its name. What it gives back is answered as JSON. */
export type RunSwitch = (name: string, body?: Row) => unknown;

export interface SwitchParts {
  readonly context: Context;
  readonly tables: Tables;
  readonly sessions: Sessions;
  readonly realtime: Realtime;
  readonly calls: Calls;
  readonly areas: readonly BackendArea[];
  /**
   * Undefined brings back the seed that startBackend was given, or that of all areas when it was
   * given none.
   */
  reset(seed: readonly string[] | undefined): void;
  /**
   * The router itself needs the finished switches, so this is a function that reaches the router
   * only when it is called.
   */
  readonly answer: Handler;
}

/** What tests and the development page can do to the backend, by name. Areas add their own. */
export function createSwitches(parts: SwitchParts): RunSwitch {
  const { context, sessions, calls, areas } = parts;
  const { store, clock, settings } = context;
  const switches: Readonly<Record<string, (body: Row) => unknown>> = {
    answer: (body) => calls.order(body as AnswerRule),
    calls: () => calls.received,
    mails: () => store.rows(mails).filter((mail) => mail.user_id !== null),
    socket: (body) => steerSocket(parts.realtime, body),
    broadcast: ({ topic, event, payload }) =>
      context.broadcast(String(topic), String(event), payload),
    rows: (body) => changeRows(parts, body),
    clock: ({ advanceMs = 0 }) => {
      clock.advance(Number(advanceMs));
      return { now: clock.timestamp() };
    },
    // 'replace' opens another session for the user; any other action, or none, ends all of them.
    session: ({ user, do: action }) => {
      const found = findUser(context, user);
      return action === 'replace' ? sessions.open(found) : sessions.endAll(found.id);
    },
    /** The lifetime counts for tokens that are made from now on. */
    tokens: ({ lifetimeSeconds }) => {
      settings.tokenLifetimeSeconds = Number(lifetimeSeconds);
    },
    // The earlier outcome is removed first, so this switch leaves one per provider and the latest
    // counts.
    oauth: (body) => {
      const outcome = body as ConsentOutcome;
      const last = store.find(consentOutcomes, { provider: outcome.provider });
      if (last !== undefined) store.remove(consentOutcomes, last);
      store.insert(consentOutcomes, outcome);
    },
    country: ({ code }) => {
      settings.country = typeof code === 'string' ? code : null;
    },
    /** Opens an address as the phone's browser would, and tells where that ends. */
    open: async ({ url }) => {
      // An answer may leave out its status, which then means 200.
      const { status = 200, headers } = await parts.answer(createVisit(String(url)));
      return { status, location: headers?.['location'] ?? null };
    },
    reset: ({ seed }) => parts.reset(seed as readonly string[] | undefined),
  };
  // When two areas have a switch of the same name, the later area's wins.
  const ofAreas = new Map(areas.flatMap((area) => Object.entries(area.switches ?? {})));
  return (name, body = {}) => {
    // These come before the switches of the areas. Object.hasOwn keeps inherited names like
    // 'toString' from counting as switches.
    if (Object.hasOwn(switches, name)) return switches[name]!(body);
    const run = ofAreas.get(name);
    if (run === undefined) throw new Refusal(404, 'PGRST202', `There is no switch ${name}`);
    return run(body, context);
  };
}

function createVisit(url: string): BackendRequest {
  const { pathname: path, searchParams: query, origin } = new URL(url);
  // The visit counts as coming from this machine, so an address under /_dev/ works too.
  const nothing = { headers: {}, body: Buffer.alloc(0), isFromThisMachine: true };
  return { method: 'GET', path, query, origin, ...nothing };
}

/**
 * The text is tried as an id first, and only then as an e-mail address.
 */
function findUser({ store }: Context, user: unknown): User {
  const found = store.find(users, { id: String(user) }) ?? findUserByEmail(store, String(user));
  if (found !== undefined) return found;
  throw new Refusal(404, 'P0002', `There is no user ${String(user)}`);
}

/** With a topic only that one is meant, else all. 'allow' opens a private topic to everybody who is signed in. */
function steerSocket(realtime: Realtime, body: Row): void {
  const { do: action, topic: name } = body as { do: string; topic?: string };
  switch (action) {
    case 'drop':
      return realtime.drop(name);
    case 'refuse':
      // Set before the drop, so that a client that connects again finds it in place.
      if (name === undefined) realtime.isRefusing = true;
      else realtime.refusedTopics.add(name);
      return realtime.drop(name);
    case 'silence':
      realtime.isSilent = true;
      return undefined;
    case 'allow':
      realtime.openTopics.add(name ?? '');
      return undefined;
    case 'normal':
      return realtime.behave();
    default:
      throw new Refusal(400, 'P0001', `A socket can't do ${action}`);
  }
}

/** Adds, changes and deletes rows past all rules; the live connection tells of it. */
function changeRows({ tables, context: { store } }: SwitchParts, body: Row): Row[] {
  const { schema = 'public', table: name } = body as { schema?: string; table: string };
  const table = tables.find(joinName(schema, name));
  // One transaction, so a refused upsert also brings back the deleted rows, and watchers hear of
  // everything at the end.
  return store.transaction(() => {
    // Takes one row, a list, or nothing. All given columns must match, so {} deletes every row.
    // Deletes run first, so that the upserts can use a key that is freed here.
    for (const wanted of [body['delete'] ?? []].flat() as Row[])
      for (const row of store.filter(table, wanted)) store.remove(table, row);
    return ([body['upsert'] ?? []].flat() as Row[]).map((row) => store.put(table, row));
  });
}
