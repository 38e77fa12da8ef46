/*
 * Composes wide nameplate pictures and lists the files to render from them. A table groups plates
 * into collections, each with a ground colour and a function that draws its motif; a helper gives
 * every plate its folder path and a short key hashed from that path. Drawing a plate layers a
 * sideways gradient, faint random shards and then the motif. Each plate finally yields three
 * pictures of different sizes that share one drawing function. All randomness comes from fixed
 * seeds, so the sizes agree with one another.
 */
import { createHash } from 'node:crypto';
import type { Picture } from '../drawing/browser.ts';
import { factionColors, lime, mix } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { createRandom } from '../drawing/random.ts';
import { light, polygon, rect, veil } from '../drawing/svg.ts';
import { animals, drawAnimal } from '../parts/animals.ts';
import { drawShard, drawTowers } from '../parts/city.ts';
import { drones } from '../parts/drones.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { heroList } from '../parts/heroes.ts';
import { drawSolid } from '../solid/draw.ts';
import { drawStencil, feasts } from './stencils.ts';

/** The grounds that the app puts behind a nameplate. */
const grounds = {
  berry: '#893A99',
  bubble_gum: '#DC3E97',
  clover: '#63CD5A',
  cobalt: '#4278FF',
  crimson: '#E7040F',
  forest: '#2D8346',
  lemon: '#F6CD12',
  sky: '#56CCFF',
  teal: '#47B0BD',
  violet: '#A259FF',
  white: '#CED3DE',
};

interface Nameplate {
  readonly a: string;
  readonly k: string;
  /**
   * Carried along with the plate; the drawing code here does not read it.
   */
  readonly n: string;
  readonly c: string;
  /**
   * A key of the grounds table, so a misspelt colour fails at type checking.
   */
  readonly p: keyof typeof grounds;
  /**
   * A function, so the table can be loaded without drawing a single motif.
   */
  readonly motif: () => string;
}

/** Everything that matters lies on the right, and far enough from the upper and lower edge. */
const middle = [930, 200] as const;
/**
 * Expects content drawn around its own origin. The scale applies before the shift, so the given
 * point is where that origin lands, whatever the size.
 */
const at = (content: string, size: number, [x, y]: readonly [number, number] = middle): string =>
  `<g transform="translate(${x} ${y}) scale(${size})">${content}</g>`;

/**
 * The base at 410 lies below the 400 high picture, which hides the feet of the towers. The sun
 * stands at 930, the same x as the motif's centre.
 */
const row = (
  seed: number,
  color: string,
  haze: string,
  height: number,
  tower: readonly [number, number],
): string =>
  drawTowers({
    base: 410,
    height,
    width: 1200,
    tower,
    color,
    haze,
    seed,
    sun: 930,
    lit: 0.5,
    windows: ['#FFE3B0', '#9BE0FF', '#FFB0E0'],
    signs: ['#FF7BC8', '#19D3F0'],
  });
/**
 * The far row is painted first: paler, taller and with narrower towers. The darker near row then
 * covers its lower part. The second row uses seed + 1, so that the two do not repeat each other.
 */
const skyline = (color: string, seed: number): string =>
  row(seed, mix(color, '#101A38', 0.55), mix(color, '#FFFFFF', 0.1), 300, [50, 90]) +
  row(seed + 1, mix(color, '#0A1022', 0.82), mix(color, '#0A1022', 0.6), 260, [80, 140]);

/**
 * Streaks are thin triangles that slant to the left: one of length 50 ends 12 to the left and 50
 * below its start. Numbers are drawn in a fixed order, so an extra draw would change all the
 * streaks after it.
 */
function rain(): string {
  const random = createRandom(9);
  return Array.from({ length: 90 }, () => {
    const [x, y, length] = [
      random.between(300, 1220),
      random.between(-40, 400),
      random.between(30, 90),
    ];
    return polygon(
      [
        [x, y],
        [x + 2.4, y],
        [x - length * 0.24, y + length],
      ],
      '#BFE6FF',
      `opacity="${random.between(0.25, 0.8).toFixed(2)}"`,
    );
  }).join('');
}

function train(): string {
  // Cars are 222 wide and start every 230, which leaves gaps of 8. The third runs from 1020 to
  // 1242, past the right edge at 1200, so the train seems to go on.
  const cars = [0, 1, 2].map((index) => {
    const x = 560 + index * 230;
    // Five windows of 28 every 40, so the last ends at x + 204, inside the car.
    const windows = [0, 1, 2, 3, 4]
      .map((place) => rect(x + 16 + place * 40, 178, 28, 26, '#FFE9B0'))
      .join('');
    return rect(x, 156, 222, 84, '#DCE8F4') + rect(x, 214, 222, 10, lime) + windows;
  });
  // Painted from back to front: beam, pillars, cars, then the nose, which joins the first car at x
  // 560. Pillars reach down to 418, beyond the lower edge.
  return `${rect(300, 244, 900, 14, '#1A2A3C')}${[420, 700, 980].map((x) => rect(x, 258, 26, 160, '#142232')).join('')}${cars.join('')}${polygon(
    xy('560 156, 560 240, 470 240, 500 178'),
    '#DCE8F4',
  )}${polygon(xy('548 172, 548 204, 502 204, 516 178'), '#FFE9B0')}`;
}

const drone = (name: keyof typeof drones): string =>
  light(930, 200, 260, 220, '#FFFFFF', 0.4) +
  drawSolid(drones[name], { at: [930, 205], size: 72, turn: [6, -20], bloom: 8 }) +
  drawSolid(drones[name], { at: [1120, 110], size: 26, turn: [6, -30] }) +
  drawSolid(drones[name], { at: [730, 270], size: 20, turn: [6, 10] });

/**
 * A slightly larger dark copy, shifted by 10 and 9, lies under the coloured emblem and sets it off
 * from the ground. Three pale copies fill the space around it.
 */
const emblem = (faction: keyof typeof factionColors): string =>
  at(drawEmblem(faction, '#0F1322'), 3.15, [940, 209]) +
  at(drawEmblem(faction, mix(factionColors[faction], '#FFFFFF', 0.15), true), 3) +
  `<g opacity="0.25">${at(drawEmblem(faction, '#FFFFFF'), 1.4, [660, 110])}${at(drawEmblem(faction, '#FFFFFF'), 1, [1140, 320])}${at(drawEmblem(faction, '#FFFFFF'), 0.8, [560, 290])}</g>`;

/**
 * The slug must exist in the hero list. Otherwise find gives undefined and the destructuring
 * throws once the motif is drawn, not when the table loads.
 */
function champion(slug: string): string {
  const { helmet, outfit } = heroList.find((hero) => hero.slug === slug)!;
  return (
    light(930, 190, 330, 260, outfit.glow, 0.5) +
    drawSolid(helmet(outfit), { at: [930, 216], size: 94, turn: [4, -28], distance: 12, bloom: 10 })
  );
}

const tag = (name: string): string => at(drawAnimal(animals[name]!), 1.55, [930, 205]);

/**
 * Picks by position, so reordering the list of feasts changes which motif a plate shows.
 */
const feast = (index: number): string =>
  at(drawStencil(feasts[index]!), 1.3) +
  `<g opacity="0.5">${at(drawStencil(feasts[index]!), 0.42, [690, 110])}${at(drawStencil(feasts[index]!), 0.34, [1130, 310])}${at(drawStencil(feasts[index]!), 0.26, [600, 290])}</g>`;

function create(
  folder: string,
  c: string,
  plates: readonly (readonly [string, string, Nameplate['p'], () => string])[],
): Nameplate[] {
  return plates.map(([id, n, p, motif]) => {
    // The path ends in a slash because the static picture's name is appended to it directly.
    const a = `nameplates/${folder}/${id}/`;
    // The key is the first 12 hex digits of the path's hash and names two of the three files.
    // Renaming a folder or an id therefore changes those file names, while changing the title does
    // not.
    return { a, k: createHash('sha256').update(a).digest('hex').slice(0, 12), n, c, p, motif };
  });
}

/**
 * A plate's position also seeds its background shards, so an entry added in the middle changes the
 * shards of all later plates.
 */
export const nameplates: readonly Nameplate[] = [
  ...create('city', 'City lights', [
    ['neon_rain', 'Neon rain', 'cobalt', () => skyline('#4278FF', 31) + rain()],
    [
      'rooftops',
      'Over the rooftops',
      'violet',
      () =>
        light(960, 150, 190, 190, '#FFD6F4', 0.9) +
        at(
          '<circle r="70" fill="#FFE6F6"/><circle r="12" cx="-22" cy="-14" fill="#E8B8DC"/><circle r="18" cx="20" cy="22" fill="#E8B8DC"/>',
          1,
          [960, 140],
        ) +
        skyline('#A259FF', 44),
    ],
    [
      'night_train',
      'Night train',
      'teal',
      () => row(57, '#1F5C68', '#3A98A8', 320, [60, 110]) + train(),
    ],
    [
      'shard_light',
      'Light of the shard',
      'clover',
      () =>
        light(930, 190, 420, 300, lime, 0.8) +
        row(63, '#1E4A32', '#58A858', 280, [60, 110]) +
        drawShard(930, 190, 2.5),
    ],
  ]),
  ...create('drones', 'Drone hangar', [
    ['guard_patrol', 'Guard on patrol', 'sky', () => drone('guard')],
    ['first_aid', 'First aid', 'forest', () => drone('medpro')],
    ['high_orbit', 'High orbit', 'teal', () => drone('zenith')],
    ['night_hunter', 'Night hunter', 'crimson', () => drone('shadow')],
  ]),
  ...create('factions', 'Four factions', [
    ['renegade_storm', 'Renegade storm', 'berry', () => emblem('renegados')],
    ['iron_shield', 'Iron shield', 'cobalt', () => emblem('armas_y_fuerzas')],
    ['open_wings', 'Open wings', 'sky', () => emblem('skytech')],
    ['wild_blaze', 'Wild blaze', 'crimson', () => emblem('pyro')],
  ]),
  ...create('champions', 'Champions', [
    ['horned_anvil', 'Horned anvil', 'white', () => champion('yunque')],
    ['listening_ears', 'Listening ears', 'violet', () => champion('nimbra')],
    ['red_hood', 'Red hood', 'berry', () => champion('nudo')],
    ['walking_lantern', 'Walking lantern', 'lemon', () => champion('farol')],
  ]),
  ...create('tags', 'Street tags', [
    ['stray_cat', 'Stray cat', 'bubble_gum', () => tag('cat')],
    ['pond_king', 'King of the pond', 'clover', () => tag('frog')],
    ['paper_fox', 'Paper fox', 'lemon', () => tag('fox')],
    ['bamboo_club', 'Bamboo club', 'forest', () => tag('panda')],
  ]),
  ...create('feasts', 'Feasts and seasons', [
    ['pumpkin_night', 'Pumpkin night', 'violet', () => feast(4)],
    ['first_snow', 'First snow', 'white', () => feast(0)],
    ['sweet_arrow', 'Sweet arrow', 'bubble_gum', () => feast(1)],
    ['midnight_sparks', 'Midnight sparks', 'cobalt', () => feast(5)],
  ]),
];

function drawPlate({ p, motif }: Nameplate, index: number): string {
  // The two palest grounds take more of the dark tone, 0.5 instead of 0.38.
  const ground = mix(grounds[p], '#0A1022', p === 'white' || p === 'lemon' ? 0.5 : 0.38);
  const random = createRandom(index + 500);
  const shards = Array.from({ length: 14 }, () => {
    const [x, y, size] = [
      random.between(350, 1200),
      random.between(-20, 420),
      random.between(30, 130),
    ];
    return polygon(
      [
        [x, y - size],
        [x + size * 0.4, y + size * 0.2],
        [x - size * 0.2, y + size],
      ],
      random.pick(['#FFFFFF', '#0A1022']),
      'opacity="0.07"',
    );
  });
  // The gradient runs from dark on the left to light on the right, where the motif stands. Shards
  // come before the motif, so they never cover it.
  return [
    veil(
      [0, 0, 1200, 400],
      [
        [0, mix(ground, '#0A1022', 0.65)],
        [0.55, ground],
        [1, mix(ground, '#FFFFFF', 0.12)],
      ],
      [0, 0, 1, 0],
    ),
    ...shards,
    motif(),
  ].join('');
}

export const nameplatePictures: readonly Picture[] = nameplates.flatMap(
  (plate, index): Picture[] => {
    // One function serves all three sizes. Each call starts a new generator from the same seed, so
    // the shards come out the same.
    const draw = (): string => drawPlate(plate, index);
    // Motifs use 1200 by 400 coordinates; the smaller pictures need this box to fit them, and all
    // sizes keep the ratio of 3 to 1.
    const box = [1200, 400] as const;
    return [
      {
        path: `dev/data/pictures/nameplates-hd/${plate.k}.webp`,
        width: 1200,
        height: 400,
        quality: 0.85,
        draw,
      },
      {
        path: `dev/data/pictures/nameplates/${plate.k}.webp`,
        width: 300,
        height: 100,
        box,
        quality: 0.8,
        draw,
      },
      {
        path: `dev/data/pictures/collectibles/${plate.a}static.png`,
        width: 600,
        height: 200,
        box,
        isSmooth: true,
        draw,
      },
    ];
  },
);
