import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import type { BackendAnswer, BackendRequest } from './http.ts';
import { answerFile } from './storage.ts';

/** Beside package.json, from where all commands run. */
const PICTURES = join('dev', 'data', 'pictures');

const TYPES: Readonly<Record<string, string>> = {
  '.avif': 'image/avif',
  '.gif': 'image/gif',
  '.jpg': 'image/jpeg',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webp': 'image/webp',
};

/** Pictures that the data has at outside hosts: /outside/<host>/<path> is the file of that host and path. */
export async function answerOutside(request: BackendRequest): Promise<BackendAnswer> {
  const path = normalize(request.path);
  const isInside = !path.startsWith('..') && !path.startsWith('/');
  const bytes = isInside ? await readFile(join(PICTURES, path)).catch(() => undefined) : undefined;
  if (bytes === undefined) return { status: 404, body: { message: 'No such picture' } };
  return answerFile(request, { type: TYPES[extname(path)] ?? 'application/octet-stream', bytes });
}
