/*
 * Makes two pictures of each frame, a 256 pixel one and a 96 pixel preset, from the same drawing;
 * the preset states a 256 box to match the coordinates used in `draw`.
 */
import type { Picture } from '../drawing/browser.ts';
import { frames } from '../parts/frames.ts';
import { drawSolid } from '../solid/draw.ts';
import type { Solid } from '../solid/solid.ts';

const draw = (solid: Solid): string =>
  drawSolid(solid, {
    at: [128, 128],
    size: 1,
    bloom: 3,
    light: { dark: 0.5, shade: '#1C2340', rimPower: 0.45 },
  });

export const decorationPictures: readonly Picture[] = frames.flatMap(({ id, solid }): Picture[] => [
  {
    path: `dev/data/pictures/decorations/${id}.webp`,
    width: 256,
    height: 256,
    // The solid is built here, when drawing, not at load.
    draw: () => draw(solid()),
  },
  {
    path: `dev/data/pictures/decoration-presets/${id}.webp`,
    width: 96,
    height: 96,
    box: [256, 256],
    draw: () => draw(solid()),
  },
]);
