/*
 * Builds a skyline as one SVG string, back to front, because later markup paints over earlier. A
 * `Mood` supplies the colours and a `Backdrop` the measures; `drawBackdrop` derives one scale from
 * them, has `drawTowers` make three rows in ever darker mixes, and sets glows between them. The
 * beam and its crystal come last from `drawBeam`, so they lie over the towers.
 */
import { lime, mix } from '../drawing/color.ts';
import { blur, light, polygon, veil } from '../drawing/svg.ts';
import { drawShard, drawTowers } from './city.ts';

export interface Mood {
  /** Sky above, sky at the horizon, and the nearest towers. */
  readonly sky: string;
  readonly horizon: string;
  readonly near: string;
  readonly signs: readonly string[];
}

/**
 * `satisfies` checks each entry against `Mood` yet keeps the exact keys, so a misspelt mood name
 * fails to compile.
 */
export const moods = {
  green: { sky: '#08131A', horizon: '#2F6A5E', near: '#0B1A20', signs: ['#B6E65B', '#6FE0C8'] },
  blue: { sky: '#081022', horizon: '#3A62A8', near: '#0A1428', signs: ['#5B9BFF', '#9BE0FF'] },
  magenta: { sky: '#0C1026', horizon: '#A2429A', near: '#14122E', signs: ['#FF7BC8', '#19D3F0'] },
  amber: { sky: '#140F1C', horizon: '#B4653A', near: '#1C1220', signs: ['#F5B740', '#FF6A2B'] },
  teal: { sky: '#07141E', horizon: '#1F8298', near: '#081822', signs: ['#19D3F0', '#B6E65B'] },
  red: { sky: '#10080F', horizon: '#7A2238', near: '#170A14', signs: ['#FF4D6D', '#FF8A5B'] },
} satisfies Record<string, Mood>;

export interface Backdrop {
  readonly width: number;
  readonly height: number;
  readonly mood: Mood;
  readonly seed: number;
  /** The light's place; `shard` is the size of the crystal there, 0 leaves only its light. */
  readonly sun: readonly [number, number];
  readonly sunColor?: string;
  readonly shard?: number;
  /** Where the streets lie, as a share of the height. */
  readonly ground?: number;
  readonly soft?: number;
}

/** The night city: three rows of towers drowning in haze, and the light over them. */
export function drawBackdrop(scene: Backdrop): string {
  const {
    width,
    height,
    mood,
    seed,
    sun,
    sunColor = lime,
    shard = 0,
    ground = 1,
    soft = 0,
  } = scene;
  const base = height * ground;
  // Towers scale with this and not with `height` alone, so a wide picture still gets big ones:
  // 1600 by 900 gives 960, 600 by 900 gives 900.
  const size = Math.max(width * 0.6, height);
  // `index` counts from the back. A higher one lowers the feet and widens the valley, and it is
  // added to `seed * 7` so that rows differ: seed 3 gives 21, 22 and 23, clear of seed 4 with 28.
  // Row 0 gets no windows or signs.
  const row = (index: number, tall: number, tower: number, color: string, haze: string) =>
    drawTowers({
      base: base + index * size * 0.02,
      height: size * tall,
      width,
      tower: [size * tower * 0.55, size * tower],
      color,
      haze,
      seed: seed * 7 + index,
      sun: sun[0],
      lit: sunColor === lime ? 0.22 + index * 0.16 : 0.08,
      valley: { at: sun[0], width: width * (0.34 + index * 0.08) },
      ...(index > 0 && { windows: [...mood.signs, '#FFE3B0'], signs: mood.signs }),
    });
  const picture = [
    veil(
      [0, 0, width, height],
      [
        [0, mood.sky],
        [ground * 0.45, mix(mood.sky, mood.horizon, 0.35)],
        [ground * 0.9, mood.horizon],
        [1, mood.near],
      ],
    ),
    light(sun[0], sun[1], size * 0.75, size * 0.62, sunColor, 0.5),
    row(0, 0.5, 0.085, mix(mood.horizon, mood.near, 0.35), mix(mood.horizon, '#FFFFFF', 0.12)),
    light(sun[0], base, size * 0.9, size * 0.22, mix(mood.horizon, sunColor, 0.3), 0.5),
    row(1, 0.62, 0.13, mix(mood.horizon, mood.near, 0.68), mix(mood.horizon, mood.near, 0.3)),
    row(2, 0.8, 0.19, mix(mood.horizon, mood.near, 0.9), mix(mood.horizon, mood.near, 0.72)),
    shard ? drawBeam(sun, base, shard, sunColor) : '',
  ].join('');
  return soft ? blur(picture, soft) : picture;
}

function drawBeam(
  [x, y]: readonly [number, number],
  base: number,
  size: number,
  color: string,
): string {
  // The cone widens from 5 to 60 sizes on each side, so a crystal of size 2 throws light 20 wide
  // at the top and 240 wide at `base`. The crystal is added outside the blur and stays sharp.
  return [
    blur(
      polygon(
        [
          [x - size * 5, y],
          [x + size * 5, y],
          [x + size * 60, base],
          [x - size * 60, base],
        ],
        color,
        'opacity="0.16"',
      ),
      size * 6,
    ),
    light(x, y, size * 75, size * 105, '#D9FF8E', 0.6),
    drawShard(x, y, size),
  ].join('');
}
