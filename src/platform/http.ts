import { decodeBase64 } from '../core/base64';
import { runWithin } from '../core/run-within';
import { provider } from '../core/state/provider';
import { invokeOr, isNativeFailure, type Channels, type ChannelValue } from './channels';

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

/**
 * Through the native layer: "open" answers {id, status, headers}; "read" gives the next piece of the body as base64,
 * null at its end; "close" ends the transfer.
 */
export function createHttp(channels: Channels): Http {
  return {
    get: async (request) => {
      const { url, headers = {}, signal } = request;
      signal?.throwIfAborted();
      const opening = invokeOr(channels, [CHANNEL, 'open', { url, headers }], () =>
        getByFetch(request),
      );
      const response = await runWithin({ signal }, () => opening).catch((error: unknown) => {
        if (signal?.aborted === true)
          void opening.then((late) => close(channels, late)).catch(() => {});
        throw toConnectionError(error);
      });
      return isOpened(response)
        ? readResponse(channels, response, signal)
        : (response as HttpResponse);
    },
  };
}

const CHANNEL = 'quorvel/http';

interface Opened {
  readonly id: number;
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
}

function isOpened(response: ChannelValue | HttpResponse): response is ChannelValue & Opened {
  return typeof response === 'object' && response !== null && 'id' in response;
}

function readResponse(
  channels: Channels,
  { id, status, headers }: Opened,
  signal: AbortSignal | undefined,
): HttpResponse {
  async function* readPieces(): AsyncGenerator<Uint8Array<ArrayBuffer>> {
    try {
      for (;;) {
        const piece = await runWithin({ signal }, () =>
          channels.invoke(CHANNEL, 'read', { id }),
        ).catch((error: unknown) => {
          throw toConnectionError(error);
        });
        if (typeof piece !== 'string') return;
        yield decodeBase64(piece);
      }
    } finally {
      close(channels, { id });
    }
  }
  return { status, headers, body: readPieces() };
}

function close(
  channels: Channels,
  response: ChannelValue | HttpResponse | { readonly id: number },
): void {
  if (typeof response !== 'object' || response === null || !('id' in response)) return;
  void channels.invoke(CHANNEL, 'close', { id: response.id as number }).catch(() => {});
}

function toConnectionError(error: unknown): unknown {
  return isNativeFailure(error) ? new ConnectionError(error.message) : error;
}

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
