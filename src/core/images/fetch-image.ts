import { ConnectionError, type Http, type HttpResponse } from '../../platform/http';

/** For each step: the answer, and every further piece. */
const STEP_MS = 15_000;
/** Far beyond any picture of a post. More would only fill the page's memory. */
const MAX_BYTES = 32 * 1024 * 1024;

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
  const abort = new AbortController();
  let timer = setTimeout(giveUp, STEP_MS);
  try {
    const headers = knownEtag ? { 'if-none-match': knownEtag } : {};
    const response = await http.get({ url, headers, signal: abort.signal });
    if (response.status === 304) return undefined;
    if (response.status !== 200) throw new ConnectionError(`HTTP ${response.status}`);
    return { bytes: await collect(response), etag: response.headers['etag'] };
  } finally {
    clearTimeout(timer);
    abort.abort();
  }

  function giveUp(): void {
    abort.abort(new DOMException(`No answer for ${STEP_MS} ms`, 'TimeoutError'));
  }

  async function collect({ body }: HttpResponse): Promise<Uint8Array<ArrayBuffer>> {
    const pieces: Uint8Array[] = [];
    let length = 0;
    for await (const piece of body) {
      clearTimeout(timer);
      timer = setTimeout(giveUp, STEP_MS);
      length += piece.length;
      if (length > MAX_BYTES) throw new ConnectionError('The picture is too big');
      pieces.push(piece);
    }
    const bytes = new Uint8Array(length);
    let position = 0;
    for (const piece of pieces) {
      bytes.set(piece, position);
      position += piece.length;
    }
    return bytes;
  }
}
