/*
 * Holds six drone models as solids, built once when the module loads. `core` gives the round hull,
 * `body` colours it and lays the eye on it, and the entries of `drones` add their own parts by
 * joining lists of faces. Parts inside `both` are written for positive x and get a twin on the
 * other side. `core` and `dark` must be set before `drones`, which needs them while loading.
 */
import { xy, xyz } from '../drawing/points.ts';
import { along, both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, hull, loft, type Solid, tube } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import { disc, mark, type Shell, shellBody } from './shell.ts';

/** One body for all drones: a round hull with one eye, about 2 wide around the origin. */
const core: Shell = {
  rings: [-0.92, -0.7, -0.3, 0.3, 0.7, 0.92].map((y) => {
    // The radius of a slightly enlarged unit sphere at height `y`: about 0.96 at 0.3 and 0.42 at
    // 0.92, where a strict one would have 0.39.
    const w = Math.sqrt(1.02 - y * y);
    return { y, w, d: w };
  }),
  options: { sides: 12, power: 2.2 },
};

function body(main: string, dark: string, glow: string): Solid {
  // The layers of the eye shrink while their depth argument grows from 0.04 to 0.14, so that rim,
  // glow and glint stay visible one upon another.
  return [
    ...shellBody(main, core),
    ...mark(dark, core, [disc(0, 0, 0.66, 0.6)], 0.04),
    ...mark({ glow }, core, [disc(0, 0, 0.4, 0.36)], 0.09),
    ...mark('#FFFFFF', core, [disc(-0.12, 0.14, 0.1, 0.09, 8)], 0.14),
  ];
}

const ringPath = (radius: number, y: number): Vector[] =>
  Array.from({ length: 20 }, (_, step) => {
    // The last step stops at 342 degrees and doesn't repeat the first point, so a tube along this
    // path needs `closed: true` to become a full ring.
    const angle = (step / 20) * Math.PI * 2;
    return [Math.cos(angle) * radius, y, Math.sin(angle) * radius];
  });

const dark = '#1B2438';

/**
 * The first two wing hulls of `shadow` share the points 1.5 0.95 0 and 2.2 0.5 -0.2, which keeps
 * the wing joined at its bend; a change to either point belongs in both hulls.
 */
export const drones = {
  /** Tows its player along: a hook and two grabbing arms. */
  hitch: [
    ...body('#F5B740', dark, '#FFF0B8'),
    ...both(
      tube('#C98A22', xyz('0.7 -0.4 0, 1.35 -0.75 0.1, 1.35 -1.35 0.3, 0.72 -1.62 0.4'), 0.2, {
        sides: 6,
      }),
    ),
    ...move(box('#C98A22', 0.5, 0.5, 0.5), 0, 1.05),
    ...tube('#FFE1A0', xyz('0 1.2 0, 0 1.55 0, 0.4 1.75 0, 0.34 2.05 0, -0.1 2.1 0'), 0.13, {
      sides: 6,
    }),
  ],
  /** Stands before its player: four thick plates. */
  guard: [
    ...body('#5B9BFF', dark, '#D4E6FF'),
    ...both(
      move(
        turn(
          extrude('#A9CBFF', xy('-0.3 -1.5, 0.42 -1, 0.42 1, -0.3 1.5, -0.1 0'), 0.34, 0.08),
          0,
          18,
        ),
        1.5,
        0,
        0.2,
      ),
    ),
    ...both(move(box('#3D6DB8', 0.6, 0.4, 0.4), 1.05, 0)),
    ...move(box('#A9CBFF', 1, 0.34, 0.7), 0, 1.1, 0),
  ],
  /** Heals: a cross for a hull. */
  medpro: [
    ...body('#F4F5F7', dark, '#7DFFB0'),
    ...move(box('#48D98A', 0.86, 0.8, 0.8, 0.14), 0, 1.3),
    ...move(box('#48D98A', 0.86, 0.8, 0.8, 0.14), 0, -1.3),
    ...both(move(box('#48D98A', 0.8, 0.86, 0.8, 0.14), 1.3, 0)),
  ],
  /** Watches: two dishes and long feelers. */
  agent: [
    ...body('#B58CFF', dark, '#F0E2FF'),
    ...both(
      along(loft('#7C52CC', rings('0 0.16, 0.95 0.1'), { sides: 6 }), [0.45, 0.7, 0], [1.1, 2, 0]),
    ),
    ...both(move(box({ glow: '#F0E2FF' }, 0.42, 0.42, 0.42, 0.1), 1.02, 1.74)),
    ...both(
      along(
        loft('#D8C2FF', rings('0 0.25, 0.45 0.72, 0.56 0.6'), { sides: 10 }),
        [0.9, -0.2, 0],
        [2, -0.4, 0.2],
      ),
    ),
  ],
  /** Rises above all: a ring of rotors and a point. */
  zenith: [
    ...body('#19D3F0', dark, '#E2FCFF'),
    ...turn(tube('#BDF5FF', ringPath(1.7, 0), 0.19, { closed: true, sides: 6 }), 18, 0, -14),
    ...loft('#0E8FA8', rings('0.8 0.5, 1.1 0.42, 2.1 0.03'), { sides: 6 }),
  ],
  /** Goes unseen: bent wings of a night bird. */
  shadow: [
    ...body('#55607E', '#0C101C', '#FF4D6D'),
    ...both(
      hull(
        '#3A4360',
        xyz(`
        0.6 0.5 0.1, 0.8 -0.5 0.1, 1.5 0.95 0, 2.2 0.5 -0.2, 1.5 -0.15 0.2, 0.8 0.1 -0.4
      `),
      ),
    ),
    ...both(hull('#6E7A9C', xyz('1.5 0.95 0, 2.2 0.5 -0.2, 2.25 -1.25 0.1, 1.6 0.1 0.2'))),
    ...both(hull('#55607E', xyz('0.2 0.8 0.2, 0.6 0.6 0.2, 0.75 1.5 0, 0.3 0.7 -0.4'))),
  ],
} satisfies Record<string, Solid>;
