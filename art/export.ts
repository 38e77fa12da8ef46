// Draws every picture of the app and of the development data into its file:
//   node tools/run.mjs art/export.ts [part of a path]
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { renderPictures } from './drawing/browser.ts';
import { dither, encodePng } from './drawing/png.ts';
import { pictures } from './pictures/index.ts';

const wanted = process.argv[3] ?? '';
const chosen = pictures.filter((picture) => picture.path.includes(wanted));

await renderPictures(chosen, ({ path, width, height, isSmooth }, bytes) => {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(
    path,
    path.endsWith('.png')
      ? encodePng(isSmooth ? dither(bytes, width) : bytes, width, height)
      : bytes,
  );
});
console.log(`${chosen.length} pictures drawn`);
