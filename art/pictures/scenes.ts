/*
 * Shared toolkit for pictures drawn on a canvas of 960 by 540: backdrops, posed heroes, objects,
 * stripes, stencil signs and snow. The helpers return SVG strings that a caller joins from back to
 * front. times and covers then turn a drawing function into a numbered list of Picture entries,
 * and nothing is drawn until their draw is called.
 */
import type { Picture } from '../drawing/browser.ts';
import { lime } from '../drawing/color.ts';
import { createRandom } from '../drawing/random.ts';
import { polygon, rimmed, veil } from '../drawing/svg.ts';
import { type Backdrop, drawBackdrop, moods } from '../parts/backdrop.ts';
import { type Hero, heroList } from '../parts/heroes.ts';
import { player, poses } from '../parts/poses.ts';
import { drawSolid, type Light } from '../solid/draw.ts';
import type { Solid } from '../solid/solid.ts';
import { drawStencil, stencils } from './stencils.ts';

export const [width, height] = [960, 540];
export type Mood = keyof typeof moods;

/**
 * The slug has to exist in heroList: find gives undefined otherwise, and the exclamation mark only
 * silences the type check.
 */
export const heroOf = (slug: string): Hero => heroList.find((hero) => hero.slug === slug)!;

/**
 * The extra settings are spread last, so a caller can replace any default, such as the position of
 * the sun.
 */
export const scene = (mood: Mood, seed: number, more: Partial<Backdrop> = {}): string =>
  drawBackdrop({
    width,
    height,
    mood: moods[mood],
    seed,
    sun: [620, 150],
    ground: 0.92,
    soft: 1.4,
    ...more,
  });

interface Place {
  readonly x: number;
  readonly y: number;
  readonly size: number;
  readonly turned?: number;
  readonly nod?: number;
  readonly rim?: string;
  readonly light?: Partial<Light>;
}

/** A hero in a scene, with the light of the scene on the edge. */
export function put(
  slug: string,
  pose: keyof typeof poses,
  { x, y, size, turned = 0, nod = 0, rim = lime, light: lit }: Place,
): string {
  const solid = player(heroOf(slug), poses[pose]);
  // The rim is shifted by -2.4 for a positive turn and by 2.4 for zero or a negative one, so the
  // bright edge changes sides with the hero. Values in light override the defaults inside
  // drawSolid, while rimmed still uses rim.
  return rimmed(
    drawSolid(solid, {
      at: [x, y],
      size,
      turn: [nod, turned],
      distance: 700,
      bloom: 7,
      light: { dark: 0.28, rimColor: rim, ...lit },
    }),
    turned > 0 ? -2.4 : 2.4,
    -2.2,
    rim,
  );
}

/**
 * The camera distance shrinks as size grows, because large sizes go with small models: size 1.5
 * gives 340, size 9.5 about 104.
 */
export const thing = (
  solid: Solid,
  x: number,
  y: number,
  size: number,
  turned: readonly [number, number, number?],
  lit: Partial<Light> = {},
): string =>
  drawSolid(solid, {
    at: [x, y],
    size,
    turn: turned,
    distance: 420 / size + 60,
    bloom: 8,
    light: { dark: 0.36, ...lit },
  });

export const floor = (color: string): string =>
  veil(
    [0, 430, width, 110],
    [
      [0, color, 0],
      [1, color, 0.9],
    ],
  );
/**
 * x is the left edge at half height. With x 400, wide 50 and the default lean, the stripe spans
 * 520 to 570 at the top and 280 to 330 at the bottom.
 */
export const stripe = (color: string, x: number, wide: number, lean = 120): string =>
  polygon(
    [
      [x + lean, 0],
      [x + wide + lean, 0],
      [x + wide - lean, height],
      [x - lean, height],
    ],
    color,
    'opacity="0.85"',
  );
export const sign = (index: number, x: number, y: number, size: number): string =>
  `<g transform="translate(${x} ${y}) scale(${size})">${drawStencil(stencils[index]!)}</g>`;

export function snow(seed: number, color = '#FFFFFF'): string {
  const random = createRandom(seed);
  return Array.from(
    { length: 80 },
    () =>
      `<circle cx="${random.whole(0, width)}" cy="${random.whole(0, height)}" r="${random.between(1.2, 5).toFixed(1)}" fill="${color}" opacity="${random.between(0.3, 0.95).toFixed(2)}"/>`,
  ).join('');
}

/**
 * Returns functions, not strings, each remembering its index, so the work waits until a picture is
 * wanted.
 */
export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => () => draw(index));

/**
 * The place in the list becomes the file name, 01 for the first, so inserting a drawing renames
 * all those after it. box keeps the drawing coordinates at 960 by 540 whatever the output size.
 */
export const covers = (
  folder: string,
  drawings: readonly (() => string)[],
  size: readonly [number, number],
): Picture[] =>
  drawings.map((draw, index) => ({
    path: `dev/data/pictures/${folder}/${String(index + 1).padStart(2, '0')}.webp`,
    width: size[0],
    height: size[1],
    box: [width, height],
    quality: 0.84,
    draw,
  }));
