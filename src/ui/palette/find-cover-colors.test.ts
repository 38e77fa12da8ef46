/*
 * Feeds small invented pictures to findCoverColors and compares the two colors it finds, or
 * undefined. Each row lists runs of equal pixels, which the test body unrolls into RGBA bytes.
 */
import { expect, test } from 'vitest';
import { findCoverColors } from './find-cover-colors';

type Pixels = readonly (readonly [count: number, ...rgba: number[]])[];

const NIGHT = [20, 24, 40, 255];
const BLUE = [58, 184, 240, 255];

// The two near reds fall into one bin, so their means 241.5, 17.5 and 23.5 round up to 242, 18 and
// 24.
test.each<[string, Pixels, unknown]>([
  [
    'the vivid color and the dark ground',
    [
      [90, ...NIGHT],
      [10, ...BLUE],
    ],
    { accent: [58, 184, 240, 1], dark: [20, 24, 40, 1] },
  ],
  [
    'the mean of near colors',
    [
      [50, ...NIGHT],
      [1, 240, 16, 16, 255],
      [1, 243, 19, 31, 255],
    ],
    { accent: [242, 18, 24, 1], dark: [20, 24, 40, 1] },
  ],
  ['nothing without a dark part', [[100, ...BLUE]], undefined],
  [
    'nothing in grey art',
    [
      [50, 200, 200, 200, 255],
      [50, 30, 30, 30, 255],
    ],
    undefined,
  ],
  [
    'nothing in what is half clear',
    [
      [50, ...NIGHT],
      [50, 58, 184, 240, 127],
    ],
    undefined,
  ],
  ['nothing in an empty picture', [], undefined],
])('finds %s', (_name, pixels, expected) => {
  // Copies whole pixels first; flat() then joins them into bytes.
  const bytes = pixels.flatMap(([count, ...rgba]) => Array.from({ length: count }, () => rgba));
  expect(findCoverColors(new Uint8ClampedArray(bytes.flat()))).toEqual(expected);
});
