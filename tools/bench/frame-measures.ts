/*
 * Opens the page of animated cards, scrolls its list for three seconds and takes the median time
 * between frames. Scrolling and timing share one callback inside the page, so no call from outside
 * falls between them.
 */
import { median, type BenchContext, type Measure } from './bench.ts';

const DURATION_MS = 3000;

export const frameMeasures: readonly Measure[] = [
  {
    name: 'Frame while 30 animated cards are scrolled',
    unit: 'ms',
    budget: 17,
    measure: (context) => measureFrames(context, '#silver'),
  },
  {
    name: 'Frame while 10 rings and comets are scrolled',
    unit: 'ms',
    budget: 17,
    measure: (context) => measureFrames(context, '#shining'),
  },
];

/** The usual time between frames while a list moves slowly, as under a reading finger. */
async function measureFrames(context: BenchContext, list: string): Promise<number> {
  const page = await context.openFreshPage();
  await page.goto(`${context.url}cards/tools/bench/cards/index.html${list}`);
  await page.locator('#list').waitFor();
  // Gives the start of the page a second to settle before frames are timed.
  await page.waitForTimeout(1000);
  const times = await page.evaluate(
    (duration) =>
      new Promise<readonly number[]>((resolve) => {
        const list = document.querySelector('#list')!;
        const times: number[] = [];
        const startedAt = performance.now();
        let last = startedAt;
        const next = (now: number): void => {
          // The first entry runs from startedAt to the first callback, which is no whole frame, so
          // slice(1) drops it.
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
  await page.close();
  return median(times);
}
