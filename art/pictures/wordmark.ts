/*
 * Draws the word as white stroked letters in a row, with the D handed to a function of its own
 * that breaks it in two. Letter shapes live in their own box and are moved into place by a group,
 * while the splinters are given in picture heights and shifted sideways only.
 */
import type { Picture } from '../drawing/browser.ts';
import { xy } from '../drawing/points.ts';
import { polygon } from '../drawing/svg.ts';

/** Middle lines of the letters in a box of 150 by 400; every corner is cut, as by a blade. */
const letters: Record<string, string> = {
  S: 'M150 23H53L23 53V170L53 200H97L127 230V347L97 377H0',
  H: 'M23 0V400M127 0V400M23 200H127',
  A: 'M23 400V83L57 23H93L127 83V400M23 262H127',
  R: 'M23 400V23H97L127 53V176L97 206H23M66 206L127 300V400',
  D: 'M23 0V400M23 23H83L127 73V327L83 377H23',
  F: 'M23 400V23H150M23 200H122',
  L: 'M23 0V377H150',
};

/**
 * Letters are 150 wide, which leaves 40 between boxes. The ninth starts at 45 + 8 * 190 = 1565 and
 * ends at 1715, so the margin is 45 on both sides of the 1760 wide picture.
 */
const step = 190;
const word = ['S', 'H', 'A', 'R', 'D', 'F', 'A', 'L', 'L'];

function drawWord(): string {
  const drawn = word.map((letter, index) => {
    const x = 45 + index * step;
    const stroke = `<path d="${letters[letter]!}" fill="none" stroke="#FFFFFF" stroke-width="46" stroke-miterlimit="8"/>`;
    if (letter !== 'D') return `<g transform="translate(${x} 150)">${stroke}</g>`;
    return drawSplit(x, stroke);
  });
  return drawn.join('');
}

/** The letter in the middle is torn apart, and a splinter of it falls. */
function drawSplit(x: number, stroke: string): string {
  // The clip sits on the inner group, so it moves along with its half. Its id must be unique in
  // the drawing, which holds while the word has a single D.
  const half = (name: string, area: string, dx: number, dy: number): string =>
    `<clipPath id="${name}"><path d="${area}"/></clipPath><g transform="translate(${x + dx} ${150 + dy})"><g clip-path="url(#${name})">${stroke}</g></g>`;
  // The two areas leave a slanted strip 16 high between them, and the shifts of -16 and 12 widen
  // the gap to 44.
  return [
    half('upper', 'M-20 -20H200V134L-20 238Z', 5, -16),
    half('lower', 'M200 150V420H-20V254Z', -3, 12),
    polygon(shift(xy('74 588, 88 636, 62 694, 52 624'), x), '#FFFFFF'),
    polygon(shift(xy('104 580, 112 604, 100 628, 96 600'), x), '#FFFFFF'),
  ].join('');
}

const shift = (outline: readonly [number, number][], by: number) =>
  outline.map(([x, y]) => [x + by, y] as const);

export const wordmarkPictures: readonly Picture[] = [
  { path: 'public/assets/logo/Shardfall_White_Logo.png', width: 1760, height: 700, draw: drawWord },
];
