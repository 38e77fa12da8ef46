/*
 * Builds a sticker for each of ten heroes, a head with a gloved hand beside it, and a last one
 * with all the heads together. A hero and an act are paired by their place in the two lists.
 * `drawHero` paints the glove after the head and cuts both out together.
 */
import { cutOut, series } from '../drawing/sticker.ts';
import { type Grip, glove, grips } from '../parts/hands.ts';
import { type Hero, heroList } from '../parts/heroes.ts';
import { drawSolid, type Light } from '../solid/draw.ts';
import { mirror, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { loft, type Solid } from '../solid/solid.ts';

/**
 * Gestures and feast stickers import this light too, so a change here shows in them as well.
 */
export const stickerLight: Partial<Light> = { dark: 0.58, shade: '#20284A', rimPower: 0.6 };

/** The ten heroes of the stickers; the others of the list are newer. */
export const stickerHeroes: readonly Hero[] = heroList.filter(
  ({ slug }) => slug !== 'quilla' && slug !== 'tambor',
);

interface Act {
  readonly grip: Grip;
  readonly tilt: number;
  readonly turned: number;
  /**
   * Offset from 158, 178 in steps of 80, with y pointing up: 1.35, -0.85 puts the hand at 266,
   * 246. The third number tilts the hand alone.
   */
  readonly hand: readonly [x: number, y: number, tilt: number];
  readonly isBack?: boolean;
}

/**
 * Needs an act for each entry of stickerHeroes; a missing one would be undefined and throw when
 * that hero is drawn.
 */
const acts: readonly Act[] = [
  { grip: grips.horns, tilt: 8, turned: -16, hand: [1.35, -0.85, -14] },
  { grip: grips.thumbUp, tilt: -5, turned: -18, hand: [1.3, -0.95, 4], isBack: true },
  { grip: grips.point, tilt: 6, turned: 14, hand: [1.2, -1, 22] },
  { grip: grips.fist, tilt: -6, turned: -18, hand: [1.35, -1, 0] },
  { grip: grips.victory, tilt: 9, turned: -30, hand: [1.3, -0.95, -12] },
  { grip: grips.ring, tilt: -7, turned: -12, hand: [1.35, -0.9, -10] },
  { grip: grips.open, tilt: 8, turned: -16, hand: [1.4, -0.85, -20] },
  { grip: grips.thumbUp, tilt: 7, turned: -20, hand: [1.3, -1, 4], isBack: true },
  { grip: grips.fist, tilt: -8, turned: -16, hand: [1.3, -1, 12] },
  { grip: grips.open, tilt: 5, turned: -10, hand: [1.4, -0.9, -16] },
];

/** A big head on a small collar: what is left of a hero at 20 pixels. */
function head({ helmet, outfit }: Hero): Solid {
  return [
    ...helmet(outfit),
    ...loft(outfit.second, rings('-1.75 1.15 0.95, -1.45 1.05 0.9, -1.1 0.75 0.7'), { sides: 12 }),
  ];
}

function drawHero(hero: Hero, { grip, tilt, turned, hand, isBack }: Act): string {
  const { outfit } = hero;
  const [x, y, handTilt] = hand;
  // The glove takes the outfit's second colour in place of its dark one, and main in place of
  // second; the overrides must follow the spread to win.
  const bright = { ...outfit, dark: outfit.second, second: outfit.main, main: outfit.main };
  const right = glove(bright, grip);
  return cutOut(
    [
      drawSolid(turn(head(hero), 0, 0, tilt), {
        at: [158, 190],
        size: 81,
        turn: [4, turned],
        distance: 16,
        light: stickerLight,
      }),
      drawSolid(turn(isBack ? turn(mirror(right), 0, 180) : right, 0, 0, handTilt), {
        at: [158 + x * 80, 178 - y * 80],
        size: 7.6,
        turn: [0, -12],
        light: stickerLight,
      }),
    ].join(''),
  );
}

/** All of them in one picture: the front row covers the shoulders of the back row. */
function drawGroup(): string {
  // The numbers are places in stickerHeroes, each used once. Start and step centre every row on
  // 180: the middle row runs 66, 142, 218, 294. The turn fans out from the centre, -14, 0, 14 for
  // three heads and -21, -7, 7, 21 for four.
  const rows = [
    { heroes: [1, 6, 9], y: 100, size: 36, step: 84, x: 96 },
    { heroes: [0, 4, 7, 2], y: 178, size: 39, step: 76, x: 66 },
    { heroes: [5, 3, 8], y: 256, size: 45, step: 94, x: 86 },
  ];
  return cutOut(
    rows
      .flatMap(({ heroes, y, size, step, x }) =>
        heroes.map((index, place) =>
          drawSolid(head(stickerHeroes[index]!), {
            at: [x + place * step, y],
            size,
            turn: [4, (heroes.length / 2 - place - 0.5) * -14],
            light: stickerLight,
          }),
        ),
      )
      .join(''),
  );
}

export const heroStickers = series('59a1', 'stickers', [
  ...stickerHeroes.map((hero, index) => () => drawHero(hero, acts[index]!)),
  drawGroup,
]);
