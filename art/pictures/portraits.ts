/*
 * Draws square portraits for heroes, players and channels, and lists them as picture files. Each
 * one is a coloured ground with random shards, over which comes a bust, robot, animal, drone,
 * emblem or sign. Everything is laid out in one fixed square of coordinates, and the file helper
 * merely sets the output size. Players and channels are tables of a colour and a drawing function,
 * whose position gives both the file number and the seed of the ground.
 */
import type { Picture } from '../drawing/browser.ts';
import { factionColors, gold, lime, mix } from '../drawing/color.ts';
import { createRandom } from '../drawing/random.ts';
import { light, polygon, rimmed, veil } from '../drawing/svg.ts';
import { animals, drawAnimal } from '../parts/animals.ts';
import { drawShard } from '../parts/city.ts';
import { drones } from '../parts/drones.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { bust } from '../parts/figure.ts';
import { type Helmet, helmets } from '../parts/helmets.ts';
import { heroList } from '../parts/heroes.ts';
import { arc, flat, line } from '../parts/lines.ts';
import { type Outfit, outfits } from '../parts/outfit.ts';
import { robot, screenDepth } from '../parts/robot.ts';
import { disc } from '../parts/shell.ts';
import { drawSolid } from '../solid/draw.ts';
import { both, turn } from '../solid/place.ts';
import type { Solid } from '../solid/solid.ts';
import { drawStencil, stencils } from './stencils.ts';

const size = 256;
/**
 * The box stays at 256 whatever the output side, so drawings need not know it. Heroes ask for 384,
 * which enlarges the same drawing 1.5 times.
 */
const file = (name: string, draw: () => string, side = size): Picture => ({
  path: `dev/data/pictures/${name}.webp`,
  width: side,
  height: side,
  box: [size, size],
  quality: 0.88,
  draw,
});

/** A coloured ground cut by large shards, different for everyone. */
function ground(color: string, seed: number): string {
  // The same seed gives the same ground, which lets one picture be written under two names without
  // differing.
  const random = createRandom(seed);
  const shards = Array.from({ length: 6 }, () => {
    const [x, y, far] = [random.between(0, size), random.between(0, size), random.between(60, 190)];
    // In radians; 6.3 is just over a full circle, so a shard can point anywhere.
    const angle = random.between(0, 6.3);
    // Corners are placed by angle and distance from the shard's centre. With far at 100 they lie
    // 100, 50 and 80 away, which makes a lopsided splinter rather than a regular triangle.
    const corner = (turned: number, reach: number): [number, number] => [
      x + Math.cos(angle + turned) * reach,
      y + Math.sin(angle + turned) * reach,
    ];
    return polygon(
      [corner(0, far), corner(2.2, far * 0.5), corner(3.5, far * 0.8)],
      random.pick(['#FFFFFF', '#0A1022']),
      'opacity="0.12"',
    );
  });
  // The pale light comes last, above the shards, and brightens the area behind the head.
  return [
    veil(
      [0, 0, size, size],
      [
        [0, mix(color, '#FFFFFF', 0.1)],
        [1, mix(color, '#0A1022', 0.55)],
      ],
    ),
    ...shards,
    light(128, 110, 130, 130, '#FFFFFF', 0.3),
  ].join('');
}

/**
 * The bust's origin lies at 774, far below the 256 square, so just its upper part comes into view.
 * The tiny scale and large distance belong to its coordinates and do not compare with those of
 * robots or drones. A fifth of the turn goes to the bust as well: 24 gives 4.8.
 */
const drawBust = (helmet: Helmet, outfit: Outfit, turned: number): string =>
  rimmed(
    drawSolid(bust(outfit, helmet, [0, 0, turned / 5]), {
      at: [128, 774],
      size: 3.72,
      turn: [2, turned],
      distance: 640,
      bloom: 6,
      light: { dark: 0.34 },
    }),
    2,
    -1.6,
    lime,
  );

/**
 * Neighbours face opposite ways. Seeds from 900 up stay clear of the players' 1 to 24 and the
 * channels' 60 to 67, so no two groups share a pattern of shards.
 */
const heroPortraits = heroList.map(({ slug, faction, helmet, outfit }, index) =>
  file(
    `heroes/${slug}`,
    () =>
      [
        ground(mix(factionColors[faction], '#16203A', 0.45), index + 900),
        `<g transform="translate(128 108) scale(2.3)" opacity="0.2">${drawEmblem(faction, '#FFFFFF')}</g>`,
        drawBust(helmet, outfit, index % 2 ? 24 : -24),
      ].join(''),
    384,
  ),
);

const screen = screenDepth + 0.02;
/**
 * The remainder of kind by 3 chooses the eyes: 0 arches, 1 discs, 2 slanting strokes. The smile is
 * the same for all, and both supplies the second eye.
 */
const face = (paint: string, kind: number): Solid => [
  ...both(
    [
      line({ glow: paint }, arc(0.55, 0, 0.25, 20, 160), 0.13, screen),
      flat({ glow: paint }, disc(0.5, 0.1, 0.2, 0.3), screen),
      line(
        { glow: paint },
        [
          [0.3, 0.3],
          [0.8, 0.1],
        ],
        0.13,
        screen,
      ),
    ][kind % 3]!,
  ),
  ...line({ glow: paint }, arc(0, -0.2, 0.32, 200, 340), 0.12, screen),
];
/**
 * One number varies the whole robot. Kind 1 has yellow disc eyes, a roll of -3 degrees and a turn
 * of 18, while kind 0 has blue arches, a roll of -8 and a turn of -18.
 */
const drawRobot = (shell: string, trim: string, kind: number): string =>
  drawSolid(
    turn(
      robot(
        { shell, trim, screen: '#16203A', lamp: { glow: lime } },
        [
          [-1.2, -1.9, 0.3],
          [1.2, -1.9, 0.3],
        ],
        face(kind % 2 ? '#FFD27A' : '#8FF0FF', kind),
      ),
      0,
      0,
      kind * 5 - 8,
    ),
    {
      at: [128, 150],
      size: 62,
      turn: [4, kind % 2 ? 18 : -18],
      distance: 18,
      light: { dark: 0.5 },
    },
  );

const place = (content: string, scale: number, y = 128): string =>
  `<g transform="translate(128 ${y}) scale(${scale})">${content}</g>`;
/**
 * Returns a function instead of a picture, so that it can stand in the tables directly, next to
 * the arrow functions.
 */
const animal =
  (name: string, scale = 0.98) =>
  (): string =>
    place(drawAnimal(animals[name]!), scale, 130);

const wear = (main: string, second: string, dark: string, glow: string): Outfit => ({
  main,
  second,
  dark,
  glow,
});

/** Players show what they like: helmets in their own colours, animals, machines. */
const players: readonly (readonly [color: string, draw: () => string])[] = [
  ['#2F6A5E', () => drawBust(helmets.trooper, outfits.city, -22)],
  ['#7A3A9C', () => drawBust(helmets.lynx, wear('#3A2A5C', '#C98CFF', '#1A1230', '#FF9AE8'), 22)],
  ['#C4582E', animal('fox')],
  ['#3A62A8', () => drawRobot('#E4ECF4', '#8FA3C4', 0)],
  ['#8C2038', () => drawBust(helmets.bull, wear('#2A2E3C', '#E0E4EE', '#12141E', '#FF4D6D'), -24)],
  [
    '#1F8298',
    () => drawSolid(drones.zenith, { at: [128, 134], size: 56, turn: [8, -18], bloom: 5 }),
  ],
  ['#3E8A3A', animal('frog', 0.9)],
  ['#B4863A', () => drawBust(helmets.crescent, wear('#26324A', gold, '#141A28', '#FFE9A0'), 24)],
  ['#5A4A98', animal('owl')],
  ['#A2429A', () => drawBust(helmets.punk, wear('#2E8C8A', '#F4E0B0', '#3A2450', '#7DF0FF'), -20)],
  ['#16324A', () => drawShard(128, 128, 1.75)],
  ['#C2336E', animal('cat')],
  ['#4A6A2E', () => drawBust(helmets.mask, wear('#5C7A3C', '#D6D09A', '#1E2818', lime), 26)],
  ['#C98A22', () => drawRobot('#FFD84A', '#C98A22', 1)],
  ['#2B3652', animal('wolf')],
  [
    '#7C4A2A',
    () => drawBust(helmets.bucket, wear('#8A97AC', '#D8B070', '#2A2E3C', '#FFB84A'), -18),
  ],
  ['#2C86C8', animal('shark')],
  ['#8E3A5C', () => drawBust(helmets.hood, wear('#2A3A5C', '#8FA3C4', '#0E1422', '#8FF0FF'), 22)],
  [
    '#3A4766',
    () => drawSolid(drones.shadow, { at: [128, 124], size: 52, turn: [6, -10], bloom: 5 }),
  ],
  ['#48806A', animal('panda', 0.94)],
  [
    '#B0432A',
    () => drawBust(helmets.lantern, wear('#3C4A6A', '#C9D6EC', '#161C2C', '#9BE0FF'), -20),
  ],
  ['#6C4AB8', () => place(drawStencil(stencils[8]!), 0.84, 134)],
  ['#1E7A8C', () => drawBust(helmets.halo, wear('#F2C6D8', '#B04A7A', '#3A1A2C', '#FFE0F0'), 20)],
  ['#8A3A2E', animal('bear', 0.96)],
];

/** Channels have signs rather than faces. */
const channels: readonly (readonly [color: string, draw: () => string])[] = [
  ['#D8416A', () => drawBust(helmets.raven, wear('#F4F5F7', '#FFB84A', '#3A2030', '#FFE9A0'), -28)],
  [
    '#141A2C',
    () =>
      drawShard(128, 128, 1.6) +
      place(`<circle r="104" fill="none" stroke="${lime}" stroke-width="9"/>`, 1),
  ],
  ['#F0902E', animal('bull', 0.9)],
  ['#2E9A5A', () => place(drawStencil(stencils[4]!), 0.84)],
  ['#3A4CC8', () => place(drawStencil(stencils[17]!), 0.84, 130)],
  [
    '#5A6478',
    () => drawSolid(drones.agent, { at: [128, 142], size: 50, turn: [6, -14], bloom: 5 }),
  ],
  ['#8E4BE0', () => place(drawStencil(stencils[10]!), 0.84)],
  ['#19A7C8', () => drawRobot('#F4F5F7', '#E0364F', 2)],
];

/** The live area's channels are also known by their names. */
const knownChannels = [
  'liamontes',
  'nightshard',
  'gordopro',
  'bia_arena',
  'shardfalltv',
  'old_drone',
];

/**
 * Counts from one and pads to two digits: index 0 gives 01, index 9 gives 10.
 */
const number = (index: number): string => String(index + 1).padStart(2, '0');

/**
 * A channel with a known name is written twice, once by number and once by name. The slice is
 * empty past the end of the names, so the last two of the eight channels get a number alone.
 * Colour and drawing are paired by entry, so reordering players or channels changes which file
 * holds which picture.
 */
export const portraitPictures: readonly Picture[] = [
  ...heroPortraits,
  ...players.map(([color, draw], index) =>
    file(`avatars/${number(index)}`, () => ground(color, index + 1) + draw()),
  ),
  ...channels.flatMap(([color, draw], index) =>
    [number(index), ...knownChannels.slice(index, index + 1)].map((name) =>
      file(`channels/${name}`, () => ground(color, index + 60) + draw()),
    ),
  ),
];
