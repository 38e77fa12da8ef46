import { imageMemoryProvider, type ImageMemory } from '../../core/images/image-memory';
import { runWithin } from '../../core/run-within';
import { provider } from '../../core/state/provider';
import { findCoverColors } from './find-cover-colors';
import { createPalette, defaultPalette, type ImagePalette } from './image-palette';

/** Enough pixels to know a picture's colors. */
const SAMPLE_WIDTH = 64;
const TIME_LIMIT_MS = 15_000;

/** The palettes of all covers that were asked for. One takes less than a kilobyte, so all are kept. */
export class Palettes {
  readonly #images: ImageMemory;
  readonly #known = new Map<string, ImagePalette>();
  readonly #pending = new Map<string, Promise<ImagePalette>>();

  constructor(images: ImageMemory) {
    this.#images = images;
  }

  find(url: string): ImagePalette | undefined {
    return this.#known.get(url);
  }

  /** A cover without colors of its own has the default palette. One that can't be loaded is tried anew the next time. */
  load(url: string): Promise<ImagePalette> {
    const known = this.#known.get(url);
    if (known !== undefined) return Promise.resolve(known);
    const pending = this.#pending.get(url) ?? this.#extract(url);
    this.#pending.set(url, pending);
    return pending;
  }

  async #extract(url: string): Promise<ImagePalette> {
    try {
      const colors = findCoverColors(await readPixels(this.#images, url));
      const palette = colors === undefined ? defaultPalette : createPalette(colors);
      this.#known.set(url, palette);
      return palette;
    } finally {
      this.#pending.delete(url);
    }
  }
}

export const palettesProvider = provider(
  'palettes',
  (ref) => new Palettes(ref.watch(imageMemoryProvider)),
  { keepAlive: true },
);

/** The browser shrinks the picture beside the page's own work: done here, it would stop a slow phone for 300 ms. */
async function readPixels(images: ImageMemory, url: string): Promise<Uint8ClampedArray> {
  const source = await runWithin({ timeoutMs: TIME_LIMIT_MS }, () => images.load(url));
  const picture = await fetch(source);
  const sample = await createImageBitmap(await picture.blob(), {
    resizeWidth: SAMPLE_WIDTH,
    resizeQuality: 'medium',
  });
  const { width, height } = sample;
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(sample, 0, 0);
  sample.close();
  return context.getImageData(0, 0, width, height).data;
}
