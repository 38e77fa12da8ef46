// Measures the built app on a processor as slow as an ordinary phone's, against the limits that it has to keep.
import { writeFileSync } from 'node:fs';
import { chromium, type BrowserContext, type BrowserContextOptions, type Page } from 'playwright';
import { build } from 'vite';
import { accounts } from '../../dev/data/accounts.ts';
import { startBackend } from '../../dev/backend/server.ts';
import { findChromium } from '../chromium.mjs';
import type { BenchContext } from './bench.ts';
import { frameMeasures } from './frame-measures.ts';
import { startMeasures } from './start-measures.ts';
import { serveFolder } from './static-server.ts';

const FOLDER = 'node_modules/.bench';
const RESULTS = 'bench-results.json';
/** A fast desktop processor against an ordinary phone's. */
const SLOWDOWN = 6;

const measures = [...startMeasures, ...frameMeasures];

// What runs this file has set it to development, which would measure React's slow build.
process.env['NODE_ENV'] = 'production';
await build({ logLevel: 'error', build: { outDir: FOLDER, emptyOutDir: true } });
// On its own, as pages that are built together share code and load more of it.
await build({
  logLevel: 'error',
  base: '/cards/',
  publicDir: false,
  build: {
    outDir: `${FOLDER}/cards`,
    rolldownOptions: { input: ['tools/bench/cards/index.html'] },
  },
});
const backend = await startBackend();
const app = await serveFolder(FOLDER, {
  '/.env': `SUPABASE_URL=${backend.url}\nSUPABASE_PUBLISHABLE_KEY=public-key\n`,
});
const browser = await chromium.launch({ executablePath: findChromium()! });

const createPhone = (options: BrowserContextOptions = {}): Promise<BrowserContext> =>
  browser.newContext({
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    deviceScaleFactor: 2.6,
    locale: 'es-ES',
    ...options,
  });
const usedState = await signIn(await createPhone());
const context: BenchContext = {
  url: app.url,
  openFreshPage: async () => slowDown(await (await createPhone()).newPage()),
  openUsedPage: async () =>
    slowDown(await (await createPhone({ storageState: usedState })).newPage()),
};

const results = [];
for (const { name, unit, budget, measure } of measures) {
  const value = Math.round(await measure(context));
  results.push({ name, unit, value, budget });
  const mark = value <= budget ? ' ' : '!';
  console.log(
    `${mark} ${name.padEnd(50)} ${String(value).padStart(6)} ${unit}  (at most ${budget})`,
  );
}
writeFileSync(RESULTS, `${JSON.stringify(results, null, 2)}\n`);

await browser.close();
app.close();
backend.close();
process.exit(results.every(({ value, budget }) => value <= budget) ? 0 : 1);

async function slowDown(page: Page): Promise<Page> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

/** Signs in by the app's own form and answers its first question, as every user does once. */
async function signIn(phone: BrowserContext) {
  const { email, password } = accounts[1]!;
  const page = await phone.newPage();
  await page.goto(app.url);
  await page.getByRole('button', { name: 'Continuar con correo' }).click();
  await page.locator('input[type=email]').fill(email!);
  await page.locator('input[type=password]').fill(password);
  await page.locator('input[type=password]').press('Enter');
  await page.locator('[role=dialog] .text-button').click();
  const state = await phone.storageState();
  await phone.close();
  return state;
}
