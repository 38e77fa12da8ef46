import { type Browser, chromium, type Page } from 'playwright';
import { findChromium } from '../../tools/chromium.mjs';

export interface Picture {
  readonly path: string;
  readonly width: number;
  readonly height: number;
  /** The drawing's own size, when it is not the file's. */
  readonly box?: readonly [number, number];
  readonly quality?: number;
  /** A PNG with long gradients: its few colours are mixed in a fine pattern, or it would show bands. */
  readonly isSmooth?: boolean;
  /** What stands between the tags of the SVG; called only when the picture is exported. */
  readonly draw: () => string;
}

/** Small pictures are drawn four times as large, wide ones twice, and scaled down: clean edges. */
const widest = 600;

/** Pages that draw at the same time; more only wait for each other. */
const pages = 6;

/** Draws pictures in Chromium and hands over the encoded bytes, PNG as raw pixels. */
export async function renderPictures(
  pictures: readonly Picture[],
  take: (picture: Picture, bytes: Buffer) => void | Promise<void>,
): Promise<void> {
  const browser = await chromium.launch({
    executablePath: findChromium()!,
    args: ['--disable-gpu', '--force-color-profile=srgb'],
  });
  const waiting = [...pictures];
  const work = async (): Promise<void> => {
    const page = await openPage(browser);
    for (let picture = waiting.shift(); picture; picture = waiting.shift())
      await take(picture, await renderPicture(page, picture));
  };
  await Promise.all(Array.from({ length: Math.min(pages, pictures.length) }, work));
  await browser.close();
}

async function openPage(browser: Browser): Promise<Page> {
  const page = await browser.newPage();
  await page.setContent('<canvas></canvas>');
  return page;
}

async function renderPicture(page: Page, picture: Picture): Promise<Buffer> {
  const { width, height, path, quality = 0.92 } = picture;
  const [boxWidth, boxHeight] = picture.box ?? [width, height];
  const finer = Math.max(width, height) > widest ? 2 : 4;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * finer}" height="${height * finer}" viewBox="0 0 ${boxWidth} ${boxHeight}">${picture.draw()}</svg>`;
  const type = path.endsWith('.png')
    ? 'pixels'
    : path.endsWith('.jpg')
      ? 'image/jpeg'
      : 'image/webp';
  const encoded = await page.evaluate(drawInPage, { svg, finer, width, height, type, quality });
  return Buffer.from(encoded, 'base64');
}

interface Order {
  readonly svg: string;
  readonly finer: number;
  readonly width: number;
  readonly height: number;
  readonly type: string;
  readonly quality: number;
}

/** Runs inside the page, so it may use nothing from outside itself. */
async function drawInPage({ svg, finer, width, height, type, quality }: Order): Promise<string> {
  const image = new Image();
  image.src = URL.createObjectURL(new Blob([svg], { type: 'image/svg+xml' }));
  await image.decode();
  const large = new OffscreenCanvas(width * finer, height * finer);
  large.getContext('2d')!.drawImage(image, 0, 0);
  const canvas = document.querySelector('canvas')!;
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(large, 0, 0, width, height);
  URL.revokeObjectURL(image.src);
  const bytes =
    type === 'pixels'
      ? new Blob([context.getImageData(0, 0, width, height).data])
      : await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
  const reader = new FileReader();
  return new Promise((resolve) => {
    reader.onload = () => resolve((reader.result as string).split(',')[1]!);
    reader.readAsDataURL(bytes!);
  });
}
