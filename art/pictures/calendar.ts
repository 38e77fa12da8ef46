/*
 * Builds ten 256 by 256 reward pictures for the days of an event's calendar, numbered by place in
 * the list. Some days reuse drawReward, the rest pose a solid through `thing`. Those solids are
 * made when the module loads, but drawing waits until a picture's draw is called.
 */
import type { Picture } from '../drawing/browser.ts';
import { gold, lime } from '../drawing/color.ts';
import { drones } from '../parts/drones.ts';
import { heroList } from '../parts/heroes.ts';
import { crate } from '../parts/props.ts';
import { weapons } from '../parts/weapons.ts';
import { drawSolid } from '../solid/draw.ts';
import { grow, move, turn } from '../solid/place.ts';
import type { Solid } from '../solid/solid.ts';
import { drawReward } from './rewards.ts';

const golden = { main: '#E0A02E', second: '#FFE3A0', dark: '#7A5216', glow: lime };

const thing =
  (solid: Solid, size: number, turned: readonly [number, number, number?], y = 128) =>
  (): string =>
    drawSolid(solid, {
      at: [128, y],
      size,
      turn: turned,
      bloom: 5,
      light: { dark: 0.4, shade: '#16203A', rimPower: 0.6 },
    });

/**
 * calima has to stay in heroList: without a match, taking the helmet out of undefined throws at
 * load.
 */
const { helmet, outfit } = heroList.find(({ slug }) => slug === 'calima')!;

/** What the days of an event's calendar give; the last one is the best. */
const gifts: readonly (() => string)[] = [
  () => drawReward('nuts'),
  () => drawReward('coils'),
  () => drawReward('plugins'),
  () => drawReward('bucks'),
  thing(drones.hitch, 56, [6, -16], 126),
  () => drawReward('cubes'),
  () => drawReward('hero_cards'),
  thing(move(turn(grow(weapons.rifle(golden), 1), 0, 90, 0), 0, -20), 3.1, [0, -14, -48]),
  thing(crate('#3A4C68', gold, '#141C2C', lime), 2.05, [18, -28], 154),
  thing(helmet({ ...outfit, main: '#E0A02E', second: '#FFE3A0' }), 66, [4, -24], 156),
];

/**
 * The first gift becomes 01.webp and the tenth 10.webp, so reordering the list changes which day
 * shows what.
 */
export const calendarPictures: readonly Picture[] = gifts.map((draw, index) => ({
  path: `dev/data/pictures/rewards/${String(index + 1).padStart(2, '0')}.webp`,
  width: 256,
  height: 256,
  draw,
}));
