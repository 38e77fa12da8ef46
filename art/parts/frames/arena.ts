/*
 * Lists six avatar frames of one collection, each with an id, a title and a function that builds
 * its solid. The pieces are joined as lists of faces, and `around` sets them on the ring at angles
 * in degrees, with 90 at the top.
 */
import { gold, lime, red } from '../../drawing/color.ts';
import { xy, xyz } from '../../drawing/points.ts';
import { both, grow, move, turn } from '../../solid/place.ts';
import { rings } from '../../solid/rings.ts';
import { box, hull, loft, tube } from '../../solid/solid.ts';
import { outfits } from '../outfit.ts';
import { spike } from '../skull.ts';
import { weapons } from '../weapons.ts';
import { avatar, hoop, part, around, gem, plate, frame, arena, type Frame } from './pieces.ts';

/**
 * A list read with `index` needs an entry for each angle, as `!` only quiets the compiler:
 * `drone_orbit` has three of both. In `target_lock` an arc covers 26 degrees on either side of its
 * middle, so the one at 45 runs from 19 to 71, and the plates at 0, 90, 180 and 270 sit in the
 * gaps.
 */
export const arenaFrames: readonly Frame[] = [
  frame('anvil_horns', 'Anvil horns', arena, () => [
    ...hoop('#3F6CB8', 6),
    ...both(spike('#C9D6EC', xyz('52 78 6, 84 86 10, 108 102 10, 112 126 12'), 21)),
    ...around([90], () => [
      ...plate('#C9D6EC', xy('-14 -8, 14 -8, 18 8, 0 17, -18 8')),
      ...move(box({ glow: '#BFD8FF' }, 10, 4, 2, 0.4), 0, 4, 4),
    ]),
  ]),
  frame('lynx_ears', 'Lynx ears', arena, () => [
    ...hoop('#D5E3EA', 5),
    ...both([
      ...hull('#D5E3EA', xyz('34 98 8, 82 66 8, 34 98 -4, 82 66 -4, 88 124 0')),
      ...hull('#4FC3B8', xyz('46 96 9, 78 76 9, 84 114 4')),
    ]),
    ...part({ glow: '#7DF0FF' }, 215, 325, 2.6, avatar + 7),
  ]),
  frame('headset', 'Team headset', arena, () => [
    ...part('#8FA3C4', 0, 180, 7, avatar + 6),
    ...part('#3A4766', 180, 360, 2.4),
    ...both(move(box('#4A5C7E', 22, 50, 20, 5), 112, -4, 4)),
    ...both(move(box({ glow: lime }, 4, 26, 4, 0.6), 122, -4, 8)),
    ...tube('#8FA3C4', xyz('-108 -26 8, -92 -72 10, -52 -102 12'), 3.4, { sides: 6 }),
    ...move(box({ glow: red }, 16, 10, 10, 3), -48, -104, 14),
  ]),
  frame('crossed_blades', 'Crossed blades', arena, () => {
    // The spread copies the outfit, so the shared one keeps its own `dark`. The move by -70 comes
    // before the tilt below, which therefore swings the blade around the origin at a distance.
    const blade = move(
      grow(turn(weapons.blade({ ...outfits.pyro, dark: '#5A3A3A' }), 0, 90), 1.75),
      0,
      -70,
    );
    // The two copies lean 74 degrees either way at depths 18 and 10, so one passes in front of the
    // other.
    return [
      ...hoop('#C4582E', 6),
      ...[1, -1].flatMap((side) => move(turn(blade, 0, 0, side * 74), 0, -86, 14 + side * 4)),
      ...around([90], () => gem(gold, 15, 8)),
    ];
  }),
  frame('drone_orbit', 'Drone orbit', arena, () => [
    ...hoop('#5A6C98', 4),
    ...part({ glow: '#9BE0FF' }, 60, 200, 2.6, avatar + 8),
    ...around(
      [48, 168, 288],
      (index) => [
        ...loft(['#F5B740', '#5B9BFF', '#48D98A'][index]!, rings('-13 7, -6 14, 6 14, 13 7'), {
          sides: 10,
        }),
        ...move(box('#16203A', 15, 13, 4, 3), 0, 0, 13),
        ...move(box({ glow: '#FFFFFF' }, 8, 8, 3, 1), 0, 0, 15),
      ],
      avatar - 1,
    ),
  ]),
  frame('target_lock', 'Target lock', arena, () => [
    ...[45, 135, 225, 315].flatMap((middle) => part({ glow: red }, middle - 26, middle + 26, 4)),
    ...around([0, 90, 180, 270], () => plate('#FFB0BC', xy('-6 12, 0 -12, 6 12'))),
  ]),
];
