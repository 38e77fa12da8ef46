import type { Page } from 'playwright';
import { median, type BenchContext, type Measure } from './bench.ts';

const RUNS = 5;

/** The first screen is usable once its buttons are drawn and answer. */
const FIRST_BUTTON = 'button:not([disabled])';
const HOME_TAB = '[role=tab]';

export const startMeasures: readonly Measure[] = [
  {
    name: 'JavaScript before the first screen',
    unit: 'KB',
    budget: 200,
    measure: async (context) =>
      measureScripts(await context.openFreshPage(), context, FIRST_BUTTON),
  },
  {
    name: 'JavaScript before the home of a signed-in user',
    unit: 'KB',
    budget: 300,
    measure: async (context) => measureScripts(await context.openUsedPage(), context, HOME_TAB),
  },
  {
    name: 'Start to the first screen',
    unit: 'ms',
    budget: 2000,
    measure: async (context) => measureStart(await context.openFreshPage(), context, FIRST_BUTTON),
  },
  {
    name: 'Start to the home of a signed-in user',
    unit: 'ms',
    budget: 2000,
    measure: async (context) => measureStart(await context.openUsedPage(), context, HOME_TAB),
  },
  {
    name: 'Tap on a tab to its page',
    unit: 'ms',
    budget: 100,
    measure: async (context) => measureTaps(await context.openUsedPage(), context),
  },
];

async function measureScripts(page: Page, { url }: BenchContext, ready: string): Promise<number> {
  let bytes = 0;
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  const scripts = new Set<string>();
  session.on('Network.responseReceived', ({ requestId, type }) => {
    if (type === 'Script') scripts.add(requestId);
  });
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  await page.goto(url);
  await page.locator(ready).first().waitFor();
  return bytes / 1024;
}

/** From the second start on the phone has the files; the app's package has them always. */
async function measureStart(page: Page, { url }: BenchContext, ready: string): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run <= RUNS; run++) {
    await page.goto('about:blank');
    await page.goto(url, { waitUntil: 'commit' });
    const time = await page.evaluate(
      (selector) =>
        new Promise<number>((resolve) => {
          const look = (): void => {
            if (document.querySelector(selector) === null) requestAnimationFrame(look);
            else requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
          };
          look();
        }),
      ready,
    );
    if (run > 0) times.push(time);
  }
  return median(times);
}

async function measureTaps(page: Page, { url }: BenchContext): Promise<number> {
  await page.goto(url);
  const tabs = page.locator(HOME_TAB);
  await tabs.first().waitFor();
  await page.waitForTimeout(1000); // What runs after the first frame is no part of a tap.
  await page.evaluate(() => {
    const durations: number[] = [];
    Object.assign(window, { durations });
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries())
        if (entry.name === 'pointerup' || entry.name === 'click') durations.push(entry.duration);
    }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
  });
  const count = await tabs.count();
  for (let tap = 1; tap <= count * 2; tap++) {
    await tabs.nth(tap % count).click();
    await page.waitForTimeout(300);
  }
  const durations = await page.evaluate(
    () => (window as unknown as { readonly durations: readonly number[] }).durations,
  );
  // Answers within one frame are not even reported.
  return Math.max(16, ...durations);
}
