/*
 * Draws one cover per row of `lessons`: a hero posed on the left, the subject's sign on the right,
 * and between scene and hero a stripe tinted by the hero's faction. The row number also feeds the
 * scene, from 40 upwards.
 */
import { factionColors, mix } from '../drawing/color.ts';
import type { poses } from '../parts/poses.ts';
import { type Mood, heroOf, scene, put, stripe, sign, times, covers } from './scenes.ts';

/** Who explains what: a hero, a pose, the sign of the subject. */
const lessons: readonly (readonly [
  hero: string,
  pose: keyof typeof poses,
  mood: Mood,
  sign: number,
  turned: number,
])[] = [
  ['tambor', 'aim', 'blue', 1, 58],
  ['yunque', 'triumph', 'teal', 2, 18],
  ['nudo', 'kneel', 'magenta', 13, 26],
  ['tizon', 'ready', 'amber', 15, 22],
  ['ozona', 'ready', 'teal', 5, 24],
  ['quilla', 'sprint', 'green', 16, 44],
  ['zurda', 'leap', 'magenta', 12, 26],
  ['corvina', 'aim', 'blue', 11, 28],
  ['calima', 'triumph', 'red', 0, 18],
  ['nimbra', 'ready', 'green', 4, 24],
  ['trasto', 'ready', 'amber', 17, 20],
];

function drawGuide(index: number): string {
  const [slug, pose, mood, subject, turned] = lessons[index]!;
  // The pose picks the placing: kneel gets size 3.5 at y 560, triumph and leap 2.5 at 600, and the
  // others 3.4 at 730.
  const isLow = pose === 'kneel';
  const isHigh = pose === 'triumph' || pose === 'leap';
  const color = factionColors[heroOf(slug).faction];
  // Array order is paint order. The sign appears twice: first blackened, faint and shifted by 8
  // and 10 as a shadow, then in colour on top.
  return [
    scene(mood, index + 40, { soft: 6 }),
    stripe(mix(color, '#10162A', 0.25), 640, 420),
    stripe('#F4F5F7', 618, 14),
    put(
      slug,
      pose,
      isLow
        ? { x: 300, y: 560, size: 3.5, turned }
        : isHigh
          ? { x: 300, y: 600, size: 2.5, turned }
          : { x: 300, y: 730, size: 3.4, turned },
    ),
    `<g transform="translate(8 10)" opacity="0.35" style="filter:brightness(0)">${sign(subject, 735, 270, 1.45)}</g>`,
    sign(subject, 735, 270, 1.45),
  ].join('');
}

export const guidePictures = covers('guides', times(lessons.length, drawGuide), [640, 360]);
