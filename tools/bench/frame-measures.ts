import type { Page } from 'playwright';
import { median, type BenchContext, type Measure } from './bench.ts';

const DURATION_MS = 3000;

export const frameMeasures: readonly Measure[] = [
  {
    name: 'Frame while 30 animated cards are scrolled',
    unit: 'ms',
    budget: 17,
    measure: async (context) => median(await measureFrames(await context.openFreshPage(), context)),
  },
];

/** The times between frames while the list moves slowly, as under a reading finger. */
async function measureFrames(page: Page, { url }: BenchContext): Promise<readonly number[]> {
  await page.goto(`${url}cards/tools/bench/cards/index.html`);
  await page.locator('#list').waitFor();
  await page.waitForTimeout(1000);
  return page.evaluate(
    (duration) =>
      new Promise<readonly number[]>((resolve) => {
        const list = document.querySelector('#list')!;
        const times: number[] = [];
        const startedAt = performance.now();
        let last = startedAt;
        const next = (now: number): void => {
          times.push(now - last);
          last = now;
          list.scrollTop += 3;
          if (now - startedAt < duration) requestAnimationFrame(next);
          else resolve(times.slice(1));
        };
        requestAnimationFrame(next);
      }),
    DURATION_MS,
  );
}
