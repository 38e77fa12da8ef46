import { TimeoutError } from '../core/run-within';
import { ConnectionError, type Http, type HttpRequest } from './http';

export interface TransferLimits {
  /** For the answer, and again for every further piece: a slow transfer may go on, a dead one may not. */
  readonly stepMs: number;
  readonly maxBytes: number;
}

export interface WholeAnswer {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

/** A GET whose body is held in memory as a whole. It ends with a TimeoutError when a step takes too long. */
export async function getWhole(
  http: Http,
  request: HttpRequest,
  { stepMs, maxBytes }: TransferLimits,
): Promise<WholeAnswer> {
  const abort = new AbortController();
  const { signal } = abort;
  const follow = (): void => abort.abort(request.signal?.reason);
  const giveUp = (): void => abort.abort(new TimeoutError(`No answer for ${stepMs} ms`));
  let timer = setTimeout(giveUp, stepMs);
  try {
    if (request.signal?.aborted === true) follow();
    request.signal?.addEventListener('abort', follow, { signal });
    const { status, headers, body } = await http.get({ ...request, signal });
    const pieces: Uint8Array[] = [];
    let length = 0;
    for await (const piece of body) {
      clearTimeout(timer);
      timer = setTimeout(giveUp, stepMs);
      length += piece.length;
      if (length > maxBytes) throw new ConnectionError(`More than ${maxBytes} bytes`);
      pieces.push(piece);
    }
    return { status, headers, bytes: join(pieces, length) };
  } finally {
    clearTimeout(timer);
    abort.abort(); // Ends the transfer if it is still going on.
  }
}

function join(pieces: readonly Uint8Array[], length: number): Uint8Array<ArrayBuffer> {
  const whole = new Uint8Array(length);
  let position = 0;
  for (const piece of pieces) {
    whole.set(piece, position);
    position += piece.length;
  }
  return whole;
}
