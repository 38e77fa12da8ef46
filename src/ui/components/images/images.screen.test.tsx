/*
 * Checks in a real browser how pictures load, fail, are remembered and give their colors to a
 * palette. The image cache is replaced by one whose downloads the test completes itself, so the
 * state before the arrival can be looked at without a race. Pictures are painted on a canvas, and
 * the results are read from the page's text and computed colors. Expectations that depend on
 * decoding are polled; those made without waiting claim that something holds at once.
 */
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { renderPage } from '../../../../dev/testing/render';
import { imageCacheProvider } from '../../../core/images/image-cache';
import { networkStatusProvider } from '../../../core/network-status/network-status';
import { override } from '../../../core/state/provider';
import { ContainerContext } from '../../../core/state/react';
import { Emitter } from '../../../core/stream';
import { ConnectionError } from '../../../platform/http';
import { networkProvider, type NetworkKind } from '../../../platform/network';
import { ImagePaletteBuilder } from '../../palette/ImagePaletteBuilder';
import { ChannelAvatar } from './ChannelAvatar';

/** Pictures that arrive when the test says so. */
class Deliveries {
  readonly removed: string[] = [];
  /**
   * Holds one resolver for each url. A second load of the same url would replace the first, whose
   * promise would then stay open; the tests also check that there is only one request.
   */
  readonly #waiting = new Map<string, (picture: Blob) => void>();
  readonly requests: string[] = [];

  /**
   * An arrow function within a field, so `this` is the Deliveries whose lists are filled. Each
   * test makes its own, and nothing leaks from one to the next.
   */
  readonly override = override(imageCacheProvider, () => ({
    load: (url: string) => {
      this.requests.push(url);
      return new Promise<Blob>((resolve) => void this.#waiting.set(url, resolve));
    },
    remove: async (url: string) => void this.removed.push(url),
  }));

  /**
   * The url must have been requested before, otherwise there is no resolver and the call throws.
   */
  deliver(url: string, picture: Blob): void {
    this.#waiting.get(url)!(picture);
  }
}

const nova = { displayName: 'Nova', avatarUrl: 'https://pictures.test/nova' };

test('an avatar shows its letter until the picture is there, and has it at once the next time', async () => {
  const deliveries = new Deliveries();
  const { screen, container } = await renderPage(<ChannelAvatar channel={nova} size={50} />, {
    overrides: [deliveries.override],
  });
  await expect.element(screen.getByText('N', { exact: true })).toBeVisible();
  deliveries.deliver(nova.avatarUrl, await paint(['#ff8a2b']));
  await expect.element(screen.getByText('N', { exact: true })).not.toBeInTheDocument();

  // The second render gets the same container, and with it the image memory. A new container would
  // have to download again.
  await screen.unmount();
  const again = await render(
    <ContainerContext value={container}>
      <ChannelAvatar channel={nova} size={50} />
    </ContainerContext>,
  );
  // Not polled on purpose: the letter is the avatar's only text, so empty text right after the
  // render means that the fallback was not shown even for a moment.
  expect(again.container.textContent).toBe('');
  expect(deliveries.requests).toEqual([nova.avatarUrl]);
});

test('a broken picture leaves the letter, and is taken out of the cache', async () => {
  const deliveries = new Deliveries();
  const { screen } = await renderPage(<ChannelAvatar channel={nova} size={50} />, {
    overrides: [deliveries.override],
  });
  // The download succeeds, but the bytes are no image. So the failure comes from the img element
  // and not from the promise, and that is the path that must also clear the cache.
  deliveries.deliver(nova.avatarUrl, new Blob(['no picture']));
  await expect.poll(() => deliveries.removed).toEqual([nova.avatarUrl]);
  await expect.element(screen.getByText('N', { exact: true })).toBeVisible();
});

test('two cards with one cover take their colors from one download', async () => {
  const deliveries = new Deliveries();
  const url = 'https://pictures.test/cover';
  const card = (name: string) => (
    <ImagePaletteBuilder url={url}>
      <p data-testid={name} style={{ color: 'var(--palette-accent)' }}>
        {name}
      </p>
    </ImagePaletteBuilder>
  );
  const { screen } = await renderPage(
    <>
      {card('first')}
      {card('second')}
    </>,
    {
      overrides: [deliveries.override],
    },
  );
  const first = screen.getByTestId('first');
  // The accent in use until the picture's own is known. It is checked before the delivery, so that
  // the later change proves something.
  expect(getComputedStyle(first.element()).color).toBe('rgb(229, 67, 79)');
  // Three dark stripes and one blue: the accent is expected to be the vivid color and not the most
  // frequent one. #2f8cff is rgb(47, 140, 255).
  deliveries.deliver(url, await paint(['#101828', '#101828', '#101828', '#2f8cff']));
  for (const name of ['first', 'second'])
    await expect
      .poll(() => getComputedStyle(screen.getByTestId(name).element()).color)
      .toBe('rgb(47, 140, 255)');
  expect(deliveries.requests).toEqual([url]);
});

test('what could not be loaded without a network comes when it is back', async () => {
  const url = 'https://pictures.test/cover';
  const picture = await paint(['#101828', '#101828', '#101828', '#2f8cff']);
  const changes = new Emitter<readonly NetworkKind[]>();
  // Both the loader and the network query read this variable when they are called, so one
  // assignment switches the two together.
  let kind: NetworkKind = 'none';
  const load = async () => {
    if (kind === 'none') throw new ConnectionError('offline');
    return picture;
  };
  const { screen, container } = await renderPage(
    <ImagePaletteBuilder url={url}>
      <p data-testid="card" style={{ color: 'var(--palette-accent)' }}>
        <ChannelAvatar channel={{ displayName: 'Nova', avatarUrl: url }} size={50} />
      </p>
    </ImagePaletteBuilder>,
    {
      overrides: [
        override(imageCacheProvider, () => ({ load, remove: async () => {} })),
        override(networkProvider, () => ({ query: async () => [kind], changes })),
      ],
    },
  );
  // Without a listener the change emitted below would be lost, and without a noted 'offline' there
  // would be no return to notice. Both waits have to come before the switch.
  await expect.poll(() => changes.hasListeners).toBe(true);
  await expect.poll(() => container.read(networkStatusProvider)).toBe('offline');
  // Set before the event, since the event may start the new load, which would fail again under
  // 'none'.
  kind = 'wifi';
  changes.emit([kind]);
  const card = screen.getByTestId('card').element();
  // The avatar's letter is the only text in the card, so empty text means that its picture is
  // drawn. The color then shows that the palette has recovered too.
  await expect.poll(() => card.textContent).toBe('');
  await expect.poll(() => getComputedStyle(card).color).toBe('rgb(47, 140, 255)');
});

/** Stripes of equal width. */
async function paint(colors: readonly string[]): Promise<Blob> {
  // Each stripe is 20 px wide and high, so four colors give a canvas of 80 by 20, and the stripe
  // at index 3 starts at 60.
  const canvas = new OffscreenCanvas(colors.length * 20, 20);
  const context = canvas.getContext('2d')!;
  colors.forEach((color, index) => {
    context.fillStyle = color;
    context.fillRect(index * 20, 0, 20, 20);
  });
  return canvas.convertToBlob();
}
