/*
 * Paints a night skyline in layers whose order matters: a radial glow and a faint grid lie at the
 * back, then come the buildings with their windows, two slanting streaks and a fade at the foot.
 * Positions of the large shapes are shares of the box, while windows keep a fixed pixel size, so a
 * larger picture shows more of them.
 */
import { themeColors } from '../theme/theme-colors';
import { addStops, withOpacity } from './colors';
import { strokeGrid, strokeLine } from './decorations';
import type { Painter } from './painter';

/** Left edge, width and height of each building, as shares of the picture. */
const BUILDINGS = [
  [0, 0.1, 0.26],
  [0.1, 0.07, 0.4],
  [0.17, 0.09, 0.32],
  [0.26, 0.06, 0.5],
  [0.32, 0.1, 0.36],
  [0.42, 0.08, 0.56],
  [0.5, 0.09, 0.3],
  [0.59, 0.07, 0.46],
  [0.66, 0.1, 0.38],
  [0.76, 0.08, 0.52],
  [0.84, 0.07, 0.34],
  [0.91, 0.09, 0.44],
] as const;

/** A city at night in the app's lime, for where a picture is missing. */
export const paintSkyline: Painter<object> =
  ({ width, height }) =>
  (context) => {
    const lime = (opacity: number) => withOpacity(themeColors.accent, opacity);
    const glowX = 0.82 * width;
    const glowY = 0.3 * height;
    context.fillStyle = addStops(
      context.createRadialGradient(glowX, glowY, 0, glowX, glowY, 0.7 * width),
      [
        [0, lime(0.2)],
        [1, lime(0)],
      ],
    );
    context.fillRect(0, 0, width, height);

    context.strokeStyle = withOpacity(themeColors.textPrimary, 0.03);
    context.lineWidth = 0.6;
    strokeGrid(context, width, height);

    BUILDINGS.forEach(([left, share, rise], index) => {
      const x = width * left;
      const right = x + width * share;
      // Heights count from a line at 0.8 of the picture: a rise of 0.56 puts the roof at 0.24.
      const top = (0.8 - rise) * height;
      context.fillStyle = withOpacity(themeColors.pageBackground, 0.65);
      context.fillRect(x, top, right - x, height - top);

      context.fillStyle = lime(0.22);
      for (let row = 0; top + 8 + 12 * row < 0.8 * height - 6; row += 1) {
        for (let column = 0; x + 5 + 9 * column < right - 5; column += 1) {
          // A fixed pattern instead of chance, so every repaint lights the same windows. In
          // building 0, row 1, column 3 is lit, as 3 + 15 = 18.
          const isLit = (7 * index + 3 * row + 5 * column) % 6 === 0;
          if (isLit) context.fillRect(x + 5 + 9 * column, top + 8 + 12 * row, 3, 4);
        }
      }
    });

    context.strokeStyle = lime(0.06);
    context.lineWidth = 1;
    strokeLine(context, 0.05 * width, height, 0.55 * width, 0);
    strokeLine(context, 0.35 * width, height, 0.85 * width, 0);

    // Drawn last, so that buildings and streaks alike fade into the page.
    context.fillStyle = addStops(context.createLinearGradient(0, 0.62 * height, 0, height), [
      [0, withOpacity(themeColors.pageBackground, 0)],
      [1, themeColors.pageBackground],
    ]);
    context.fillRect(0, 0.62 * height, width, 0.38 * height);
  };
