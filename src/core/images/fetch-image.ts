import { getWhole } from '../../platform/get-whole';
import { ConnectionError, type Http } from '../../platform/http';

const LIMITS = {
  stepMs: 15_000,
  /** Far beyond any picture of a post. More would only fill the page's memory. */
  maxBytes: 32 * 1024 * 1024,
};

export interface FetchedImage {
  readonly bytes: Uint8Array<ArrayBuffer>;
  readonly etag: string | undefined;
}

/** Undefined: the server says that the copy with this ETag is still the newest. */
export async function fetchImage(
  http: Http,
  url: string,
  knownEtag?: string,
): Promise<FetchedImage | undefined> {
  const requestHeaders = knownEtag ? { 'if-none-match': knownEtag } : {};
  const { status, headers, bytes } = await getWhole(http, { url, headers: requestHeaders }, LIMITS);
  if (status === 304) return undefined;
  if (status !== 200) throw new ConnectionError(`HTTP ${status}`);
  if (bytes.length === 0) throw new ConnectionError('Respuesta sin imagen');
  return { bytes, etag: headers['etag'] };
}
