/*
 * Moves a clock by hand and counts notices by their snack bar ids, since their text is the same
 * each time.
 */
import { expect, test } from 'vitest';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { clockProvider } from '../../core/time/clock';
import { SECOND } from '../../core/time/instant';
import { snackBarsProvider } from '../../ui/navigation/snack-bars';
import { createGenericErrorNotice } from './generic-error';

test('a swarm of errors shows one notice, and an error before the first view delays none', () => {
  let now = 0;
  const container = new Container({ overrides: [override(clockProvider, () => () => now)] });
  const snackBars = container.read(snackBarsProvider);
  const showNotice = createGenericErrorNotice(container);
  const notices = new Set<number>();
  const failAt = (seconds: number): number => {
    now = seconds * SECOND;
    showNotice();
    if (snackBars.current !== undefined) notices.add(snackBars.current.id);
    return notices.size;
  };
  // Nobody has subscribed yet, so nothing is shown and no quiet time begins.
  expect(failAt(0)).toBe(0);
  snackBars.subscribe(() => {});
  // Shown at 1, the notice keeps quiet until 5: 4.999999 is still too early, 5 shows the second,
  // and 8 is only 3 seconds after that.
  expect([1, 2, 4.999999, 5, 8].map(failAt)).toEqual([1, 1, 1, 2, 2]);
  container.dispose();
});
