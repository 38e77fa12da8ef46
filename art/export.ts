// Draws every picture of the app and of the development data into its file, the same bytes each time:
//   node tools/run.mjs art/export.ts [part of a path]
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { documents } from './catalogs.ts';
import { renderPictures } from './drawing/browser.ts';
import { dither, encodePng } from './drawing/png.ts';
import { pictures } from './pictures/index.ts';

const wanted = process.argv[3] ?? '';
const isWanted = ({ path }: { readonly path: string }): boolean => path.includes(wanted);

const chosen = pictures.filter(isWanted);
await renderPictures(chosen, ({ path, width, height, isSmooth }, bytes) => {
  const pixels = isSmooth ? dither(bytes, width) : bytes;
  writeFile(path, path.endsWith('.png') ? encodePng(pixels, width, height) : bytes);
});
for (const { path, text } of documents.filter(isWanted)) writeFile(path, text);
console.log(`${chosen.length} pictures drawn`);

function writeFile(path: string, content: string | Buffer): void {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, content);
}
