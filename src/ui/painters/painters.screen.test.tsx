/*
 * Runs painters in a real browser, because sizes, visibility, frames and animations come from it.
 * The tests cover when frames are requested, when a painter prepares again, what reduced motion
 * does to running animations and whether a light follows its clock. Much of this arrives late
 * through observers or a worker, so most expectations wait or poll.
 */
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { renderPage } from '../../../dev/testing/render';
import { override } from '../../core/state/provider';
import { Emitter } from '../../core/stream';
import {
  defaultPhoneSettings,
  phoneSettingsProvider,
  type PhoneSettingsState,
} from '../../platform/phone-settings';
import { GoldPill } from '../effects/GoldPill';
import { SilverSheenCard } from '../effects/SilverSheenCard';
import { frameTime, type Painter } from './painter';
import { PainterCanvas } from './PainterCanvas';
import { SecondsClock } from './seconds-clock';
import { TierShinePainter } from './TierShinePainter';

const box = { position: 'relative', width: 40, height: 20 } as const;

test('no frame is asked for while a painting rests, is covered or lies out of view', async () => {
  // The spy still calls the real function, so frames go on running while they are counted.
  const requestFrame = vi.spyOn(window, 'requestAnimationFrame');
  const clock = new SecondsClock();
  const draw = vi.fn();
  const painter: Painter<object> = () => draw;
  const { container } = await render(
    <div style={box}>
      <PainterCanvas painter={painter} fields={{}} clock={clock} />
    </div>,
  );
  const page = container.firstElementChild as HTMLElement;
  // Counts the requests of a tenth of a second, after as long a pause. Clearing the calls between
  // the two keeps out frames from before the change.
  const countFrames = async () => {
    // The first half is for the change to come through.
    await wait(100);
    requestFrame.mockClear();
    await wait(100);
    return requestFrame.mock.calls.length;
  };

  expect(await countFrames(), 'a clock that has not started').toBe(0);
  // The first size paints the picture. The report that the canvas is seen finds nothing outdated
  // and must not paint it again.
  expect(draw).toHaveBeenCalledOnce();
  clock.start();
  expect(await countFrames(), 'a running clock').toBeGreaterThan(0);
  page.inert = true;
  expect(await countFrames(), 'covered by another page').toBe(0);
  page.inert = false;
  expect(await countFrames(), 'uncovered again').toBeGreaterThan(0);
  page.style.marginTop = '3000px';
  expect(await countFrames(), 'out of view').toBe(0);
  page.style.marginTop = '0';
  expect(await countFrames(), 'back in view').toBeGreaterThan(0);
  clock.start({ limit: 0.05 });
  expect(await countFrames(), 'a run that is over').toBe(0);
  // The last frame has to show the exact end value of the run, not that of a frame shortly before
  // it.
  expect(draw).toHaveBeenLastCalledWith(expect.anything(), 1.05);
});

test('a painting is drawn again only when one of its fields differs', async () => {
  // Called in the outer function of the painter, so it counts preparations and not frames.
  const prepare = vi.fn();
  const painter: Painter<{ readonly color: string }> = (_box, { color }) => {
    prepare(color);
    return () => {};
  };
  const show = (color: string) => (
    <div style={box}>
      <PainterCanvas painter={painter} fields={{ color }} />
    </div>
  );
  const { rerender } = await render(show('#ffffff'));
  // Polled, since nothing can be prepared until the observer has reported a size.
  await expect.poll(() => prepare.mock.calls).toEqual([['#ffffff']]);
  // The fields are a new object with an equal colour. They are compared one by one, so this must
  // not prepare anything.
  await rerender(show('#ffffff'));
  await rerender(show('#000000'));
  expect(prepare.mock.calls).toEqual([['#ffffff'], ['#000000']]);
});

test('sheens and sparkles stand still under reduced motion, also when it is switched on later', async () => {
  const changes = new Emitter<PhoneSettingsState>();
  // Replaces the settings of the phone by ones whose changes the test can send itself.
  const phoneSettings = override(phoneSettingsProvider, () => ({
    current: defaultPhoneSettings,
    changes,
    systemVersion: 'test',
    ready: Promise.resolve(),
  }));
  await renderPage(
    <SilverSheenCard radius={12}>
      <GoldPill tone="gold" label="New" />
    </SilverSheenCard>,
    { overrides: [phoneSettings] },
  );
  const readStates = () => document.getAnimations().map(({ playState }) => playState);
  await expect.poll(readStates).toEqual(['running', 'running', 'running']);

  changes.emit({ ...defaultPhoneSettings, shouldReduceMotion: true });
  // One of the three animations has to be gone and the other two held. The list covers the whole
  // document, so any further animation on the page would fail this too.
  await expect.poll(readStates).toEqual(['paused', 'paused']);
  // Read once without polling, as a paused animation keeps its time.
  const positions = document.getAnimations().map(({ currentTime }) => currentTime);
  expect(positions, 'both sparkles half grown').toEqual([600, 600]);
});

test('a light that is drawn beside the page turns with its clock', async () => {
  const clock = new SecondsClock();
  // Only the highlight is bright, so the red channel alone tells where the light is.
  const colors = { deep: '#000000', edge: '#000000', highlight: '#ffffff' };
  const { container } = await render(
    <div style={box}>
      <TierShinePainter clock={clock} colors={colors} radius={10} />
    </div>,
  );
  const ring = container.querySelector('span:last-child canvas') as HTMLCanvasElement;
  // Copies the ring into a canvas of its own to read it, because one handed over to a worker gives
  // no context on the page. Rows 2 and 19 of 22 lie equally far from the upper and lower edge, and
  // column 21 is in the middle. Equal values, as in a ring not yet drawn, count as nowhere.
  const findLight = () => {
    const picture = new OffscreenCanvas(42, 22).getContext('2d')!;
    picture.drawImage(ring, 0, 0, 42, 22);
    const [top, bottom] = [2, 19].map((y) => picture.getImageData(21, y, 1, 1).data[0]!);
    return top === bottom ? 'nowhere' : top! > bottom! ? 'top' : 'bottom';
  };
  await expect.poll(findLight).toBe('bottom');
  // A start set 3000 milliseconds back puts the light where it would be after three seconds, so
  // the test needn't wait for it to get there.
  clock.start({ at: frameTime() - 3000 });
  await expect.poll(findLight).toBe('top');
  clock.stop(0);
  await expect.poll(findLight).toBe('bottom');
});

function wait(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}
