/*
 * Builds solid props, such as a crate, a beacon and a gate, as flat lists of faces. Builders shape
 * pieces around the origin, turn and move them into place, and spread them into one array. Calls
 * work from the inside out: a move inside a turn shifts what the turn swings around, while a move
 * outside it places the finished piece. `beacon` uses `crystal`, a constant defined further down,
 * so it can't be called before the module has loaded.
 */
import { xyz } from '../drawing/points.ts';
import { move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, hull, loft, type Paint, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';

/** A supply crate with its lid open; `light` fills it. */
export function crate(main: string, second: string, dark: string, light: string): Solid {
  const corner = (x: number, z: number): Solid => move(box(second, 9, 44, 9, 2), x, 0, z);
  // The trim sits at z 2.4 and the light at z 4, so each layer stands out in front of the one
  // before. Turning the wall by 180, 90 or -90 degrees before it is moved keeps that decorated
  // side facing outwards.
  const wall = (w: number, x: number, z: number, turned: number): Solid =>
    move(
      turn(
        [
          ...box(main, w, 36, 4, 1),
          ...move(box(second, w * 0.5, 12, 3, 1), 0, 2, 2.4),
          ...move(box({ glow: light }, w * 0.34, 2.4, 1, 0.2), 0, 2, 4),
        ],
        0,
        turned,
      ),
      x,
      0,
      z,
    );
  // The first move, 25 along z, is half the lid's depth, so the turn swings the lid around its
  // back edge and not its middle. At -68 degrees the front edge, 50 away, rises by about 46. The
  // last move sets that hinge on the back wall.
  const lid = move(
    turn(
      move(
        [
          ...box(main, 74, 8, 50, 2.5),
          ...move(box(second, 40, 5, 24, 2), 0, 4.4, 0),
          ...move(box({ glow: light }, 62, 0.6, 38, 0.1), 0, -4.4, 0),
        ],
        0,
        4,
        25,
      ),
      -68,
    ),
    0,
    17,
    -24,
  );
  return [
    ...[-1, 1].flatMap((x) => [...corner(x * 34, 22), ...corner(x * 34, -22)]),
    ...wall(62, 0, 22, 0),
    ...wall(62, 0, -22, 180),
    ...wall(38, 34, 0, 90),
    ...wall(38, -34, 0, -90),
    ...move(box(dark, 70, 4, 46), 0, -18, 0),
    ...move(box({ glow: light }, 62, 2, 38), 0, 13, 0),
    ...lid,
  ];
}

/** An oval link; with a gap it is a broken one. */
export function link(paint: Paint, radius: number, long: number, thick: number, gap = 0): Solid {
  const steps = 28;
  // A closed link has 28 points and leaves out the one that would repeat the first. A broken link
  // needs a 29th to reach its far end: with a gap of 0.5 the angles run from 0.5 to about 5.78
  // radians, which leaves the opening centred on the right.
  const path = Array.from({ length: steps + (gap ? 1 : 0) }, (_, step): Vector => {
    const angle = gap + (step / steps) * (Math.PI * 2 - gap * 2);
    const [x, y] = [Math.cos(angle) * radius, Math.sin(angle) * radius];
    // Pushes the right half to the right and the left half to the left, which stretches the circle
    // to a width of twice `radius` plus `long`, while its height stays at twice `radius`.
    return [x + Math.sign(Math.cos(angle)) * long, y, 0];
  });
  return tube(paint, path, thick, { sides: 8, closed: gap === 0 });
}

/** A hand-held beacon: grip, body, and a crystal between three prongs. */
export function beacon(main: string, second: string, dark: string, light: string): Solid {
  return [
    ...loft(dark, rings('-16 3.4, 6 3.6'), { sides: 8 }),
    ...loft(second, rings('-19 3, -17 4.6, -14 4.6'), { sides: 8 }),
    ...loft(main, rings('6 4.4, 9 8, 17 8.6, 20 7'), { sides: 10 }),
    ...loft({ glow: light }, rings('12 8.9, 13.6 8.9'), { sides: 10 }),
    ...[0, 120, 240].flatMap((angle) =>
      turn(
        hull(
          second,
          xyz(`
          6 18 1.6, 6 18 -1.6, 9 18 1.6, 9 18 -1.6, 13 30 1.2, 13 30 -1.2, 7.5 42 0, 10.5 30 0
        `),
        ),
        0,
        angle + 90,
      ),
    ),
    ...crystal({ glow: light }, 12, 4.6, 33),
  ];
}

/**
 * `height` reaches both ways from `y`, so the full length is twice that. In the beacon, 12 around
 * 33 gives tips at 21 and 45, and the widest ring lies above the middle, at 36.6.
 */
export const crystal = (paint: Paint, height: number, width: number, y = 0, sides = 5): Solid =>
  loft(
    paint,
    [
      { y: y - height, w: 0.1, d: 0.1 },
      { y: y - height * 0.25, w: width * 0.85, d: width * 0.85 },
      { y: y + height * 0.3, w: width, d: width },
      { y: y + height, w: 0.1, d: 0.1 },
    ],
    { sides },
  );

/** The gate players drop through: a heavy six-sided frame around light. */
export function gate(main: string, second: string, light: string): Solid {
  const corner = (radius: number) =>
    Array.from({ length: 6 }, (_, index): [number, number] => {
      // The half step puts the corners at 30, 90, 150 degrees and so on, so the frame has a corner
      // at the top and an upright side on the left and right.
      const angle = ((index + 0.5) / 6) * Math.PI * 2;
      return [Math.cos(angle) * radius, Math.sin(angle) * radius];
    });
  const [outer, inner] = [corner(150), corner(122)];
  return outer.flatMap((point, index) => {
    const next = (index + 1) % 6;
    const beam = extrude(main, [point, outer[next]!, inner[next]!, inner[index]!], 34, 5);
    // The middle of an outer side gives the direction for its fittings: the corners at 30 and 90
    // degrees lead to 60. Both fittings are moved out along x first and then turned by this angle.
    // An inner side lies about 105.7 from the centre (122 times the cosine of 30 degrees), so the
    // light at 104.5 lines the opening.
    const middle: Vector = [(point[0] + outer[next]![0]) / 2, (point[1] + outer[next]![1]) / 2, 0];
    const angle = (Math.atan2(middle[1], middle[0]) * 180) / Math.PI;
    return [
      ...beam,
      ...turn(
        move(
          [...box(second, 26, 60, 44, 5), ...move(box({ glow: light }, 4, 36, 2, 0.5), -3, 0, 23)],
          124,
          0,
        ),
        0,
        0,
        angle,
      ),
      ...turn(move(box({ glow: light }, 2, 100, 20, 0.5), 104.5, 0), 0, 0, angle),
    ];
  });
}
