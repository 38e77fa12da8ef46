/*
 * Draws twelve gesture stickers from one glove model, varied by grip, colour, mirroring and turn,
 * with stars, bursts, hearts or a prop around it. Each entry of `drawings` returns joined SVG in
 * which later parts cover earlier ones. The export at the end wraps every entry in cutOut, so the
 * entries themselves return their art uncut.
 */
import { gold, lime, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { burst, cutOut, series } from '../drawing/sticker.ts';
import { polygon } from '../drawing/svg.ts';
import { type Grip, glove, grips } from '../parts/hands.ts';
import { disc } from '../parts/shell.ts';
import { drawSolid } from '../solid/draw.ts';
import { mirror, move, turn } from '../solid/place.ts';
import { box, extrude, type Solid } from '../solid/solid.ts';
import { stickerLight } from './hero-stickers.ts';

/**
 * In all six sets `dark` is a lighter tint than `main`, whatever the key says; choose a new set by
 * looking at these values, not at the names.
 */
const colors = {
  lime: { main: '#7FB03A', second: '#C9EE84', dark: '#A4D45C', glow: lime },
  gold: { main: '#C98A22', second: '#FFDD8A', dark: '#F5B740', glow: gold },
  pink: { main: '#C23A7A', second: '#FFB0D8', dark: '#F06CAE', glow: '#FF7BC8' },
  blue: { main: '#3A6CC0', second: '#B4D2FF', dark: '#7AA9F5', glow: '#9BE0FF' },
  red: { main: '#B02C48', second: '#FF9AA8', dark: '#F25C72', glow: red },
  ice: { main: '#1F93A8', second: '#C2F6FF', dark: '#62D8EA', glow: '#7DF0FF' },
};
/**
 * Derived from the table, so a new colour set is accepted by `hand` without a change here.
 */
type Color = (typeof colors)[keyof typeof colors];

/** Our own hand seen from its back, as one sees it; `isPalm` turns it. */
const hand = (color: Color, grip: Grip, isPalm = false): Solid =>
  isPalm ? glove(color, grip) : turn(glove(color, grip), 0, 180);

/**
 * The tilt leans the solid in its own plane first; the view turn comes after it. Because the
 * default view of -14 suits an unmirrored hand, mirrored ones pass the opposite sign, such as 14
 * for the thumb up.
 */
const draw = (solid: Solid, x: number, y: number, size: number, tilt = 0, turned = -14): string =>
  drawSolid(turn(solid, 0, 0, tilt), {
    at: [x, y],
    size,
    turn: [6, turned],
    distance: 90,
    light: stickerLight,
  });

/**
 * Here size is a factor on an outline about 108 wide: at 180, 112 with size 1.5 the lower tip, 0
 * 50, lands on 180, 187.
 */
const heart = (x: number, y: number, size: number, color: string): string =>
  polygon(
    xy('0 50, -50 2, -54 -28, -32 -48, -10 -42, 0 -26, 10 -42, 32 -48, 54 -28, 50 2').map(
      ([a, b]): [number, number] => [x + a! * size, y + b! * size],
    ),
    color,
  );
/**
 * Unlike in `heart`, size is a length: the distance from the centre to an outer point.
 */
const star = (x: number, y: number, size: number, color: string): string =>
  polygon(
    Array.from({ length: 10 }, (_, index): [number, number] => {
      // Ten corners lie 36 degrees apart. Even ones take the full radius and odd ones 0.48 of it,
      // which makes five points; taking off a quarter turn puts the first one at the top, since y
      // grows downwards.
      const [angle, radius] = [
        (index / 10) * Math.PI * 2 - Math.PI / 2,
        index % 2 ? size * 0.48 : size,
      ];
      // For star(70, 92, 34) the first corner is 70, 58 and the next, at radius 16.3, about 79.6,
      // 78.8.
      return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
    }),
    color,
  );

/** A flower for whoever was wronged. */
const flower: Solid = [
  ...box('#4E9A4A', 0.9, 24, 0.9, 0.2),
  ...move(
    Array.from({ length: 7 }, (_, index) =>
      turn(
        move(
          extrude('#FF8FC0', xy('-1.2 0, 0 -0.8, 1.2 0, 1.7 2.8, 0 4.4, -1.7 2.8'), 0.7, 0.2),
          0,
          1.6,
        ),
        0,
        0,
        (index * 360) / 7,
      ),
    ).flat(),
    0,
    13,
    0.8,
  ),
  ...move(extrude(gold, disc(0, 0, 2.2, 2.2, 9), 1.4, 0.4), 0, 13, 1.4),
  ...move(turn(extrude('#6CC060', xy('0 0, 3 0.6, 5 3.4, 1.6 2.6'), 0.5, 0.1), 0), 0.2, 1),
];

/**
 * Fingers mostly closed, for a stem or a pole. Both drawings that use it put the hand after the
 * thing held, so the fingers cover it.
 */
const holding: Grip = { bend: [0.7, 0.85, 0.85, 0.85, 0.85], thumb: 20, spread: 0 };
/**
 * No finger bends, so the hands of the applause are flat.
 */
const clapping: Grip = { bend: [0, 0, 0, 0, 0], thumb: 30, spread: 1 };

/**
 * Several gestures share a grip. The refusal is the thumb up turned by 180 degrees, so a change to
 * that grip alters both. In the fist bump one hand is mirrored and the quarter turns are -90 and
 * 90, which makes the fists meet; the applause likewise pairs a hand with a mirrored one and
 * opposes the views, -50 and 50. Where a burst or star follows the hand it paints over it, while
 * the first sticker's stars and the last one's hearts stay behind.
 */
const drawings: readonly (() => string)[] = [
  // Well played.
  () =>
    star(70, 92, 34, gold) +
    star(300, 84, 26, gold) +
    draw(mirror(hand(colors.lime, grips.thumbUp)), 204, 190, 14, 0, 14),
  // No, thanks.
  () => draw(turn(mirror(hand(colors.red, grips.thumbUp)), 0, 0, 180), 160, 172, 14.5, 0, 14),
  // Hello.
  () =>
    draw(hand(colors.gold, grips.open, true), 172, 212, 11, 14) +
    burst(176, 190, [-150, -168, -18, 0], 132, 162, '#FFDD8A'),
  // Victory.
  () =>
    draw(hand(colors.blue, grips.victory, true), 170, 214, 11.8, -8) +
    star(292, 100, 34, '#9BE0FF') +
    star(66, 190, 20, '#9BE0FF'),
  // Applause.
  () =>
    draw(hand(colors.pink, clapping), 214, 226, 9.6, -26, -50) +
    draw(mirror(hand(colors.pink, clapping, true)), 146, 232, 9.6, 22, 50) +
    burst(182, 190, [-136, -112, -90, -68, -44], 122, 160, '#FFB0D8'),
  // Fist bump.
  () =>
    draw(turn(hand(colors.ice, grips.fist), 0, 0, -90), 115, 200, 9.4, 0, 20) +
    draw(turn(mirror(hand(colors.gold, grips.fist)), 0, 0, 90), 247, 200, 9.4, 0, -20) +
    burst(181, 190, [-134, -112, -90, -68, -46], 66, 128, '#FFFFFF'),
  // You!
  () =>
    draw(hand(colors.lime, grips.point, true), 176, 214, 12, 10) +
    burst(212, 84, [-155, -25, 0, 180], 38, 74, lime),
  // Perfect.
  () =>
    draw(hand(colors.ice, grips.ring, true), 184, 212, 11.4, -6) +
    star(66, 120, 28, '#C2F6FF') +
    star(306, 92, 22, '#C2F6FF'),
  // It rocks.
  () =>
    draw(hand(colors.pink, grips.horns, true), 180, 214, 11.8, 6) +
    polygon(xy('34 70, 74 54, 64 102, 94 94, 40 166, 52 114, 24 122'), gold) +
    polygon(xy('326 70, 286 54, 296 102, 266 94, 320 166, 308 114, 336 122'), gold),
  // Sorry.
  () =>
    drawSolid(flower, { at: [176, 206], size: 9.8, turn: [0, -8, -8], light: stickerLight }) +
    draw(hand(colors.blue, holding, true), 172, 244, 9.4, 6),
  // Help: a white flag.
  () =>
    drawSolid(
      [
        ...box('#8A6A4A', 1.2, 34, 1.2, 0.2),
        ...move(
          extrude(
            '#F4F5F7',
            xy('0 -6, 7 -7.4, 14 -5, 20 -6.6, 20 6, 14 7.6, 7 5.2, 0 6.6'),
            0.6,
            0.1,
          ),
          0.4,
          10,
        ),
      ],
      { at: [124, 164], size: 8.6, turn: [0, -8, -8], light: stickerLight },
    ) + draw(hand(colors.red, holding, true), 134, 240, 9.4, 6),
  // With love.
  () =>
    heart(180, 112, 1.5, '#FF5C8E') +
    heart(154, 88, 0.42, '#FFB0CC') +
    draw(
      hand(colors.gold, { bend: [0, 0.3, 0.3, 0.3, 0.3], thumb: 60, spread: 6 }, true),
      180,
      244,
      9,
      0,
      0,
    ),
];

/**
 * cutOut gets the whole joined drawing, so hand, props and stars are treated as one sticker. The
 * outer closure hands `series` functions, not finished strings.
 */
export const gesturePictures = series(
  'b338',
  'stickers',
  drawings.map((drawing) => () => cutOut(drawing())),
);
