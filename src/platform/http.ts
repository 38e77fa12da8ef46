import { provider } from '../core/state/provider';

export interface HttpRequest {
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly signal?: AbortSignal;
}

export interface HttpResponse {
  readonly status: number;
  /** By lower-case name. */
  readonly headers: Readonly<Record<string, string>>;
  /** Nothing is read ahead: who stops asking stops the transfer. */
  readonly body: AsyncIterable<Uint8Array<ArrayBuffer>>;
}

/** The network could not be reached, or the connection broke. */
export class ConnectionError extends Error {
  override readonly name = 'ConnectionError';
}

/** GET requests to other hosts, which a page may not read by itself. An answer of any status is an answer. */
export interface Http {
  get(request: HttpRequest): Promise<HttpResponse>;
}

export const httpProvider = provider('http', (): Http => ({ get: getByFetch }), {
  keepAlive: true,
});

/** What the browser lets a page read. */
async function getByFetch({ url, headers, signal }: HttpRequest): Promise<HttpResponse> {
  const init = { ...(headers && { headers }), ...(signal && { signal }) };
  const response = await fetch(url, init).catch((error: unknown) => {
    if (signal?.aborted === true) throw error;
    throw new ConnectionError(String(error));
  });
  return {
    status: response.status,
    headers: Object.fromEntries(response.headers),
    body: readChunks(response),
  };
}

async function* readChunks(response: Response): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  const reader = response.body?.getReader();
  if (reader === undefined) return;
  try {
    for (;;) {
      const { done, value } = await reader.read().catch((error: unknown) => {
        throw new ConnectionError(String(error));
      });
      if (done) return;
      yield value;
    }
  } finally {
    await reader.cancel().catch(() => {});
  }
}
