/*
 * Composes the wide covers for news and events. Each entry of the two lists is a function that
 * joins SVG strings, and a later string paints over an earlier one, so the order of the terms is
 * the depth of the picture: scene first, then lights and props, heroes, and falling snow at the
 * end. The layouts are centred near 480, 270, not on the 1280 by 720 that is handed to `covers`
 * with each list.
 */
import { factionColors, gold, lime } from '../drawing/color.ts';
import { light } from '../drawing/svg.ts';
import { drones } from '../parts/drones.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { crate, crystal, gate } from '../parts/props.ts';
import { grow, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, loft, type Solid } from '../solid/solid.ts';
import { gear, spanner } from './balance.ts';
import { scene, put, thing, floor, stripe, snow, covers } from './scenes.ts';
import { drawStencil, feasts } from './stencils.ts';

/**
 * The cup is a twelve-sided loft up to a rim of 45 at height 106. A thin glowing disc of radius 38
 * fills the mouth inside that rim, and the crystal stands above it at 134. Multiplying both the
 * offset and the angle by side, -1 or 1, gives two mirrored handles from one description.
 */
const trophy: Solid = [
  ...loft(gold, rings('0 26, 10 26, 12 12, 36 7, 46 12, 58 34, 100 42, 106 45'), { sides: 12 }),
  ...loft({ glow: '#FFF0B0' }, rings('106 38, 106.6 38'), { sides: 12 }),
  ...crystal({ glow: lime }, 34, 13, 134),
  ...[-1, 1].flatMap((side) => [
    ...move(box('#F0C460', 22, 7, 8, 2), side * 50, 92),
    ...move(box('#F0C460', 7, 34, 8, 2), side * 60, 76),
    ...move(turn(box('#F0C460', 30, 7, 8, 2), 0, 0, side * 32), side * 48, 58),
  ]),
];

/**
 * Order matters most for the new map, where the floor follows the hero and covers whatever of the
 * figure it overlaps. For the five drones, 130 + index * 175 gives x 130, 305, 480, 655 and 830,
 * while the turn runs 24, 12, 0, -12, -24, so the row is symmetric about the middle. Another drone
 * name needs another height in the array beside it, or its y is undefined.
 */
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

/**
 * The scale works before the translate, so x and y place the stencil's origin in cover coordinates
 * whatever the size. The index must exist in feasts; the `!` only silences the type check.
 */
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

export const newsPictures = covers('news', news, [1280, 720]);
export const eventPictures = covers('events', events, [1280, 720]);
