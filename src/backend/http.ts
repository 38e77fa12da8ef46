import { OfflineError } from './errors';

/** Where the backend is, and the key that every call names itself with. */
export interface BackendSite {
  readonly url: string;
  readonly key: string;
}

export interface JsonRequest {
  readonly method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** Under the backend's address, with its query. */
  readonly path: string;
  readonly body?: unknown;
  /** The user's access token; without one the call comes from nobody. */
  readonly token?: string | undefined;
  readonly headers?: Readonly<Record<string, string>>;
  readonly signal?: AbortSignal;
}

export interface JsonAnswer {
  readonly status: number;
  readonly isOk: boolean;
  /** Undefined when the answer was empty or no JSON, as those of gateways are. */
  readonly body: unknown;
}

export async function sendJson(site: BackendSite, request: JsonRequest): Promise<JsonAnswer> {
  const { method, path, body, token, headers, signal } = request;
  const response = await fetchOrFail(site.url + path, {
    method,
    headers: {
      apikey: site.key,
      authorization: `Bearer ${token ?? site.key}`,
      ...(body === undefined ? undefined : { 'content-type': 'application/json' }),
      ...headers,
    },
    ...(body === undefined ? undefined : { body: JSON.stringify(body) }),
    ...(signal === undefined ? undefined : { signal }),
  });
  const text = await response.text().catch((error: unknown) => failToConnect(error, signal));
  return { status: response.status, isOk: response.ok, body: parseJson(text) };
}

/** Like fetch, but a connection that fails is an OfflineError, told at once. */
export async function fetchOrFail(input: RequestInfo | URL, init: RequestInit): Promise<Response> {
  return fetch(input, init).catch((error: unknown) => failToConnect(error, init.signal));
}

function failToConnect(error: unknown, signal: AbortSignal | null | undefined): never {
  signal?.throwIfAborted();
  throw new OfflineError(error instanceof Error ? error.message : 'No connection');
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
