/*
 * Makes the small badges and faction emblems for the balance pictures. Class, repair and drone
 * badges are solids that `badge` wraps in a picture with common lighting and a frame of 96 by 96,
 * while the emblems are flat SVG that is scaled and centred. Solids are built once when the module
 * loads, and the drawing waits until a picture's `draw` is called. The list takes factions and
 * drones from their own tables, so it grows with them.
 */
import type { Picture } from '../drawing/browser.ts';
import { type Faction, factionColors, lime } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { drones } from '../parts/drones.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { drawSolid } from '../solid/draw.ts';
import { move, turn } from '../solid/place.ts';
import { box, extrude, type Solid } from '../solid/solid.ts';

type Outline = [number, number][];

/**
 * Both edges are 0.8 apart in height. The trooper stacks chevrons at steps of 1.2, which leaves
 * gaps of 0.4.
 */
const chevron = (y: number): Outline => [
  [-1.6, y - 0.75],
  [0, y + 0.25],
  [1.6, y - 0.75],
  [1.6, y + 0.05],
  [0, y + 1.05],
  [-1.6, y + 0.05],
];

const trooper: Solid = [
  ...extrude('#F4F5F7', chevron(0.95), 0.6, 0.12),
  ...extrude(lime, chevron(-0.25), 0.6, 0.12),
  ...extrude('#7FA83A', chevron(-1.45), 0.6, 0.12),
];

/**
 * The hammer is put together upright, then turned by -38 degrees as one piece and moved forward by
 * 0.6, so that it lies across the front of the shield.
 */
const enforcer: Solid = [
  ...extrude(
    '#C9D6EC',
    xy('0 -2, 1.5 -0.9, 1.7 1.3, 0.9 1.7, 0 1.5, -0.9 1.7, -1.7 1.3, -1.5 -0.9'),
    0.7,
    0.2,
  ),
  ...move(
    turn(
      [...box('#1B2438', 0.3, 2.9, 0.3), ...move(box('#F5B740', 1.75, 0.95, 0.7, 0.16), 0, 1)],
      0,
      0,
      -38,
    ),
    -0.1,
    -0.1,
    0.6,
  ),
];

/** A gear with a hole can't be one outline, so it is a wheel of wedges. */
export function gear(color: string): Solid {
  return Array.from({ length: 8 }, (_, index) => {
    // `share` runs from 0 to 1 across one wedge of 45 degrees. The end of a wedge has the same
    // points as the start of the next, so the ring closes without gaps. The tooth spans 0.28 to
    // 0.72 at radius 1.9, and the inner radius of 0.72 leaves the hole.
    const at = (share: number, radius: number): [number, number] => {
      const angle = ((index + share) / 8) * Math.PI * 2;
      return [Math.cos(angle) * radius, Math.sin(angle) * radius];
    };
    return extrude(
      color,
      [
        at(0, 0.72),
        at(0, 1.42),
        at(0.22, 1.46),
        at(0.28, 1.9),
        at(0.72, 1.9),
        at(0.78, 1.46),
        at(1, 1.42),
        at(1, 0.72),
      ],
      0.6,
      0.07,
    );
  }).flat();
}

export const spanner: Solid = extrude(
  lime,
  xy(`
    -0.34 -2.1, 0.34 -2.1, 0.34 0.9, 0.85 1.3, 0.85 2.1, 0.4 2.3, 0.36 1.62, 0 1.44,
    -0.36 1.62, -0.4 2.3, -0.85 2.1, -0.85 1.3, -0.34 0.9
  `),
  0.5,
  0.08,
);
/**
 * The gear is 0.6 thick and ends at z 0.3; the spanner's back is at 0.62 - 0.25 = 0.37, so the two
 * don't cut into each other.
 */
const fixes: Solid = [...gear('#93A7C8'), ...move(turn(spanner, 0, 0, -42), 0.1, 0, 0.62)];

const badge = (
  name: string,
  solid: Solid,
  size: number,
  turned: readonly [number, number, number?] = [6, -20],
): Picture => ({
  path: `public/assets/images/balance/${name}.webp`,
  width: 96,
  height: 96,
  // Solids have different extents, so the caller picks a `size` that fits the fixed frame.
  draw: () =>
    drawSolid(solid, {
      at: [48, 49],
      size,
      turn: turned,
      light: { dark: 0.42, shade: '#141C30', rimPower: 0.55 },
    }),
});

/** A drone is framed by its own outline: the tall ones are drawn smaller. */
const droneFrames = {
  hitch: [18.5, -0.2],
  guard: [20.5, 0],
  medpro: [21.5, 0],
  agent: [18.5, -0.5],
  zenith: [18.5, -0.5],
  shadow: [18.5, 0.1],
} as const;

/**
 * `Object.keys` is typed as plain strings, so the cast restores the faction names.
 */
const factions = Object.keys(factionColors) as Faction[];

export const balancePictures: readonly Picture[] = [
  ...factions.flatMap((faction): Picture[] => [
    {
      path: `public/assets/images/balance/faction_${faction}.webp`,
      width: 52,
      height: 44,
      quality: 0.95,
      draw: () => `<g transform="translate(26 22) scale(0.43)">${drawEmblem(faction)}</g>`,
    },
    {
      path: `public/assets/images/balance/faction_big_${faction}.webp`,
      width: 416,
      height: 352,
      // Eight times the small picture in width and height, with the scale raised to match: 0.43
      // times 8 is about 3.45.
      draw: () =>
        `<g transform="translate(208 176) scale(3.45)">${drawEmblem(faction, factionColors[faction], true)}</g>`,
    },
  ]),
  ...Object.entries(drones).map(([name, solid]) => {
    // A drone needs an entry in `droneFrames`; without one, taking apart the undefined value
    // throws while the module loads. `lift` shifts the solid up or down before it is drawn, to
    // centre it in the frame.
    const [size, lift] = droneFrames[name as keyof typeof drones];
    return badge(`drone_${name}`, move(solid, 0, lift), size, [
      6,
      name === 'shadow' || name === 'medpro' ? -8 : -16,
    ]);
  }),
  badge('class_trooper', trooper, 20.5, [0, -14]),
  badge('class_enforcer', enforcer, 21.5),
  badge('other_fixes', fixes, 19.5, [4, -12]),
];
