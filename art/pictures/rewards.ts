/*
 * Builds the reward solids once, when the module loads, and draws one on a square of 256 whenever
 * its picture is asked for. A Solid can be spread like an array, so the builders make compound
 * shapes by spreading moved and turned parts into one list. The rewards table pairs a solid with
 * its size, turn and optional height; drawReward reads one entry and hands it to drawSolid, and
 * rewardPictures wraps the table's keys as Picture entries with a deferred draw.
 */
import type { Picture } from '../drawing/browser.ts';
import { gold, lime } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { helmets } from '../parts/helmets.ts';
import { outfits } from '../parts/outfit.ts';
import { crystal } from '../parts/props.ts';
import { drawSolid } from '../solid/draw.ts';
import { both, grow, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, loft, type Paint, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

type Outline = [number, number][];

/**
 * Eight corners of a rectangle with its corners cut off, where w and h are half the width and
 * height. plate(1.35, 1.95, 0.24) starts at -1.11, -1.95 and runs round the middle in one
 * direction. A cut larger than w or h would make the edges cross.
 */
const plate = (w: number, h: number, cut: number): Outline => [
  [-w + cut, -h],
  [w - cut, -h],
  [w, -h + cut],
  [w, h - cut],
  [w - cut, h],
  [-w + cut, h],
  [-w, h - cut],
  [-w, -h + cut],
];

function card(face: string, frame: string, motif: Solid): Solid {
  // The three layers are kept apart by z alone: frame at 0, face at 0.09, motif at 0.16. The face
  // is 0.21 smaller than the frame on each side, which leaves the visible border.
  return [
    ...extrude(frame, plate(1.35, 1.95, 0.24), 0.12, 0.03),
    ...move(extrude(face, plate(1.14, 1.74, 0.2), 0.04), 0, 0, 0.09),
    ...move(motif, 0, 0, 0.16),
  ];
}

/** A fool's cap with three bells. */
const foolsCap: Solid = [
  ...extrude(
    '#FF3DA5',
    xy('-0.62 -0.5, 0 -0.5, 0 0.95, -0.36 0.2, -0.95 0.42, -0.78 0'),
    0.12,
    0.03,
  ),
  ...extrude(gold, xy('0 -0.5, 0.62 -0.5, 0.78 0, 0.95 0.42, 0.36 0.2, 0 0.95'), 0.12, 0.03),
  ...xy('-0.95 0.36, 0.95 0.36, 0 1.02').flatMap(([x, y]) =>
    move(
      grow(loft('#F4F5F7', rings('-1 0.4, -0.5 0.9, 0.5 0.9, 1 0.4'), { sides: 8 }), 0.2),
      x!,
      y!,
      0.08,
    ),
  ),
  ...move(box('#F4F5F7', 1.44, 0.26, 0.16, 0.03), 0, -0.62),
];

const fan = (cards: readonly Solid[]): Solid =>
  cards.flatMap((solid, index) => {
    // Counts from the middle of the hand, so three cards get -1, 0 and 1, and a single card gets
    // 0.
    const side = index - (cards.length - 1) / 2;
    // The card is lifted by 2.4 before it is turned, so it swings around a point below it instead
    // of around its own middle. Three cards turn by 19, 0 and -19. The step of 0.28 in z stops
    // them from sharing a plane and puts the last one, which carries the motif, in front.
    return turn(move(solid, 0, 2.4, index * 0.28), 0, 0, -side * 19);
  });

/**
 * The depth is scaled to 0.3 against 0.74 for the other axes, so the helmet lies on the card as a
 * relief.
 */
const heroFace = grow(helmets.trooper(outfits.city), 0.74, 0.74, 0.3);
const jokerCards = fan([
  card('#2B1730', '#C9A6D8', []),
  card('#2B1730', '#E6D3F0', []),
  card('#1B2438', '#F4F5F7', foolsCap),
]);
const heroCards = fan([
  card('#18303C', '#6F8FA8', []),
  card('#18303C', '#A9C4D8', []),
  card('#1F3A34', gold, heroFace),
]);

const note = (y: number, turned: number): Solid =>
  move(
    turn(
      [
        ...box('#5FA35A', 4.4, 0.16, 2.3, 0.03),
        ...move(box('#CDEBB0', 3.9, 0.06, 1.8, 0.01), 0, 0.1),
        ...move(box('#5FA35A', 3.6, 0.06, 1.5, 0.01), 0, 0.13),
        ...move(loft('#E9FFC0', rings('0 0.56, 0.08 0.56'), { sides: 6 }), 0, 0.14),
        ...both(move(box('#CDEBB0', 0.5, 0.06, 0.5, 0.01), 1.35, 0.17)),
      ],
      0,
      turned,
    ),
    0,
    y,
  );
/**
 * The notes sit at heights from -0.9 to 0.3, each with its own turn from the second list, which
 * needs one number per index. The gold band reaches from -1.17 to 0.53 and is deeper than a note,
 * so it encloses the stack.
 */
const bucks: Solid = [
  ...[0, 1, 2, 3, 4].flatMap((index) => note(index * 0.3 - 0.9, [-4, 6, -2, 5, -9][index]!)),
  ...move(box(gold, 0.7, 1.7, 2.5, 0.08), -1.1, -0.32),
];

function nut(paint: string, radius = 1.5, hole = 0.72, high = 1): Solid {
  // The ring is made of six wedges, because one outline cannot describe a shape with a hole. Wedge
  // 1, for example, covers the angles from 60 to 120 degrees.
  return Array.from({ length: 6 }, (_, index) => {
    const at = (share: number, far: number): [number, number] => {
      const angle = ((index + share) / 6) * Math.PI * 2;
      return [Math.cos(angle) * far, Math.sin(angle) * far];
    };
    // The extra point at half the wedge gives the hole twelve corners while the outside keeps six.
    return extrude(
      paint,
      [at(0, hole), at(0, radius), at(1, radius), at(1, hole), at(0.5, hole)],
      high,
      0.1,
    );
  }).flat();
}
const nuts: Solid = [
  ...move(turn(nut('#F5B740'), -24, 24), 0.75, -0.75, 0.6),
  ...move(turn(nut('#B9C6DC'), -62, -12), -1.15, -0.85, -0.4),
  ...move(turn(nut('#8FA3C4'), 12, -28, 14), -0.25, 1.25, -0.6),
];

function coil(paint: string): Solid {
  // Sixteen steps make one turn, so the 73 points give 4.5 turns. The height runs from -1.66 to
  // about 1.65, which keeps the coil centred on its origin.
  const path = Array.from({ length: 73 }, (_, step): Vector => {
    const angle = (step / 16) * Math.PI * 2;
    return [Math.cos(angle), step * 0.046 - 1.66, Math.sin(angle)];
  });
  return tube(paint, path, 0.21, { sides: 6 });
}
const coils: Solid = [
  ...move(turn(coil('#19D3F0'), 0, 0, 16), -1.1, 0.1),
  ...move(turn(grow(coil(lime), 0.86), 0, 40, -20), 1.25, -0.3, 0.4),
];

/**
 * The pins are 0.7 long and centred at 1.72, so they start at 1.37, inside the body that ends at
 * 1.5, and no gap shows.
 */
const plugin: Solid = [
  ...box('#3A4C6E', 3, 3, 0.8, 0.24),
  ...move(box('#5B77A8', 2.3, 2.3, 0.4, 0.16), 0, 0, 0.4),
  ...move(turn(crystal({ glow: lime }, 0.86, 0.42, 0, 4), 0, 45), 0, 0, 0.62),
  ...[-1, -0.34, 0.34, 1].flatMap((at) => [
    ...move(box(gold, 0.32, 0.7, 0.3), at, -1.72),
    ...move(box(gold, 0.32, 0.7, 0.3), at, 1.72),
    ...both(move(box(gold, 0.7, 0.32, 0.3), 1.72, at)),
  ]),
];

/**
 * The four sign pairs of a and b give one bar along each axis, twelve edges in all. The bars reach
 * out to 1.01 and the filling only to 0.86, so the sides look sunk into the frame.
 */
const cube = (frame: string, inside: Paint): Solid => [
  ...box(inside, 1.72, 1.72, 1.72, 0.02),
  ...[-1, 1].flatMap((a) =>
    [-1, 1].flatMap((b) => [
      ...move(box(frame, 2, 0.34, 0.34, 0.07), 0, a * 0.84, b * 0.84),
      ...move(box(frame, 0.34, 2, 0.34, 0.07), a * 0.84, 0, b * 0.84),
      ...move(box(frame, 0.34, 0.34, 2, 0.07), a * 0.84, b * 0.84, 0),
    ]),
  ),
];
const cubes: Solid = [
  ...move(turn(cube('#8FA3C4', '#8E4BE0'), 0, 12), -1.12, -0.95, 0.2),
  ...move(turn(cube('#8FA3C4', '#19A7C8'), 0, -14), 1.15, -0.95, -0.1),
  ...move(turn(cube('#D9E4F4', '#8CC63A'), 0, 32), 0, 1.12, -0.1),
];

interface Reward {
  readonly solid: Solid;
  readonly size: number;
  readonly turn: readonly [number, number, number?];
  /**
   * Height of the solid's origin in the picture, 128 when left out. The card fans use 244 because
   * their cards sit 2.4 above the origin: at size 46 that is about 110, which brings them back
   * near the middle.
   */
  readonly y?: number;
}

/**
 * With satisfies the entries are checked against Reward while the exact keys survive for keyof. A
 * key is also the file name of its picture.
 */
const rewards = {
  joker_cards: { solid: jokerCards, size: 46, turn: [0, -12], y: 244 },
  hero_cards: { solid: heroCards, size: 46, turn: [0, -12], y: 244 },
  bucks: { solid: bucks, size: 47, turn: [38, -32], y: 122 },
  nuts: { solid: nuts, size: 41, turn: [10, 0] },
  coils: { solid: coils, size: 42, turn: [18, 0] },
  plugins: { solid: plugin, size: 50, turn: [-14, -30, 8] },
  cubes: { solid: cubes, size: 46, turn: [26, 0] },
} satisfies Record<string, Reward>;

export function drawReward(name: keyof typeof rewards): string {
  const { solid, size, turn: turned, y = 128 }: Reward = rewards[name];
  const light = { dark: 0.4, shade: '#16203A', rimPower: 0.6 };
  return drawSolid(solid, { at: [128, y], size, turn: turned, distance: 16, bloom: 5, light });
}

export const rewardPictures = (Object.keys(rewards) as (keyof typeof rewards)[]).map(
  (name): Picture => ({
    path: `public/assets/images/rewards/${name}.webp`,
    width: 256,
    height: 256,
    draw: () => drawReward(name),
  }),
);
