/*
 * Lists the pictures for signing in and for the settings, with the functions that draw them. The
 * drawing functions return SVG text and run when an entry's `draw` is called, not when the list is
 * made. Their coordinates are fixed numbers, so a new width or height in the list needs matching
 * changes in the function. The cover and the quiet background share the city from the cover's
 * module.
 */
import type { Picture } from '../drawing/browser.ts';
import { lime, mix } from '../drawing/color.ts';
import { blur, light, rect, rimmed, veil } from '../drawing/svg.ts';
import { bust } from '../parts/figure.ts';
import { helmets } from '../parts/helmets.ts';
import { drawQ } from '../parts/logo.ts';
import { outfits } from '../parts/outfit.ts';
import { drawSolid } from '../solid/draw.ts';
import { page, drawCity, drawCover } from './auth-cover.ts';

/** The same city without people, far out of focus: forms stand on it. */
const drawQuietCity = (): string =>
  [
    blur(drawCity(560), 16),
    rect(0, 0, 1080, 2400, page, 'opacity="0.12"'),
    veil(
      [0, 900, 1080, 1500],
      [
        [0, '#1D1436', 0],
        [0.45, '#1C1338', 0.85],
        [1, page],
      ],
    ),
  ].join('');

function drawWaves(): string {
  const colors = ['#5865F2', '#6B4FD8', '#8A3CB6', '#9E2789', '#6A2A9C', '#3C46B8', '#242C78'];
  const waves = colors.map((color, index) => {
    // 55 points at steps of 20 run from 0 to exactly 1080, the full width. With fewer points the
    // waves would stop before the right side.
    const points = Array.from({ length: 55 }, (_, step) => {
      const swell = Math.sin(step / 13 + index * 1.7) * 120 + Math.sin(step / 7 - index) * 34;
      // Waves start 290 apart, and the last term tilts them from 243 lower on the left to 243
      // higher on the right. The first point of the first wave has no swell, so it is 230 + 243 =
      // 473.
      return `${step * 20} ${(230 + index * 290 + swell + (27 - step) * 9).toFixed(1)}`;
    });
    const line = `M${points.join('L')}`;
    // The fill closes the line down to the bottom of the picture, so each wave covers the lower
    // part of the one before it. The stroke uses the open line, which keeps the sides and the
    // bottom free of a border.
    return `<path d="${line}V2400H0Z" fill="${mix(color, page, 0.2 + index * 0.07)}"/><path d="${line}" fill="none" stroke="${mix(color, '#FFFFFF', 0.35)}" stroke-width="3" opacity="0.5"/>`;
  });
  return [
    veil(
      [0, 0, 1080, 2400],
      [
        [0, '#1A1F5C'],
        [1, page],
      ],
    ),
    light(820, 240, 620, 520, '#7C87FF', 0.6),
    ...waves,
    light(200, 1250, 700, 600, '#F44FD1', 0.22),
    veil(
      [0, 1300, 1080, 1100],
      [
        [0, page, 0],
        [1, page, 0.85],
      ],
    ),
  ].join('');
}

const drawLogo = (): string =>
  [
    rect(0, 0, 288, 288, '#101318'),
    light(144, 140, 190, 190, lime, 0.22),
    `<g transform="translate(142 139) scale(1.22)">${drawQ()}</g>`,
  ].join('');

function drawSettings(): string {
  // A copy with two colours replaced; the shared city outfit stays as it is for other pictures.
  const outfit = { ...outfits.city, main: '#7C93BC', second: '#C4D2E8' };
  // The origin of the figure is at y 2600, far below the picture's 1200, so just the upper part of
  // this large bust comes into view.
  const player = drawSolid(bust(outfit, helmets.crescent, [0, -8, 0]), {
    at: [520, 2600],
    size: 12.4,
    turn: [0, -38],
    distance: 700,
    bloom: 18,
    light: { dark: 0.4 },
  });
  return [
    rect(0, 0, 960, 1200, '#101318'),
    light(660, 400, 560, 620, '#3E7F78', 0.65),
    light(760, 300, 300, 420, lime, 0.35),
    rimmed(player, 6, -5, lime),
  ].join('');
}

/**
 * Adds the common folder, so names in the list start below `images`.
 */
const picture = (name: string, width: number, height: number, draw: () => string): Picture => ({
  path: `public/assets/images/${name}`,
  width,
  height,
  draw,
});

export const authPictures: readonly Picture[] = [
  picture('auth/auth_cover_hero.webp', 1080, 2400, drawCover),
  picture('auth/auth_bg_secondary.webp', 1080, 2400, drawQuietCity),
  picture('auth/auth_bg_discord.webp', 1080, 2400, drawWaves),
  picture('auth/quorvel_logo.webp', 288, 288, drawLogo),
  picture('settings/settings_hero.webp', 960, 1200, drawSettings),
];
