/*
 * Decides who answers a request and with whose rights. Requests under /_dev/ go to a switch and
 * '/verificado' to a page of its own; the others are matched by prefix against a fixed list of
 * routes. For these the caller is read from the token, and calls.answer gets the route's work as a
 * function, so that an ordered answer can take its place.
 */
import { NOBODY, type BackendArea, type Caller, type Context } from './area.ts';
import type { Auth } from './auth/auth.ts';
import { answerConfirmedPage } from './auth/pages.ts';
import { describeCall, type CallKind, type Calls } from './calls.ts';
import { DatabaseFunctions, EdgeFunctions } from './functions.ts';
import {
  readJson,
  Refusal,
  toAnswer,
  type BackendAnswer,
  type BackendRequest,
  type Handler,
} from './http.ts';
import { answerOutside } from './outside.ts';
import type { Row } from './store.ts';
import type { RunSwitch } from './switches.ts';
import type { Tables } from './tables.ts';
import type { Tokens } from './tokens.ts';

export interface RouterParts {
  readonly areas: readonly BackendArea[];
  readonly context: Context;
  readonly auth: Auth;
  readonly tables: Tables;
  readonly tokens: Tokens;
  readonly calls: Calls;
  readonly runSwitch: RunSwitch;
}

interface Route {
  readonly prefix: string;
  readonly kind: CallKind;
  /** Whether a token that is no good ends the call. The others look at it themselves, or need none. */
  readonly needsGoodToken: boolean;
  answer(request: BackendRequest, caller: Caller): BackendAnswer | Promise<BackendAnswer>;
}

/** Finds out who answers a request. */
export function createRouter(parts: RouterParts): Handler {
  const { calls, runSwitch } = parts;
  const routes = createRoutes(parts);
  return async (request) => {
    // Switches run ahead of the routes and of calls.answer, so they aren't among the received
    // calls and no ordered answer can hit them.
    if (request.path.startsWith('/_dev/')) {
      if (!request.isFromThisMachine) throw new Refusal(403, '42501', 'Only for this machine');
      // '/_dev/country' runs the switch 'country'. One that gives back nothing is answered with
      // null, as JSON has no undefined.
      const result = await runSwitch(request.path.slice('/_dev/'.length), readJson(request) as Row);
      return { body: result ?? null };
    }
    if (request.path === '/verificado') return answerConfirmedPage(request.query);
    // The first match wins, so '/rest/v1/rpc/' has to stand before '/rest/v1/', which would
    // otherwise take its calls for tables.
    const route = routes.find(({ prefix }) => request.path.startsWith(prefix));
    if (route === undefined) return { status: 404, body: { message: 'No such address' } };
    // The route sees only the rest: '/rest/v1/rpc/mark_my_password_set' becomes
    // 'mark_my_password_set'.
    const inner = { ...request, path: request.path.slice(route.prefix.length) };
    const caller = readCaller(parts.tokens, request);
    const isRefused = caller instanceof Refusal;
    const received = describeCall(route.kind, inner, isRefused ? undefined : caller.userId);
    return calls.answer(received, async () => {
      // The refusal waits until here, so that a call with a bad token is described and passed to
      // calls.answer like the others.
      if (isRefused && route.needsGoodToken) return toAnswer(caller);
      try {
        // The await matters: without it a rejected promise would slip past this catch and toAnswer
        // would never see it.
        return await route.answer(inner, isRefused ? NOBODY : caller);
      } catch (error) {
        return toAnswer(error);
      }
    });
  };
}

function createRoutes({ areas, context, auth, tables }: RouterParts): readonly Route[] {
  const functions = new DatabaseFunctions(areas);
  const edgeFunctions = new EdgeFunctions(areas);
  return [
    {
      prefix: '/auth/v1/',
      kind: 'auth',
      needsGoodToken: false,
      answer: (request) => auth.answer(request),
    },
    {
      prefix: '/rest/v1/rpc/',
      kind: 'rpc',
      needsGoodToken: true,
      answer: (request, caller) => functions.answer(request, { ...context, ...caller }),
    },
    {
      prefix: '/rest/v1/',
      kind: 'table',
      needsGoodToken: true,
      answer: (request, caller) => tables.answer(request, { ...context, ...caller }),
    },
    {
      prefix: '/functions/v1/',
      kind: 'function',
      needsGoodToken: true,
      answer: (request, caller) => edgeFunctions.answer(request, { ...context, ...caller }),
    },
    {
      prefix: '/storage/v1/object/public/',
      kind: 'storage',
      needsGoodToken: false,
      answer: (request) => context.files.answer(request),
    },
    {
      prefix: '/outside/',
      kind: 'outside',
      needsGoodToken: false,
      answer: (request) => answerOutside(request, context),
    },
  ];
}

/**
 * Gives a refused token back as a value, so that routes without need of a good one can still
 * answer. Other errors are thrown on.
 */
function readCaller(tokens: Tokens, request: BackendRequest): Caller | Refusal {
  try {
    return tokens.readCallerOf(request);
  } catch (error) {
    if (error instanceof Refusal) return error;
    throw error;
  }
}
