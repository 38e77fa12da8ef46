import { frames } from './parts/frames.ts';
import { drawQ } from './parts/logo.ts';
import { nameplates } from './pictures/nameplates.ts';

/**
 * Seconds since 1970. The app prefers a phone's newer download to its own copy, so this is set anew at
 * every release.
 */
const built = 1798675200;

interface Document {
  readonly path: string;
  readonly text: string;
}

const catalog = (name: string, items: readonly object[]): Document => ({
  path: `public/assets/appearance/${name}.json`,
  text: `{"built": ${built}, "items": [\n${items.map((item) => `  ${JSON.stringify(item)}`).join(',\n')}\n]}\n`,
});

/** What the export writes beside the pictures. */
export const documents: readonly Document[] = [
  catalog(
    'decorations',
    frames.map(({ id, name, collection }) => ({ a: id, n: name, c: collection })),
  ),
  catalog(
    'nameplates',
    nameplates.map(({ a, k, n, c, p }) => ({ a, k, n, c, p })),
  ),
  {
    path: 'public/favicon.svg',
    text: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-128 -128 256 256"><rect x="-128" y="-128" width="256" height="256" rx="74" fill="#101318"/>${drawQ()}</svg>\n`,
  },
];
