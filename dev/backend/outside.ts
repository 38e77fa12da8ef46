import { readFile } from 'node:fs/promises';
import { extname, join, posix } from 'node:path';
import type { Context } from './area.ts';
import { answerDiscordProfile } from './discord-api.ts';
import type { BackendAnswer, BackendRequest } from './http.ts';
import { answerFile } from './storage.ts';

/** Beside package.json, from where all commands run. */
const PICTURES = join('dev', 'data', 'pictures');

/** Files whose place is not simply their path at the outside host. */
const PLACES: readonly (readonly [path: RegExp, place: string])[] = [
  [/^avatar-(decoration-presets\/.*)/, join(PICTURES, '$1')],
  [/^assets\/(collectibles\/.*)/, join(PICTURES, '$1')],
  [/^(decorations|nameplates)\/catalog\.json$/, join('public', 'assets', 'appearance', '$1.json')],
  [/^(.*)$/, join(PICTURES, '$1')],
];

const TYPES: Readonly<Record<string, string>> = {
  '.gif': 'image/gif',
  '.jpg': 'image/jpeg',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.webp': 'image/webp',
};

/** What the data has at outside hosts, under /outside/<host>/. Their paths differ, so the host doesn't matter. */
export async function answerOutside(
  request: BackendRequest,
  context: Context,
): Promise<BackendAnswer> {
  // Resolved from the root, so that no path leads out of the folder.
  const path = posix.resolve('/', request.path.replace(/^[^/]*/, '')).slice(1);
  if (path === 'api/v10/users/@me') return answerDiscordProfile(request, context);
  const [pattern, place] = PLACES.find(([wanted]) => wanted.test(path))!;
  const bytes = await readFile(path.replace(pattern, place)).catch(() => undefined);
  if (bytes === undefined) return { status: 404, body: { message: 'No such picture' } };
  return answerFile(request, { type: TYPES[extname(path)] ?? 'application/octet-stream', bytes });
}
