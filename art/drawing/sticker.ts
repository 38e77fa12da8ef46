/*
 * Builds SVG text for stickers and the picture entries that the export draws. `series` turns a
 * list of drawing functions into numbered files through `sticker`, which stores each function
 * uncalled. `cutOut`, `sprayed` and `burst` return plain text, so their results can be nested or
 * joined inside a drawing.
 */
import type { Picture } from './browser.ts';
import { createRandom } from './random.ts';
import { polygon } from './svg.ts';

const stickerSize = 360;

/** Stickers lie on dark ground at any size: a line of ink, then a light border. */
export function cutOut(content: string): string {
  // Blurring spreads the outline and the steep slope hardens it again: alpha below about 0.064
  // becomes 0, above about 0.136 it is full. A larger radius therefore gives a wider border.
  const border = (name: string, radius: number, color: string): string =>
    `<feGaussianBlur in="SourceAlpha" stdDeviation="${radius}"/><feComponentTransfer><feFuncA type="linear" slope="14" intercept="-0.9"/></feComponentTransfer><feComposite in2="${name}-fill" operator="in" result="x"/><feFlood flood-color="${color}"/><feComposite in2="x" operator="in" result="${name}"/>`;
  // Both fills must come before the borders that refer to them, and the merge stacks paper, ink
  // and drawing from bottom to top. The filter region is the sticker's square, so whatever reaches
  // beyond it is cut off.
  return `<filter id="cut" x="0" y="0" width="${stickerSize}" height="${stickerSize}" filterUnits="userSpaceOnUse" color-interpolation-filters="sRGB"><feFlood flood-color="#000" result="paper-fill"/><feFlood flood-color="#000" result="ink-fill"/>${border('paper', 7.5, '#F4F5F7')}${border('ink', 2.6, '#141A28')}<feMerge><feMergeNode in="paper"/><feMergeNode in="ink"/><feMergeNode in="SourceGraphic"/></feMerge></filter><g filter="url(#cut)">${content}</g>`;
}

/** Paint from a can: a soft cloud, drops around it, and runs that drip down. */
export function sprayed(content: string, color: string, seed: number): string {
  // The numbers are drawn in a fixed order; an extra call in between changes every later drop and
  // run for the same seed.
  const random = createRandom(seed);
  const drops = Array.from({ length: 34 }, () => {
    const angle = random.between(0, Math.PI * 2);
    const far = random.between(128, 172);
    const radius = random.between(1, random.chance(0.2) ? 6 : 3);
    return `<circle cx="${(180 + Math.cos(angle) * far).toFixed(1)}" cy="${(172 + Math.sin(angle) * far).toFixed(1)}" r="${radius.toFixed(1)}" fill="${color}"/>`;
  });
  const runs = Array.from({ length: 4 }, (_, index) => {
    // Lanes 48 apart with a shift of up to 14 keep neighbouring runs at least 20 apart, centre to
    // centre.
    const x = 100 + index * 48 + random.between(-14, 14);
    const end = random.between(296, 344);
    return `<path d="M${x.toFixed(1)} 236V${end.toFixed(1)}" stroke="${color}" stroke-width="${random.between(4, 8).toFixed(1)}" stroke-linecap="round"/>`;
  });
  return [
    `<filter id="cloud" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="13"/></filter>`,
    `<g filter="url(#cloud)" opacity="0.5"><ellipse cx="180" cy="172" rx="138" ry="128" fill="${color}"/></g>`,
    ...drops,
    ...runs,
    content,
  ].join('');
}

function sticker(pack: string, item: string, draw: () => string): Picture {
  const path = `public/assets/images/stickers/recortes/${pack}/${item}.png`;
  return { path, width: stickerSize, height: stickerSize, draw };
}

/**
 * The position in the list becomes the file number: the third drawing of '59a1' is 59a1_03.
 * Inserting one renumbers those after it.
 */
export const series = (
  name: string,
  pack: string,
  drawings: readonly (() => string)[],
): Picture[] =>
  drawings.map((draw, index) =>
    sticker(pack, `${name}_${String(index + 1).padStart(2, '0')}`, draw),
  );

/** Short strokes that say "hey!" beside a thing. */
export function burst(
  x: number,
  y: number,
  angles: readonly number[],
  from: number,
  to: number,
  color: string,
): string {
  return angles
    .map((degrees) => {
      const angle = (degrees * Math.PI) / 180;
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      // Half the width at the far end; the near end has half of that, so a stroke widens from 6 to
      // 12. At angle 0 its corners lie 3 and then 6 above and below the line.
      const side = 6;
      return polygon(
        [
          [x + cos * from - sin * side * 0.5, y + sin * from + cos * side * 0.5],
          [x + cos * from + sin * side * 0.5, y + sin * from - cos * side * 0.5],
          [x + cos * to + sin * side, y + sin * to - cos * side],
          [x + cos * to - sin * side, y + sin * to + cos * side],
        ],
        color,
      );
    })
    .join('');
}
