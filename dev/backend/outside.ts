import { readFile } from 'node:fs/promises';
import { extname, join, posix } from 'node:path';
import type { Context } from './area.ts';
import { answerDiscordProfile } from './discord-api.ts';
import type { BackendAnswer, BackendRequest } from './http.ts';
import { answerFile } from './storage.ts';

/** Beside package.json, from where all commands run. */
const PICTURES = join('dev', 'data', 'pictures');

/** Where the file for a path at an outside host lies. The first pattern counts. */
const PLACES: readonly (readonly [path: RegExp, find: (path: string, part: string) => string])[] = [
  [/^(?:decorations|nameplates)\/catalog\.json$/, (path) => findCatalog(path)],
  // Decorations come in several formats there, and in one here.
  [/^avatar-(decoration-presets\/.*)\.\w+$/, (_, part) => join(PICTURES, `${part}.webp`)],
  [/^assets\/(collectibles\/.*)$/, (_, part) => join(PICTURES, part)],
  [/^avatars\/\d+\/.+$/, (path) => pickPicture(path, 'avatars', 24)],
  [/^banners\/\d+\/.+$/, (path) => pickPicture(path, 'events', 3)],
  [/^guild-tag-badges\/\d+\/.+$/, (path) => pickPicture(path, 'rewards', 10)],
  [/^.*$/, (path) => join(PICTURES, path)],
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
  const [pattern, find] = PLACES.find(([wanted]) => wanted.test(path))!;
  const place = path.replace(pattern, find);
  const bytes = await readFile(place).catch(() => undefined);
  if (bytes === undefined) return { status: 404, body: { message: 'No such picture' } };
  return answerFile(request, { type: TYPES[extname(place)] ?? 'application/octet-stream', bytes });
}

function findCatalog(path: string): string {
  return join('public', 'assets', 'appearance', path.replace('/catalog', ''));
}

/** Profiles name their pictures by hashes. Whatever the hash, there is a picture, and always the same one. */
function pickPicture(path: string, folder: string, count: number): string {
  const sum = Array.from(path).reduce((total, letter) => total + letter.charCodeAt(0), 0);
  return join(PICTURES, folder, `${String((sum % count) + 1).padStart(2, '0')}.webp`);
}
