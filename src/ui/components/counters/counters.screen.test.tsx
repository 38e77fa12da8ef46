/*
 * Checks AnimatedCountChip by the animations the browser really holds. showCounts renders the
 * chip, feeds it the counts one by one and returns the element with its running animations; the
 * tests then compare starting keyframes, number of animations and widths. Motion is switched on or
 * off through a replaced phone settings provider.
 */
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { expect, test } from 'vitest';
import { renderPage } from '../../../../dev/testing/render';
import { override } from '../../../core/state/provider';
import { Emitter } from '../../../core/stream';
import { defaultPhoneSettings, phoneSettingsProvider } from '../../../platform/phone-settings';
import { AnimatedCountChip } from './AnimatedCountChip';

/** Shows one count after another and tells how many animations the last change started. */
async function showCounts(counts: readonly (number | undefined)[], shouldReduceMotion = false) {
  // Fixed settings whose emitter is never fired, so the motion preference stays the same for the
  // whole test.
  const settings = {
    current: { ...defaultPhoneSettings, shouldReduceMotion },
    changes: new Emitter<never>(),
    systemVersion: '',
    ready: Promise.resolve(),
  };
  const overrides = [override(phoneSettingsProvider, () => settings)];
  // Does nothing until Chip renders and puts its own state setter here, which lets the loop below
  // change the count from outside.
  let set: (count: number | undefined) => void = () => {};
  function Chip() {
    const [count, setCount] = useState(counts[0]);
    set = setCount;
    return (
      <div data-testid="chip">
        <AnimatedCountChip count={count} />
      </div>
    );
  }
  const { screen } = await renderPage(<Chip />, { overrides });
  // Each count is rendered and its layout effects run before the next one is set. Batched
  // together, [5, 6, 5] would end where it began and no change would be seen.
  for (const count of counts.slice(1)) flushSync(() => set(count));
  const chip = screen.getByTestId('chip').element();
  // The animations sit on elements inside the wrapper, so without `subtree` the list would be
  // empty.
  return { chip, animations: chip.getAnimations({ subtree: true }) };
}

test('a count that only becomes known appears without moving', async () => {
  const { chip, animations } = await showCounts([undefined, 5]);
  // Matches to the end, as no former number may stand beside the 5.
  expect(chip).toHaveTextContent(/^5$/);
  expect(animations).toEqual([]);
});

test.each([
  ['rises', [5, 6], '100%', 1],
  ['falls', [6, 5], '-100%', 0],
  ['falls right after a rise', [5, 6, 5], '-100%', 0],
])(
  'a count that %s slides its way and glows only for a rise',
  async (_name, counts, from, glow) => {
    const { animations } = await showCounts(counts);
    // The first keyframe tells where a movement starts: '100%' is below for a rise, '-100%' above
    // for a fall.
    const frames = animations.map(({ effect }) => (effect as KeyframeEffect).getKeyframes()[0]!);
    expect(frames).toContainEqual(expect.objectContaining({ transform: `translateY(${from})` }));
    expect(frames).toContainEqual(expect.objectContaining({ '--bump': String(glow) }));
    // Slide and fade of both numbers, the chip's glow and the icon's pulse: none is left from an earlier change.
    expect(animations).toHaveLength(6);
  },
);

test('a number that loses a digit is whole until it is gone', async () => {
  const { chip, animations } = await showCounts([100, 99]);
  const leaving = chip.querySelector('span[aria-hidden]')!;
  const slot = leaving.parentElement!;
  expect(slot.clientWidth).toBeGreaterThanOrEqual(leaving.scrollWidth);
  // Finishing ends the animation that held the leaving text at its full width, so the slot shrinks
  // to the shorter number.
  for (const animation of animations) animation.finish();
  expect(slot.clientWidth).toBeLessThan(leaving.scrollWidth);
});

test('under reduced motion the number changes in place', async () => {
  const { chip, animations } = await showCounts([5, 6], true);
  // Open at the end, because the former 5 is still in the markup after the 6, even though nothing
  // moves.
  expect(chip).toHaveTextContent(/^6/);
  expect(animations).toEqual([]);
});
