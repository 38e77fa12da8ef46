/*
 * Builds a row of medals as solids and turns each one into a cut-out sticker. Small helpers make
 * flat outlines and extruded ornaments around the origin, a table combines them into one entry per
 * medal, and the drawing function stacks ribbon, metal, inner plate, gem and ornaments into a
 * single solid before projecting it. An entry's place in the table counts as much as its contents,
 * because the index decides the gem's sides, the ribbon style and the special last medal. The
 * series receives functions, so a medal is drawn when its function is called.
 */
import { lime, mix } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { cutOut, series } from '../drawing/sticker.ts';
import { disc, type Point } from '../parts/shell.ts';
import { drawSolid } from '../solid/draw.ts';
import { both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { extrude, loft, type Solid } from '../solid/solid.ts';
import { stickerLight } from './hero-stickers.ts';

interface Medal {
  readonly metal: string;
  readonly gem: string;
  readonly ribbon: string;
  readonly shape: readonly Point[];
  /**
   * Besides adding parts, a non-empty list makes drawMedal pick a smaller scale, so that ornaments
   * beside the disc still fit.
   */
  readonly extras?: Solid;
}

/** A polygon, or a star when its inner corners lie nearer. */
function regular(corners: number, radius: number, inner = radius, from = 90): Point[] {
  // Equal radii give a plain polygon. Otherwise the points double and the odd ones use the inner
  // radius: regular(5, 1.4, 0.86) yields 10 points, 36 degrees apart, starting straight up at 90.
  const count = inner === radius ? corners : corners * 2;
  return Array.from({ length: count }, (_, index) => {
    // The start angle decides what sits on top. With 8 corners from 22.5 the points fall at 67.5
    // and 112.5, which leaves a flat edge above instead of a tip.
    const angle = ((from + (index * 360) / count) * Math.PI) / 180;
    const reach = index % 2 ? inner : radius;
    return [Math.cos(angle) * reach, Math.sin(angle) * reach];
  });
}

const shield: Point[] = xy(`
  0 -1.35, 0.8 -0.75, 1.12 0.1, 1.05 1, 0.5 0.86, 0 1.12, -0.5 0.86, -1.05 1, -1.12 0.1,
  -0.8 -0.75
`);
/**
 * Built at positive x, and the table passes it through both for the pair. Each further feather is
 * shorter, lower, farther back and turned 24 degrees more: the first is 1.5 long at 34 degrees,
 * the third 1.18 at -14.
 */
const wing = (paint: string, feathers: number): Solid =>
  Array.from({ length: feathers }, (_, index) =>
    move(
      turn(
        extrude(
          paint,
          [
            [0, -0.16],
            [1.1, -0.05],
            [1.5 - index * 0.16, 0.3],
            [0, 0.2],
          ],
          0.2,
          0.05,
        ),
        0,
        0,
        34 - index * 24,
      ),
      0.82,
      0.12 - index * 0.3,
      -0.12 - index * 0.06,
    ),
  ).flat();
const crown = (paint: string): Solid =>
  move(
    extrude(
      paint,
      xy('-0.62 0, 0.62 0, 0.84 0.72, 0.36 0.4, 0 0.92, -0.36 0.4, -0.84 0.72'),
      0.34,
      0.07,
    ),
    0,
    1.12,
    0.1,
  );
/**
 * Five leaves sit on a circle of radius 1.45, at -62 to 46 degrees. Each is turned by its own
 * angle plus 20, so all lean away from the circle by the same amount.
 */
const laurel = (paint: string): Solid =>
  both(
    [0, 1, 2, 3, 4].flatMap((index) => {
      const angle = ((-62 + index * 27) * Math.PI) / 180;
      return move(
        turn(
          extrude(paint, xy('0 -0.36, 0.2 0, 0 0.4, -0.2 0'), 0.16, 0.04),
          0,
          0,
          index * 27 - 42,
        ),
        Math.cos(angle) * 1.45,
        Math.sin(angle) * 1.45,
        -0.1,
      );
    }),
  );

/** From the first step to the shard: each one is told by its outline, too. */
const medals: readonly Medal[] = [
  { metal: '#B0703C', gem: '#E0A878', ribbon: '#5B77A8', shape: disc(0, 0, 1.1, 1.1, 16) },
  { metal: '#C07A40', gem: '#FFD0A0', ribbon: '#C4582E', shape: regular(6, 1.25) },
  { metal: '#A9B6CC', gem: '#E6EEFA', ribbon: '#5B77A8', shape: regular(8, 1.2, 1.2, 22.5) },
  {
    metal: '#B4C2DA',
    gem: '#9BD0FF',
    ribbon: '#8E4BE0',
    shape: regular(10, 1.28, 1.06),
    extras: laurel('#8FA3C4'),
  },
  { metal: '#F0B23A', gem: '#FFE9A8', ribbon: '#B02C48', shape: regular(5, 1.4, 0.86) },
  {
    metal: '#F5B740',
    gem: '#FF6A6A',
    ribbon: '#3F6CB8',
    shape: disc(0, 0, 1.12, 1.12, 16),
    extras: laurel('#8CC63A'),
  },
  { metal: '#62D8C4', gem: '#E2FFF6', ribbon: '#18303C', shape: shield },
  {
    metal: '#5B9BFF',
    gem: '#FFFFFF',
    ribbon: '#F5B740',
    shape: regular(4, 1.42, 1.02, 90),
    extras: both(wing('#C9D6EC', 3)),
  },
  {
    metal: '#B05CFF',
    gem: '#FFD0FF',
    ribbon: '#F5B740',
    shape: regular(6, 1.26, 1.26, 0),
    extras: crown('#F5B740'),
  },
  {
    metal: '#FF4D6D',
    gem: '#FFE0B0',
    ribbon: '#F5B740',
    shape: shield,
    extras: [...crown('#F5B740'), ...both(wing('#F5B740', 3))],
  },
  {
    metal: '#2C3E33',
    gem: lime,
    ribbon: lime,
    shape: regular(6, 1.2, 1.2, 0),
    extras: [...both(wing(lime, 4)), ...laurel('#7FB03A')],
  },
];

function drawMedal({ metal, gem, ribbon, shape, extras = [] }: Medal, index: number): string {
  // The last entry gets the upright shard, so a medal appended after it would take over that role.
  const isShard = index === medals.length - 1;
  // One half of the upper ribbon, with side -1 or 1. The sides lean apart by 24 degrees each, and
  // the right one is darker and 0.16 nearer, so the two stay distinct where they cross.
  const band = (side: number): Solid =>
    move(
      turn(
        extrude(
          side < 0 ? ribbon : mix(ribbon, '#0A0F1C', 0.25),
          xy('-0.34 0, 0.34 0, 0.34 1.5, -0.34 1.5'),
          0.1,
        ),
        0,
        0,
        side * -24,
      ),
      side * 0.1,
      0.8,
      -0.3 + side * 0.08,
    );
  const tails = both(
    move(
      turn(extrude(ribbon, xy('-0.34 -1.3, 0 -1.02, 0.34 -1.3, 0.34 0, -0.34 0'), 0.1), 0, 0, 20),
      0.36,
      -0.7,
      -0.4,
    ),
  );
  // These positions must match the entries whose extras contain a crown. Moving entries in the
  // table means changing the numbers here.
  const hasCrown = index === 8 || index === 9;
  // A crown or the tall shard takes up the space above the medal, so those get tails hanging below
  // instead of bands. The inner plate is the outline shrunk to 70 percent, set at 0.22, just past
  // half of the metal's 0.42 thickness. An ordinary gem is tipped by 90 degrees to face the viewer
  // and has 4 to 7 sides: index 2 gives 6, index 4 starts again at 4.
  const solid: Solid = [
    ...(hasCrown || isShard ? tails : [...band(-1), ...band(1)]),
    ...extrude(metal, shape, 0.42, 0.12, mix(metal, '#FFFFFF', 0.3)),
    ...move(
      extrude(
        mix(metal, '#0A0F1C', 0.32),
        shape.map(([x, y]): Point => [x * 0.7, y * 0.7]),
        0.06,
      ),
      0,
      0,
      0.22,
    ),
    ...(isShard
      ? move(
          loft(gem, rings('-1.35 0.03, -0.3 0.42 0.4, 0.45 0.52 0.46, 1.75 0.03'), { sides: 5 }),
          0,
          0.1,
          0.45,
        )
      : move(
          turn(
            loft(gem, rings('-0.2 0.56, 0.1 0.52, 0.26 0.3'), { sides: 3 + (index % 4) + 1 }),
            90,
          ),
          0,
          0,
          0.28,
        )),
    ...extras,
  ];
  // Upper bands reach a height of about 2.2, so medals with them have their origin lower in the
  // picture, at 222 or 212 instead of 186.
  return cutOut(
    drawSolid(solid, {
      at: [180, hasCrown || isShard ? 186 : extras.length ? 212 : 222],
      size: isShard ? 78 : hasCrown ? 80 : extras.length ? 78 : 92,
      turn: [4, -16],
      light: stickerLight,
    }),
  );
}

export const medalPictures = series(
  '8873',
  'medallas',
  medals.map((medal, index) => () => drawMedal(medal, index)),
);
