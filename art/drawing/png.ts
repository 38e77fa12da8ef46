/*
 * Turns RGBA bytes into an indexed PNG. `encodePng` has `reduceColors` choose the palette and an
 * index for each pixel, then packs both into chunks. The palette comes from counting the colours,
 * splitting them into groups and averaging each group. `dither` is a separate step that
 * art/export.ts runs beforehand on pictures marked smooth, since after the reduction the gradients
 * would already be in bands.
 */
import { crc32, deflateSync } from 'node:zlib';

/** Writes RGBA pixels as a PNG of at most 256 colours, which keeps flat drawings very small. */
export function encodePng(pixels: Uint8Array, width: number, height: number): Buffer {
  const { palette, indexes } = reduceColors(pixels);
  // A PNG row starts with a filter byte. `alloc` leaves it 0, meaning no filter, and the pixels
  // follow one place later: at width 360, row 2 starts at 722 and its pixels at 723.
  const rows = Buffer.alloc((width + 1) * height);
  for (let y = 0; y < height; y++)
    rows.set(indexes.subarray(y * width, (y + 1) * width), y * (width + 1) + 1);
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits per index and colour type 3, a palette; the zeros are the standard compression, the
  // standard filtering and no interlacing.
  header.set([8, 3, 0, 0, 0], 8);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap((color) => color.slice(0, 3)))),
    chunk('tRNS', Buffer.from(palette.map((color) => color[3]!))),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/**
 * The length counts the data alone, while the checksum covers name and data.
 */
function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

interface Color {
  readonly rgba: number[];
  count: number;
}

/**
 * The nearest palette entry is searched once per distinct colour key, not per pixel; the pixels
 * then just look it up.
 */
function reduceColors(pixels: Uint8Array): { palette: number[][]; indexes: Uint8Array } {
  const colors = countColors(pixels);
  const groups = splitGroups([...colors.values()]);
  const palette = groups.map(averageColor);
  const nearest = new Map<number, number>();
  for (const [key, { rgba }] of colors) nearest.set(key, findNearest(palette, rgba));
  const indexes = new Uint8Array(pixels.length / 4);
  for (let index = 0; index < indexes.length; index++)
    indexes[index] = nearest.get(colorKey(pixels, index * 4))!;
  return { palette, indexes };
}

/** Two bits less a channel: far below what an eye tells apart, and few colours to sort. */
function colorKey(pixels: Uint8Array, at: number): number {
  // Alpha below 4 gives key 0 whatever the colour, so nearly invisible pixels do not use up
  // palette entries.
  const alpha = pixels[at + 3]! >> 2;
  if (alpha === 0) return 0;
  return (
    ((pixels[at]! >> 2) << 18) |
    ((pixels[at + 1]! >> 2) << 12) |
    ((pixels[at + 2]! >> 2) << 6) |
    alpha
  );
}

function countColors(pixels: Uint8Array): Map<number, Color> {
  // Key 0 is entered beforehand as transparent black, so pixels that fall on it take that colour
  // and the list is never empty.
  const colors = new Map<number, Color>([[0, { rgba: [0, 0, 0, 0], count: 1 }]]);
  for (let at = 0; at < pixels.length; at += 4) {
    const key = colorKey(pixels, at);
    const known = colors.get(key);
    if (known) known.count++;
    else colors.set(key, { rgba: [...pixels.subarray(at, at + 4)], count: 1 });
  }
  return colors;
}

/** Halves the group with the widest spread until the palette is full. */
function splitGroups(colors: Color[]): Color[][] {
  const groups = [measureGroup(colors)];
  while (groups.length < 256) {
    groups.sort((a, b) => b.weight - a.weight);
    const { members, channel, weight } = groups[0]!;
    // The heaviest group has no spread left, so no other group can be split either.
    if (weight === 0) break;
    members.sort((a, b) => a.rgba[channel]! - b.rgba[channel]!);
    const total = members.reduce((sum, color) => sum + color.count, 0);
    let [cut, passed] = [0, 0];
    // Cuts near the median by pixel count. Counts of 6, 2 and 2 cut after the first, as 6 already
    // passes half of 10. The bound keeps at least one colour for the second half.
    while (cut < members.length - 1 && passed < total / 2) passed += members[cut++]!.count;
    groups.splice(0, 1, measureGroup(members.slice(0, cut)), measureGroup(members.slice(cut)));
  }
  return groups.map((group) => group.members);
}

/**
 * Spread counts in full but pixels by their square root, so a large flat area does not take the
 * whole palette from small, varied details.
 */
function measureGroup(members: Color[]): { members: Color[]; channel: number; weight: number } {
  let [channel, spread] = [0, 0];
  for (let index = 0; index < 4; index++) {
    const values = members.map((color) => color.rgba[index]!);
    const width = values.reduce((a, b) => Math.max(a, b)) - values.reduce((a, b) => Math.min(a, b));
    if (width > spread) [channel, spread] = [index, width];
  }
  const count = members.reduce((sum, color) => sum + color.count, 0);
  return { members, channel, weight: spread * Math.sqrt(count) };
}

function averageColor(members: readonly Color[]): number[] {
  const total = members.reduce((sum, color) => sum + color.count, 0);
  return [0, 1, 2, 3].map((channel) =>
    Math.round(members.reduce((sum, { rgba, count }) => sum + rgba[channel]! * count, 0) / total),
  );
}

function findNearest(palette: readonly number[][], rgba: readonly number[]): number {
  let [best, distance] = [0, Infinity];
  palette.forEach((color, index) => {
    const away = color.reduce((sum, value, channel) => sum + (value - rgba[channel]!) ** 2, 0);
    if (away < distance) [best, distance] = [index, away];
  });
  return best;
}

/**
 * Holds 0 to 15 once each, with a mean of 7.5, so the shifts cancel out over a 4 by 4 tile.
 */
const pattern = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
/** Wide enough to hide the steps between 256 colours, too small to be seen as grain. */
const strength = 9;

/** Mixes neighbouring colours in a fine fixed pattern. */
export function dither(pixels: Uint8Array, width: number): Uint8Array {
  return pixels.map((value, index) => {
    if (index % 4 === 3) return value;
    const pixel = index >> 2;
    const step = pattern[((pixel % width) & 3) + ((Math.floor(pixel / width) & 3) << 2)]!;
    // Shifts run from about -4.2 to 4.2: 100 becomes 95 at step 0 and 104 at step 15, as the byte
    // array drops fractions. Without the clamp, values past 0 or 255 would wrap round.
    return Math.min(255, Math.max(0, value + ((step - 7.5) / 16) * strength));
  });
}
