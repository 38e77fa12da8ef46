/*
 * Measures how much script the app loads, how long it takes to start and how fast its tabs answer.
 * Script size and start time are taken up to the moment when a given selector matches, a button on
 * a fresh phone or a tab on a used one. Times are medians over several runs, so a single slow run
 * does not decide the result.
 */
import type { Locator, Page } from 'playwright';
import { median, type BenchContext, type Measure } from './bench.ts';

const RUNS = 5;
const TAP_RUNS = 3;
const FRAME_MS = 16;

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
    name: 'Tap on a tab to its answer, the first time',
    unit: 'ms',
    budget: 100,
    measure: (context) => measureTaps(context, 'first'),
  },
  {
    name: 'Tap on a tab to its answer, later on',
    unit: 'ms',
    budget: 100,
    measure: (context) => measureTaps(context, 'later'),
  },
];

async function measureScripts(page: Page, { url }: BenchContext, ready: string): Promise<number> {
  let bytes = 0;
  // Session and listeners must be in place before goto, or the first scripts would be missed.
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  // The type comes with the response and the size only at the end of loading, so the request's id
  // links the two. The size is what went over the network, compressed if it was sent so.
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
  // Run 0 only fills the cache and is not counted, so six starts give five times.
  for (let run = 0; run <= RUNS; run++) {
    await page.goto('about:blank');
    // Returns as soon as the new document begins, so that the look for the selector starts early.
    await page.goto(url, { waitUntil: 'commit' });
    const time = await page.evaluate(
      (selector) =>
        new Promise<number>((resolve) => {
          // Looks once per frame. After a match it waits for the next frame and a timer, so that
          // the elements are drawn before the clock is read. performance.now() counts from the
          // start of this navigation and so gives the whole time.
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

/** The first visit of a tab builds its page. */
async function measureTaps(context: BenchContext, visit: 'first' | 'later'): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < TAP_RUNS; run++) {
    const page = await context.openUsedPage();
    await page.goto(context.url);
    const tabs = page.locator(HOME_TAB);
    await tabs.first().waitFor();
    await page.waitForTimeout(1000); // What runs after the first frame is no part of a tap.
    const count = await tabs.count();
    // With four tabs the taps go to 1, 2, 3, 0, 1, 2, 3, 0, as the modulo wraps around.
    for (let tap = 1; tap <= count * 2; tap++) {
      const time = await measureTap(page, tabs.nth(tap % count));
      // The comparison with count comes first. With four tabs, taps 1 to 3 count as first visits
      // and 4 to 8 as later ones.
      if (tap < count === (visit === 'first')) times.push(time);
    }
    await page.close();
  }
  return median(times);
}

/** From the finger's touch to the drawn answer, as the browser itself measures it. */
async function measureTap(page: Page, target: Locator): Promise<number> {
  await page.evaluate(() => {
    const answer = new Promise<number>((resolve) => {
      const observer = new PerformanceObserver((list) => {
        const click = list.getEntries().find((entry) => entry.name === 'click');
        if (click === undefined) return;
        observer.disconnect();
        resolve(click.duration);
      });
      // The observer has to listen before the click happens. 16 ms is the lowest threshold that
      // browsers accept.
      observer.observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
    });
    // Kept on window and not returned, as evaluate would wait for a returned promise and the click
    // would never come.
    Object.assign(window, { answer });
  });
  await target.click({ force: true }); // Checks of the tool's own would count as work of the page.
  // An answer within one frame is not reported.
  return page.evaluate(
    (frame) =>
      Promise.race([
        (window as unknown as { readonly answer: Promise<number> }).answer,
        new Promise<number>((resolve) => setTimeout(resolve, 500, frame)),
      ]),
    FRAME_MS,
  );
}
