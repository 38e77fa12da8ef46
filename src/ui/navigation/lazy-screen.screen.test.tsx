/*
 * Opens a lazy screen in fresh React roots, first with a failing load and then with a working one.
 */
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { expect, test, vi } from 'vitest';
import { lazyScreen } from './lazy-screen';

test('a screen that could not be fetched is asked for again, and one that is there shows at once', async () => {
  const load = vi.fn(async () => () => <p>the screen</p>);
  load.mockRejectedValueOnce(new Error('no file'));
  const Screen = lazyScreen(load);
  const open = () => {
    const page = document.createElement('div');
    const onUncaughtError = vi.fn();
    flushSync(() => createRoot(page, { onUncaughtError }).render(<Screen />));
    return { page, onUncaughtError };
  };

  const { onUncaughtError } = open();
  await expect.poll(() => onUncaughtError.mock.calls[0]?.[0]).toEqual(new Error('no file'));
  // Each poll mounts anew and reads the text at once, so it passes only when the loaded code shows
  // without a wait. All these polls share the second load.
  await expect.poll(() => open().page.textContent).toBe('the screen');
  expect(load).toHaveBeenCalledTimes(2);
});
