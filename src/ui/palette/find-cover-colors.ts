/*
 * Sorts pixels into coarse color bins, averages each filled bin and picks two winners: the most
 * frequent dark mean and the vivid mean with the best score. countColors goes over the pixels
 * once; findCoverColors then works on its sums alone.
 */
import type { CoverColors } from './image-palette';
import type { Rgba } from './rgba';

/** Colors that share the upper four bits of each channel are counted as one. */
const BIN_COUNT = 4096;
const OPAQUE_FROM = 128;

/** The two colors that a card takes from its cover, given as RGBA bytes. Grey and pale pictures have none. */
export function findCoverColors(pixels: Uint8ClampedArray): CoverColors | undefined {
  const { counts, reds, greens, blues, total } = countColors(pixels);
  let accent: Rgba | undefined;
  let dark: Rgba | undefined;
  let bestScore = 0;
  let darkCount = 0;

  for (let bin = 0; bin < BIN_COUNT; bin++) {
    const count = counts[bin]!;
    if (count === 0) continue;
    const red = Math.round(reds[bin]! / count);
    const green = Math.round(greens[bin]! / count);
    const blue = Math.round(blues[bin]! / count);
    const largest = Math.max(red, green, blue);
    const brightness = largest / 255;
    const saturation = largest === 0 ? 0 : (largest - Math.min(red, green, blue)) / largest;

    if (brightness < 0.5 && count > darkCount) {
      darkCount = count;
      dark = [red, green, blue, 1];
    }
    if (saturation > 0.45 && brightness > 0.55) {
      // The square root keeps large areas from winning by size alone: 10 of 100 pixels in [58,
      // 184, 240] still score about 0.21.
      const score = Math.sqrt(count / total) * saturation ** 1.2 * brightness ** 1.5;
      if (score > bestScore) {
        bestScore = score;
        accent = [red, green, blue, 1];
      }
    }
  }
  // One color without the other gives undefined.
  return accent && dark && { accent, dark };
}

function countColors(pixels: Uint8ClampedArray) {
  const counts = new Uint32Array(BIN_COUNT);
  const reds = new Uint32Array(BIN_COUNT);
  const greens = new Uint32Array(BIN_COUNT);
  const blues = new Uint32Array(BIN_COUNT);
  let total = 0;
  for (let index = 0; index + 3 < pixels.length; index += 4) {
    if (pixels[index + 3]! < OPAQUE_FROM) continue;
    const red = pixels[index]!;
    const green = pixels[index + 1]!;
    const blue = pixels[index + 2]!;
    // Red takes the highest four of twelve bits: 58, 184, 240 gives 3, 11, 15 and so bin 3 * 256 +
    // 11 * 16 + 15 = 959.
    const bin = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4);
    counts[bin]! += 1;
    reds[bin]! += red;
    greens[bin]! += green;
    blues[bin]! += blue;
    total++;
  }
  return { counts, reds, greens, blues, total };
}
