import { createHash } from 'node:crypto';
import type { BackendAnswer, BackendRequest } from './http.ts';

export interface StoredFile {
  readonly type: string;
  readonly bytes: Buffer;
}

const NOT_FOUND: BackendAnswer = {
  status: 400,
  body: { statusCode: '404', error: 'not_found', message: 'Object not found' },
};

/** Files in public buckets, under /storage/v1/object/public/. Only the server writes them. */
export class FileStorage {
  readonly #files = new Map<string, StoredFile>();

  /** The path begins with the bucket, as in 'apk/quorvel.apk'. */
  put(path: string, file: StoredFile): void {
    this.#files.set(path, file);
  }

  clear(): void {
    this.#files.clear();
  }

  answer(request: BackendRequest): BackendAnswer {
    const file = this.#files.get(request.path);
    return file === undefined ? NOT_FOUND : answerFile(request, file);
  }
}

/** The file, the part that was asked for, or only that it hasn't changed. */
export function answerFile(request: BackendRequest, { type, bytes }: StoredFile): BackendAnswer {
  const etag = `"${createHash('sha256').update(bytes).digest('hex').slice(0, 32)}"`;
  const headers = { 'content-type': type, 'accept-ranges': 'bytes', etag };
  if (request.headers['if-none-match'] === etag) return { status: 304, headers };
  const range = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '');
  if (range === null) return { headers, body: bytes };
  const first = Number(range[1]);
  const last = Math.min(range[2] ? Number(range[2]) : Infinity, bytes.length - 1);
  if (first > last)
    return { status: 416, headers: { ...headers, 'content-range': `bytes */${bytes.length}` } };
  return {
    status: 206,
    headers: { ...headers, 'content-range': `bytes ${first}-${last}/${bytes.length}` },
    body: bytes.subarray(first, last + 1),
  };
}
