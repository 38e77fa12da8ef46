/*
 * Finds and runs the functions that the backend's areas register by name. DatabaseFunctions runs
 * them inside a store transaction and lets callers without a user reach the open ones;
 * EdgeFunctions awaits them, demands a user and opens no transaction. In both, an unknown name is
 * refused before a missing user is.
 */
import type { BackendArea, Call, FunctionsByName } from './area.ts';
import { readJson, Refusal, type BackendAnswer, type BackendRequest } from './http.ts';
import type { Row } from './store.ts';
import { answerRows, qualifyName } from './tables.ts';

/** Database functions, under /rest/v1/rpc/. */
export class DatabaseFunctions {
  readonly #functions: FunctionsByName;
  readonly #openFunctions: FunctionsByName;

  constructor(areas: readonly BackendArea[]) {
    // When two areas register the same name, the later area wins; an area without functions adds
    // nothing.
    this.#functions = Object.assign({}, ...areas.map((area) => area.functions));
    this.#openFunctions = Object.assign({}, ...areas.map((area) => area.openFunctions));
  }

  answer(request: BackendRequest, call: Call): BackendAnswer {
    const name = qualifyName(request);
    // Looked up first: a name in both lists runs as open and needs no user.
    const open = find(this.#openFunctions, name);
    const run = open ?? find(this.#functions, name);
    if (run === undefined)
      throw new Refusal(404, 'PGRST202', `Could not find the function ${name} in the schema cache`);
    if (open === undefined && call.userId === undefined)
      throw new Refusal(401, '42501', `permission denied for function ${request.path}`);
    // From a GET the parameters arrive as strings, from a body with their JSON types.
    const parameters =
      request.method === 'GET' ? Object.fromEntries(request.query) : (readJson(request) as Row);
    // Nothing awaits run, so it must return its result itself and not a promise.
    const result = call.store.transaction(() => run(parameters, call));
    // A function that returns null still gets an answer with a body.
    if (result === undefined) return { status: 204 };
    return Array.isArray(result) ? answerRows(request, result as Row[]) : { body: result };
  }
}

/** Edge functions, under /functions/v1/. Their refusals are JSON of their own. */
export class EdgeFunctions {
  readonly #functions: FunctionsByName;

  constructor(areas: readonly BackendArea[]) {
    this.#functions = Object.assign({}, ...areas.map((area) => area.edgeFunctions));
  }

  async answer(request: BackendRequest, call: Call): Promise<BackendAnswer> {
    const run = find(this.#functions, request.path);
    if (run === undefined)
      return {
        status: 404,
        body: { code: 'NOT_FOUND', message: 'Requested function was not found' },
      };
    if (call.userId === undefined)
      return { status: 401, body: { code: 401, message: 'Missing authorization header' } };
    try {
      // The await keeps a rejected promise inside this try; without it the catch below would miss
      // the refusal.
      return { body: await run(readJson(request) as Row, call) };
    } catch (error) {
      if (error instanceof EdgeRefusal)
        return { status: error.status, body: { error: error.word } };
      throw error;
    }
  }
}

/** Thrown by an edge function to refuse a call. */
export class EdgeRefusal extends Error {
  readonly status: number;
  readonly word: string;

  constructor(status: number, word: string) {
    super(word);
    this.status = status;
    this.word = word;
  }
}

function find(functions: FunctionsByName, name: string) {
  // Counts own names alone: a request for toString would otherwise find the method that objects
  // inherit.
  return Object.hasOwn(functions, name) ? functions[name] : undefined;
}
