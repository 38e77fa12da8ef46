import type { Picture } from '../drawing/browser.ts';
import { factionColors, gold, lime, mix, red } from '../drawing/color.ts';
import { createRandom } from '../drawing/random.ts';
import { light, polygon, rect, rimmed, veil } from '../drawing/svg.ts';
import { type Backdrop, drawBackdrop, moods } from '../parts/backdrop.ts';
import { drones } from '../parts/drones.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { type Hero, heroList } from '../parts/heroes.ts';
import { player, poses } from '../parts/poses.ts';
import { crate, crystal, gate } from '../parts/props.ts';
import { weapons } from '../parts/weapons.ts';
import { drawSolid, type Light } from '../solid/draw.ts';
import { grow, move, turn } from '../solid/place.ts';
import { box, loft, type Solid } from '../solid/solid.ts';
import { gear, spanner } from './balance.ts';
import { drawStencil, feasts, stencils } from './stencils.ts';

const [width, height] = [960, 540];
type Mood = keyof typeof moods;

const heroOf = (slug: string): Hero => heroList.find((hero) => hero.slug === slug)!;

const scene = (mood: Mood, seed: number, more: Partial<Backdrop> = {}): string =>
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
function put(
  slug: string,
  pose: keyof typeof poses,
  { x, y, size, turned = 0, nod = 0, rim = lime, light: lit }: Place,
): string {
  const solid = player(heroOf(slug), poses[pose]);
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

const thing = (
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

const floor = (color: string): string =>
  veil(
    [0, 430, width, 110],
    [
      [0, color, 0],
      [1, color, 0.9],
    ],
  );
const stripe = (color: string, x: number, wide: number, lean = 120): string =>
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
const sign = (index: number, x: number, y: number, size: number): string =>
  `<g transform="translate(${x} ${y}) scale(${size})">${drawStencil(stencils[index]!)}</g>`;

function snow(seed: number, color = '#FFFFFF'): string {
  const random = createRandom(seed);
  return Array.from(
    { length: 80 },
    () =>
      `<circle cx="${random.whole(0, width)}" cy="${random.whole(0, height)}" r="${random.between(1.2, 5).toFixed(1)}" fill="${color}" opacity="${random.between(0.3, 0.95).toFixed(2)}"/>`,
  ).join('');
}

const trophy: Solid = [
  ...loft(
    gold,
    [
      { y: 0, w: 26, d: 26 },
      { y: 10, w: 26, d: 26 },
      { y: 12, w: 12, d: 12 },
      { y: 36, w: 7, d: 7 },
      { y: 46, w: 12, d: 12 },
      { y: 58, w: 34, d: 34 },
      { y: 100, w: 42, d: 42 },
      { y: 106, w: 45, d: 45 },
    ],
    { sides: 12 },
  ),
  ...loft(
    { glow: '#FFF0B0' },
    [
      { y: 106, w: 38, d: 38 },
      { y: 106.6, w: 38, d: 38 },
    ],
    { sides: 12 },
  ),
  ...crystal({ glow: lime }, 34, 13, 134),
  ...[-1, 1].flatMap((side) => [
    ...move(box('#F0C460', 22, 7, 8, 2), side * 50, 92),
    ...move(box('#F0C460', 7, 34, 8, 2), side * 60, 76),
    ...move(turn(box('#F0C460', 30, 7, 8, 2), 0, 0, side * 32), side * 48, 58),
  ]),
];

const news: readonly (() => string)[] = [
  // A season begins: the squad under the shard.
  () =>
    scene('magenta', 21, { sun: [480, 150], shard: 2.1 }) +
    floor('#14122E') +
    put('ozona', 'ready', { x: 250, y: 500, size: 2, turned: 14 }) +
    put('tizon', 'ready', { x: 715, y: 500, size: 2, turned: -14 }) +
    put('yunque', 'triumph', { x: 480, y: 560, size: 2.25 }),
  // Balance: gear and spanner.
  () =>
    scene('blue', 22, { soft: 5 }) +
    light(480, 270, 380, 300, '#9BE0FF', 0.5) +
    thing(grow(gear('#93A7C8'), 1), 390, 290, 92, [8, -24]) +
    thing(grow(gear('#F5B740'), 0.62), 610, 170, 92, [8, -24]) +
    thing(turn(spanner, 0, 0, -38), 590, 330, 72, [4, -18]),
  // A new hero steps out of the smoke.
  () =>
    scene('teal', 23, { soft: 6 }) +
    stripe(factionColors.skytech, 560, 150) +
    stripe('#F4F5F7', 740, 26) +
    `<g transform="translate(230 250) scale(3.4)" opacity="0.28">${drawEmblem('skytech', '#FFFFFF')}</g>` +
    put('quilla', 'ready', { x: 580, y: 790, size: 3.9, turned: -18 }),
  // A new map.
  () =>
    scene('green', 24, { sun: [690, 170], shard: 2.6, soft: 0 }) +
    put('corvina', 'kneel', { x: 210, y: 520, size: 2.3, turned: 150 }) +
    floor('#0B1A20'),
  // The workshop is closed for an hour.
  () =>
    scene('amber', 25, { sunColor: gold, soft: 5 }) +
    thing(drones.hitch, 340, 290, 92, [6, 20]) +
    thing(grow(gear('#7C8AA6'), 1), 690, 250, 66, [8, -24]) +
    thing(turn(spanner, 0, 0, -38), 560, 360, 52, [4, -18]),
  // Drones for everyone.
  () =>
    scene('blue', 26, { soft: 5 }) +
    (['guard', 'medpro', 'zenith', 'agent', 'shadow'] as const)
      .map((name, index) =>
        thing(drones[name], 130 + index * 175, [310, 200, 300, 190, 310][index]!, 50, [
          6,
          24 - index * 12,
        ]),
      )
      .join(''),
  // The cup.
  () =>
    scene('amber', 27, { sun: [480, 200], sunColor: gold, soft: 4 }) +
    light(480, 250, 380, 300, gold, 0.6) +
    put('nudo', 'ready', { x: 190, y: 620, size: 2.7, turned: 24, rim: gold }) +
    put('farol', 'ready', { x: 780, y: 620, size: 2.7, turned: -24, rim: gold }) +
    thing(trophy, 480, 470, 2.35, [6, -16], { rimColor: '#FFF0B0' }),
  // A crate falls from the sky.
  () =>
    scene('red', 28, { sunColor: gold, soft: 5 }) +
    light(480, 230, 420, 330, gold, 0.6) +
    thing(crate('#3A4C68', '#7F93B2', '#141C2C', gold), 480, 345, 3.6, [16, -26], {
      rimColor: gold,
    }) +
    snow(3, '#FFE3A0'),
];

const feast = (index: number, x: number, y: number, size: number): string =>
  `<g transform="translate(${x} ${y}) scale(${size})">${drawStencil(feasts[index]!)}</g>`;

const events: readonly (() => string)[] = [
  () =>
    scene('blue', 31, { soft: 3 }) +
    feast(0, 740, 190, 1.25) +
    put('nimbra', 'sprint', { x: 360, y: 500, size: 2.35, turned: 52 }) +
    snow(8),
  () =>
    scene('magenta', 32, { sunColor: '#FF8A2E', soft: 3 }) +
    light(640, 230, 360, 300, '#FF8A2E', 0.6) +
    feast(4, 650, 250, 1.6) +
    put('farol', 'ready', { x: 270, y: 640, size: 2.9, turned: 22, rim: '#FFB060' }),
  () =>
    scene('green', 33, { soft: 3 }) +
    thing(gate('#2A3F52', '#4A6780', lime), 480, 250, 1.75, [4, 0]) +
    put('zurda', 'leap', { x: 330, y: 500, size: 2, turned: 28 }) +
    put('tambor', 'leap', { x: 650, y: 500, size: 2, turned: -28 }),
];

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
  const self = heroList[(index * 5 + 2) % heroList.length]!;
  const [rival, other] = [
    heroList[(index * 5 + 7) % heroList.length]!,
    heroList[(index * 7 + 4) % heroList.length]!,
  ];
  const mood = (['teal', 'magenta', 'amber', 'blue', 'green', 'red'] as const)[index]!;
  const poseNames = ['aim', 'sprint', 'leap'] as const;
  const bar = (x: number, y: number, long: number, share: number, color: string): string =>
    rect(x, y, long, 13, '#0A0F1C', 'opacity="0.7"') +
    rect(x + 2, y + 2, (long - 4) * share, 9, color);
  const corner = index % 2 ? 20 : 760;
  const { outfit } = heroList[(index * 3 + 1) % heroList.length]!;
  return [
    scene(mood, index + 60, { soft: 1, sun: [300 + index * 80, 150], shard: index % 3 ? 0 : 1.6 }),
    polygon(
      [
        [0, 540],
        [0, 452],
        [330, 400],
        [640, 400],
        [960, 452],
        [960, 540],
      ],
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

const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => () => draw(index));

const covers = (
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

export const coverPictures: readonly Picture[] = [
  ...covers('news', news, [1280, 720]),
  ...covers('events', events, [1280, 720]),
  ...covers('guides', times(lessons.length, drawGuide), [640, 360]),
  ...covers('streams', times(6, drawStream), [640, 360]),
];
