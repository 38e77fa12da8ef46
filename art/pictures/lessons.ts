/*
 * Draws two sets of covers. Guides take a row of `lessons` each and set a posed hero beside the
 * sign of the subject. Streams imitate a match being watched: everything in them, from heroes and
 * mood to weapon and bars, is worked out from the index alone, so the same index gives the same
 * choices again.
 */
import { factionColors, lime, mix, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { polygon, rect } from '../drawing/svg.ts';
import { moods } from '../parts/backdrop.ts';
import { heroList } from '../parts/heroes.ts';
import type { poses } from '../parts/poses.ts';
import { weapons } from '../parts/weapons.ts';
import { drawSolid } from '../solid/draw.ts';
import { turn } from '../solid/place.ts';
import { type Mood, heroOf, scene, put, thing, stripe, sign, times, covers } from './scenes.ts';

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
  ['nudo', 'kneel', 'magenta', 14, 26],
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
  const isLow = pose === 'kneel';
  const isHigh = pose === 'triumph' || pose === 'leap';
  const color = factionColors[heroOf(slug).faction];
  // The blackened copy of the sign must come before the coloured one, or the shadow would cover
  // it.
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

/** What viewers see: the streamer's weapon, rivals in the street, bars without numbers, a face in the corner. */
function drawStream(index: number): string {
  // The modulo keeps each pick inside heroList, and the different factors and offsets spread the
  // roles: index 0 takes entry 2 as the streamer, 7 as the rival and 4 as the other.
  const self = heroList[(index * 5 + 2) % heroList.length]!;
  const [rival, other] = [
    heroList[(index * 5 + 7) % heroList.length]!,
    heroList[(index * 7 + 4) % heroList.length]!,
  ];
  // Six moods, so index must stay within 0 to 5; a seventh stream needs another mood here.
  const mood = (['teal', 'magenta', 'amber', 'blue', 'green', 'red'] as const)[index]!;
  const poseNames = ['aim', 'sprint', 'leap'] as const;
  // A dark track 13 high with the fill inset by 2 on each side. For a length of 220 and a share of
  // 0.72 the fill is 216 * 0.72, about 155.5 wide.
  const bar = (x: number, y: number, long: number, share: number, color: string): string =>
    rect(x, y, long, 13, '#0A0F1C', 'opacity="0.7"') +
    rect(x + 2, y + 2, (long - 4) * share, 9, color);
  // Odd streams show the face at the left, even ones at the right, where 760 + 180 leaves the same
  // margin of 20 in a width of 960.
  const corner = index % 2 ? 20 : 760;
  const { outfit } = heroList[(index * 3 + 1) % heroList.length]!;
  // Painted from far to near: street, the smaller hero, the larger rival, the weapon, then the
  // crosshair around 480, 270 and the bars. The two poses are one step apart in a list of three,
  // so they differ. The nested svg gives the face its own coordinates and clips it to 180 by 112;
  // its border comes last to stay visible.
  return [
    scene(mood, index + 60, { soft: 1, sun: [300 + index * 80, 150], shard: index % 3 ? 0 : 1.6 }),
    polygon(
      xy('0 540, 0 452, 330 400, 640 400, 960 452, 960 540'),
      mix(moods[mood].near, '#FFFFFF', 0.07),
    ),
    put(other.slug, poseNames[(index + 1) % 3]!, {
      x: 330 + index * 24,
      y: 420,
      size: 0.85,
      turned: 30,
    }),
    put(rival.slug, poseNames[index % 3]!, {
      x: 560 - index * 14,
      y: 462,
      size: 1.35,
      turned: -24,
    }),
    thing(
      turn((index % 2 ? weapons.rifle : weapons.scatter)(self.outfit), -78, 0),
      735,
      520,
      9.5,
      [-4, -22, 0],
    ),
    `<g stroke="#FFFFFF" stroke-width="3" opacity="0.9"><path d="M480 246V260M480 280V294M456 270H470M490 270H504"/></g>`,
    bar(24, 500, 220, 0.72 - index * 0.08, lime) +
      bar(24, 480, 150, 0.5, '#5B9BFF') +
      bar(400, 20, 76, 0.8, '#5B9BFF') +
      bar(484, 20, 76, 0.55, red),
    `<g transform="translate(${corner} 20)">${rect(0, 0, 180, 112, mix(outfit.main, '#101828', 0.5))}<svg width="180" height="112">${drawSolid(heroList[(index * 3 + 1) % heroList.length]!.helmet(outfit), { at: [90, 68], size: 36, turn: [4, index % 2 ? 20 : -20], distance: 12 })}</svg><rect width="180" height="112" fill="none" stroke="${lime}" stroke-width="4"/></g>`,
  ].join('');
}

export const guidePictures = covers('guides', times(lessons.length, drawGuide), [640, 360]);
/**
 * The count matches the six moods in drawStream; raise both together.
 */
export const streamPictures = covers('streams', times(6, drawStream), [640, 360]);
