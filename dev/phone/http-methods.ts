/*
 * Carries out requests for the phone in three calls: open fetches and gives out an id with the
 * status and headers, read takes the body piece by piece under that id, and close aborts it. The
 * transfers map joins them, and an entry stays there until close, even when the body has been read
 * to its end. A host that can't be reached or breaks off comes out as a 'connection'
 * PlatformError.
 */
import { encodeBase64 } from '../../src/core/base64';
import { PlatformError } from '../../src/platform/channels';
import { isNumber, method, type Methods } from './method';

interface Transfer {
  readonly reader: ReadableStreamDefaultReader<Uint8Array> | undefined;
  readonly abort: AbortController;
}

const isHeaders = (value: unknown): value is Readonly<Record<string, string>> =>
  typeof value === 'object' && value !== null;
const isUrl = (value: unknown): value is string => typeof value === 'string' && URL.canParse(value);

/** Requests to other hosts. Each phone has its own transfers. */
export function createHttpMethods(): Readonly<Record<string, Methods>> {
  const transfers = new Map<number, Transfer>();
  let lastId = 0;
  const close = (id: number): void => {
    // Aborting also ends a read that is still waiting. An unknown id, or one closed before, does
    // nothing.
    transfers.get(id)?.abort.abort();
    transfers.delete(id);
  };
  return {
    'quorvel/http': {
      open: method({ url: isUrl, headers: isHeaders }, async ({ url, headers }, phone) => {
        // An empty list counts as offline too, since every holds for it.
        if (phone.state.network.every((kind) => kind === 'none')) throw connectionError('Offline');
        const abort = new AbortController();
        const request = { headers, signal: abort.signal };
        const response = await fetch(findStandIn(url, phone.outsideUrl), request).catch(
          (error: unknown) => {
            throw connectionError(error);
          },
        );
        // Counted only once the headers are there, so a request that is still waiting for them has
        // no id to close.
        const id = ++lastId;
        transfers.set(id, { reader: response.body?.getReader(), abort });
        return { id, status: response.status, headers: Object.fromEntries(response.headers) };
      }),
      read: method({ id: isNumber }, async ({ id }) => {
        const piece = await transfers
          .get(id)
          ?.reader?.read()
          .catch((error: unknown) => {
            throw connectionError(error);
          });
        // null tells the end of the body; a response without a body gives it at the first read.
        return piece?.value === undefined ? null : encodeBase64(piece.value);
      }),
      close: method({ id: isNumber }, ({ id }) => close(id)),
    },
  };
}

/** Outside hosts are played by the stand-in backend, so that addresses in the data are those of production. */
function findStandIn(url: string, outsideUrl: string | undefined): string {
  if (outsideUrl === undefined || !url.startsWith('https://')) return url;
  return `${outsideUrl}/${url.slice('https://'.length)}`;
}

function connectionError(error: unknown): PlatformError {
  return new PlatformError('connection', String(error));
}
