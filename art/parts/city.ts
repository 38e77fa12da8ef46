/*
 * Draws one row of towers as SVG and, separately, a glowing crystal as a solid. `drawTowers` walks
 * from left to right and hands each tower's place and size to `drawTower`, which layers the body,
 * lit edges, windows, sign and haze. One seeded generator goes through all of these, so the order
 * of its calls is part of the picture: one more draw changes what follows in the row. `drawShard`
 * takes the mesh from `shard`, which has its own generator, and leaves the drawing to `drawSolid`.
 */
import { lime, mix } from '../drawing/color.ts';
import { createRandom, type Random } from '../drawing/random.ts';
import { polygon, rect, veil } from '../drawing/svg.ts';
import { drawSolid } from '../solid/draw.ts';
import { move, turn } from '../solid/place.ts';
import { hull, type Solid } from '../solid/solid.ts';

interface Row {
  /** Where the towers stand and how far they reach up, on average and at most. */
  readonly base: number;
  readonly height: number;
  readonly from?: number;
  readonly width: number;
  readonly tower: readonly [number, number];
  readonly color: string;
  /** What the feet of the towers drown in. */
  readonly haze: string;
  readonly seed: number;
  /** The light's place on the x axis; sides turned to it are lit. */
  readonly sun: number;
  readonly lit?: number;
  readonly windows?: readonly string[];
  readonly signs?: readonly string[];
  /** Keeps the middle low, so that something can be seen there. */
  readonly valley?: { readonly at: number; readonly width: number };
}

/** One row of the skyline; several of them, from far to near, make the city. */
export function drawTowers(row: Row): string {
  const random = createRandom(row.seed);
  const parts: string[] = [];
  const end = (row.from ?? 0) + row.width;
  // Starts one narrow tower before the edge so that the left side is covered. Tower widths must be
  // above zero, or `x` would never advance and the loop would not end.
  for (let x = (row.from ?? 0) - row.tower[0]; x < end;) {
    const width = random.between(...row.tower);
    // This is 0 at the middle of the valley and 1 from `valley.width` outward. The height factor
    // below grows with it from 0.35 at 0, through about 0.58 at 0.5, to 1.
    const away = row.valley
      ? Math.min(1, Math.abs(x + width / 2 - row.valley.at) / row.valley.width)
      : 1;
    const height = row.height * random.between(0.45, 1) * (0.35 + 0.65 * away ** 1.5);
    parts.push(drawTower(row, random, x, width, height));
    // A factor below 1 lets the next tower overlap this one, a factor above 1 leaves a gap.
    x += width * random.between(0.78, 1.12);
  }
  return parts.join('');
}

function drawTower(row: Row, random: Random, x: number, width: number, height: number): string {
  const top = row.base - height;
  const color = mix(row.color, row.haze, random.between(0, 0.14));
  const isLeft = x + width / 2 < row.sun;
  // Y grows downward, so a positive slant lowers the left side and a negative one the right: a
  // sloping roof is highest on the side of the light.
  const slant = random.chance(0.4) ? random.between(0.2, 0.9) * width * (isLeft ? 1 : -1) : 0;
  const step = random.chance(0.45) ? width * random.between(0.14, 0.26) : 0;
  const roof = height * random.between(0.06, 0.2);
  // Runs from the left foot over the roof to the right foot. The code below picks corners by
  // index, 1 and 6 for the outer shoulders, 3 and 4 for the ends of the roof, so this order must
  // stay.
  const sides: [number, number][] = [
    [x, row.base],
    [x, top + roof + Math.max(0, slant)],
    [x + step, top + roof + Math.max(0, slant) * 0.8],
    [x + step, top + Math.max(0, slant)],
    [x + width - step, top + Math.max(0, -slant)],
    [x + width - step, top + roof + Math.max(0, -slant) * 0.8],
    [x + width, top + roof + Math.max(0, -slant)],
    [x + width, row.base],
  ];
  const edge = width * random.between(0.03, 0.07);
  const [edgeX, edgeY] = sides[isLeft ? 6 : 1]!;
  const [inner, innerY] = [edgeX + (isLeft ? -edge : edge), edgeY + edge * 0.5];
  return [
    polygon(sides, color),
    polygon(
      [
        [edgeX, edgeY],
        [inner, innerY],
        [inner, row.base],
        [edgeX, row.base],
      ],
      lime,
      `opacity="${row.lit ?? 0.5}"`,
    ),
    polygon(
      [
        sides[3]!,
        sides[4]!,
        [sides[4]![0], sides[4]![1] + edge * 0.6],
        [sides[3]![0], sides[3]![1] + edge * 0.6],
      ],
      lime,
      `opacity="${(row.lit ?? 0.5) * 0.7}"`,
    ),
    random.chance(0.3)
      ? rect(
          x + width * random.between(0.3, 0.7),
          top - height * 0.14,
          Math.max(1.5, width * 0.03),
          height * 0.3,
          color,
        )
      : '',
    drawWindows(row, random, x, width, top + roof + Math.abs(slant), height),
    drawSign(row, random, x, width, top + roof + Math.abs(slant), height),
    veil(
      [x - 1, top, width + 2, height + 2],
      [
        [0, row.haze, 0],
        [0.35, row.haze, 0.12],
        [1, row.haze, 0.95],
      ],
    ),
  ].join('');
}

function drawWindows(
  row: Row,
  random: Random,
  x: number,
  width: number,
  top: number,
  height: number,
): string {
  if (!row.windows) return '';
  const [w, h] = [width / 11, width / 15];
  const color = random.pick(row.windows);
  const parts: string[] = [];
  // A floor takes `h * 2.1`, which is 0.14 of the width. A tower 60 wide and 300 high has 216 /
  // 8.4, rounded down to 25, and the loop from 1 fills 24 rows. The cap of 44 limits the markup
  // for thin, tall towers.
  const floors = Math.min(44, Math.floor((height * 0.72) / (h * 2.1)));
  const density = random.between(0.12, 0.42);
  for (let floor = 1; floor < floors; floor++)
    for (let column = 0; column < 6; column++)
      if (random.chance(density))
        parts.push(
          rect(
            x + width * 0.14 + column * w * 1.55,
            top + floor * h * 2.1,
            w,
            h,
            color,
            `opacity="${random.between(0.25, 0.85).toFixed(2)}"`,
          ),
        );
  return parts.join('');
}

function drawSign(
  row: Row,
  random: Random,
  x: number,
  width: number,
  top: number,
  height: number,
): string {
  // `row.signs` is tested first, so a row without signs takes no number from the generator here.
  if (!row.signs || !random.chance(0.4)) return '';
  const color = random.pick(row.signs);
  const [w, h] = [width * random.between(0.08, 0.15), height * random.between(0.1, 0.28)];
  const [left, y] = [
    x + width * random.between(0.15, 0.75),
    top + height * random.between(0.04, 0.25),
  ];
  // The blurred copy goes under the sharp, paler one and becomes its halo.
  return `${rect(left, y, w, h, color, `style="filter:blur(${(w * 0.8).toFixed(1)}px)" opacity="0.7"`)}${rect(left, y, w, h, mix(color, '#FFFFFF', 0.35))}`;
}

/** The shard that hangs over the city: the one light of this world. */
function shard(seed = 3): Solid {
  // `drawShard` passes no seed, so the same nine splinters hang in the same places each time.
  const random = createRandom(seed);
  const crystal = (height: number, width: number): Solid =>
    hull({ glow: lime }, [
      [0, height, 0],
      [width * 0.25, height * 0.86, 0],
      ...[0, 1, 2, 3, 4].flatMap((side) => {
        const angle = (side / 5) * Math.PI * 2 + 0.4;
        const point = (reach: number, y: number) =>
          [Math.cos(angle) * reach, y, Math.sin(angle) * reach] as const;
        // Two corners for each of the five sides, one above and one below the middle. With both
        // tips and the extra point near the top, `hull` gets 13 points.
        return [point(width, height * 0.28), point(width * 0.8, -height * 0.24)];
      }),
      [width * 0.1, -height, 0],
    ]);
  const splinters = Array.from({ length: 9 }, () =>
    move(
      turn(
        crystal(random.between(3, 11), random.between(1.2, 3.2)),
        random.between(-20, 20),
        0,
        random.between(-30, 30),
      ),
      random.between(-42, 42),
      random.between(-64, 70),
      random.between(-10, 10),
    ),
  ).flat();
  return [...crystal(58, 17), ...splinters].map((face) => ({ ...face, paint: lime }));
}

/** The crystal shines by itself, so its shades are those of a lamp and never dark. */
export const drawShard = (x: number, y: number, size: number, turned = 12): string =>
  drawSolid(shard(), {
    at: [x, y],
    size,
    turn: [6, turned, 7],
    light: {
      key: [-0.6, 0.5, 0.6],
      rim: [0.9, 0.2, 0.3],
      rimColor: '#F6FFD8',
      rimPower: 0.9,
      shade: '#4E7A2C',
      dark: 0.25,
      bright: 1,
    },
  });
