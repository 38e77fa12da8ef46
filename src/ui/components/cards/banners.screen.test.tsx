/*
 * Checks the two banners in a rendered page. The first test drives OfflineBanner through a
 * replaced network provider whose emitter plays the phone's changes; the second gives
 * FailureBanner thrown errors and reads the resulting text.
 */
import { expect, test, vi } from 'vitest';
import { renderPage } from '../../../../dev/testing/render';
import { RequestError } from '../../../backend/errors';
import { override } from '../../../core/state/provider';
import { Emitter } from '../../../core/stream';
import { ConnectionError } from '../../../platform/http';
import { networkProvider, type NetworkKind } from '../../../platform/network';
import { FailureBanner } from './FailureBanner';
import { OfflineBanner } from './OfflineBanner';

test('the offline banner takes its room only while the phone has no network', async () => {
  // Stands in for the platform's change events: the first answer is wifi, and each later state has
  // to be emitted.
  const changes = new Emitter<readonly NetworkKind[]>();
  const onRetry = vi.fn();
  const { screen, container } = await renderPage(<OfflineBanner onRetry={onRetry} />, {
    overrides: [override(networkProvider, () => ({ query: async () => ['wifi'], changes }))],
  });
  const banner = screen.getByRole('status').first();
  const readHeight = (): number => banner.element().clientHeight;
  await expect.element(banner).toBeInTheDocument();
  // The element is in the document even while hidden, so its height is what tells whether it takes
  // room.
  expect(readHeight()).toBe(0);
  changes.emit(['none']);
  await screen.getByRole('button', { name: 'RETRY' }).click();
  expect(onRetry).toHaveBeenCalledOnce();
  expect(readHeight()).toBeGreaterThanOrEqual(60);
  changes.emit(['mobile']);
  // Polled, as the height need not be back at 0 right after the event.
  await expect.poll(readHeight).toBe(0);
  // The button is still mounted, but `inert` takes it out of the accessibility tree, so a query by
  // role finds nothing.
  expect(screen.getByRole('button', { name: 'RETRY' }).query()).toBeNull();
  container.dispose();
});

test.each([
  [new ConnectionError('Failed to fetch'), 'No internet connection'],
  [new RequestError(500, '', ''), 'The server'],
])(
  'the failure banner says what %s means, and offers no retry that does nothing',
  async (error, text) => {
    // No `onRetry` is passed, which is why the button below must be disabled.
    const { screen, container } = await renderPage(<FailureBanner title="No news" error={error} />);
    await expect.element(screen.getByRole('alert')).toHaveTextContent(text);
    await expect.element(screen.getByRole('button')).toBeDisabled();
    container.dispose();
  },
);
