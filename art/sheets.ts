// Lays exported pictures out on the app's dark ground, to be looked at:
//   node tools/run.mjs art/sheets.ts <folder> [width in px] [columns] [output.png]
import { readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright';
import { findChromium } from '../tools/chromium.mjs';
import { page as ground } from './drawing/color.ts';

/**
 * The first three arguments are node, the runner and this script's path, so the folder comes
 * fourth.
 */
const [
  folder = 'public/assets/images',
  width = '112',
  columns = '8',
  output = join(tmpdir(), 'sheet.png'),
] = process.argv.slice(3);
/**
 * Sorted because the order of a directory listing isn't guaranteed; Promise.all below keeps it.
 */
const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  .filter((name) => /\.(png|jpg|webp)$/.test(name))
  .toSorted();

const cells = await Promise.all(
  files.map(async (name) => {
    // The media type is called jpeg, not jpg.
    const type = name.endsWith('jpg') ? 'jpeg' : name.split('.').at(-1);
    // Embedded as data, so the page needs no access to the files.
    const data = (await readFile(join(folder, name))).toString('base64');
    return `<figure><img width="${width}" src="data:image/${type};base64,${data}"><figcaption>${name.replace(/\.\w+$/, '')}</figcaption></figure>`;
  }),
);
const browser = await chromium.launch({
  executablePath: findChromium()!,
});
/**
 * The 10 is the figure's margin of 5 on both sides: 112 and 8 columns give 976. The height hardly
 * matters, since the screenshot takes the full page.
 */
const page = await browser.newPage({
  viewport: { width: (Number(width) + 10) * Number(columns), height: 100 },
});
await page.setContent(
  `<!doctype html><style>body{margin:0;background:${ground};display:grid;grid-template-columns:repeat(${columns},1fr);font:9px sans-serif;color:#9aa;align-items:end}figure{margin:5px;overflow:hidden}</style>${cells.join('')}`,
);
await page.screenshot({ path: output, fullPage: true });
await browser.close();
