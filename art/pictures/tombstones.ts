/*
 * Builds gravestone stickers by joining solids, the slab plus whatever stands on or near it, and
 * passing them to one shared drawing function. The list at the end holds functions rather than
 * finished pictures, so no stone is drawn until its entry is called. Variety comes from the index
 * alone: remainders choose colour, slab shape, cracks and candle side, so the same index gives the
 * same choices each time. Sizes in solids are units; the size and height handed over with them are
 * pixels.
 */
import { type Faction, factionColors } from '../drawing/color.ts';
import { cutOut, series } from '../drawing/sticker.ts';
import { emblemOutlines } from '../parts/emblems.ts';
import { heroList } from '../parts/heroes.ts';
import { line } from '../parts/lines.ts';
import type { Outfit } from '../parts/outfit.ts';
import { candle, crack, type Slab, slabFront, stoneColors, tombstone } from '../parts/stones.ts';
import { weapons } from '../parts/weapons.ts';
import { drawSolid } from '../solid/draw.ts';
import { grow, move, turn } from '../solid/place.ts';
import { extrude, type Solid } from '../solid/solid.ts';
import { funnyStones } from './funny-stones.ts';
import { stickerHeroes, stickerLight } from './hero-stickers.ts';

/**
 * Stones pick from this list by index modulo its length, so a new or moved entry in stoneColors
 * recolours the stones that choose this way.
 */
const colors = Object.values(stoneColors);
const slabNames: readonly Slab[] = ['round', 'gothic', 'square', 'broken', 'shoulders'];

/**
 * The origin of the solid lands at x 180 and at `y` in the picture, and `size` is pixels per unit
 * before perspective. With the eye 18 units away, a point one unit nearer than the origin is drawn
 * 18/17 as large, so 92 pixels become about 97.
 */
const drawStone = (solid: Solid, size = 92, y = 288, turned = -20): string =>
  cutOut(
    drawSolid(solid, { at: [180, y], size, turn: [8, turned], distance: 18, light: stickerLight }),
  );

/** The hero's face looks out of the stone it was hewn from; only the eyes still shine. */
function drawFaceStone(index: number): string {
  // Runs with index 0 to 9, so stickerHeroes needs at least ten entries; a missing one would throw
  // here, as the `!` only quiets the type check.
  const { helmet, outfit } = stickerHeroes[index]!;
  const { stone, edge } = colors[index % colors.length]!;
  const hewn: Outfit = { main: edge, second: stone, dark: '#4A566E', glow: outfit.glow };
  return drawStone(
    [
      ...tombstone('square', colors[index % colors.length]!),
      ...move(grow(helmet(hewn), 0.7), 0, 1.35, 0.1),
      ...candle(index % 2 ? 1 : -1),
    ],
    92,
    286,
  );
}

/**
 * The factor 0.0145 brings the emblem's outline to stone units, so 100 becomes 1.45. The glow
 * paint skips the lighting and keeps the exact faction colour. The plate is 0.1 thick and centred
 * on slabFront, so its face stands 0.05 in front of that depth. Outlines must run
 * counter-clockwise, or extrude would turn the faces inwards.
 */
function drawFactionStone(faction: Faction): string {
  const color = factionColors[faction];
  return drawStone(
    [
      ...tombstone('gothic', stoneColors.grey),
      ...emblemOutlines(faction).flatMap((outline) =>
        move(
          extrude(
            { glow: color },
            outline.map(([x, y]): [number, number] => [x * 0.0145, y * 0.0145]),
            0.1,
            0.02,
          ),
          0,
          1.35,
          slabFront,
        ),
      ),
      ...candle(-0.95),
      ...candle(0.95),
    ],
    96,
    290,
  );
}

/**
 * The second stroke sits 0.26 lower and is shorter, 0.8 against 1.1, so lines(1.15) writes at 1.15
 * and 0.89.
 */
const lines = (y: number): Solid => [
  ...line(
    '#4A566E',
    [
      [-0.55, y],
      [0.55, y],
    ],
    0.1,
    slabFront + 0.01,
  ),
  ...line(
    '#4A566E',
    [
      [-0.4, y - 0.26],
      [0.4, y - 0.26],
    ],
    0.1,
    slabFront + 0.01,
  ),
];

/** A helmet left on top of its owner's stone. */
function drawHelmetStone(index: number): string {
  // Even indexes get 'shoulders' and a tilt of 8 degrees, odd ones 'square' and -9; 0, 3, 6 and 9
  // are cracked. The helmet is scaled and tilted before it is moved, since both work around the
  // origin and would otherwise shift it off the stone. At 66 pixels a unit its height of 2.98
  // comes to about 197 pixels, which is why this scale is smaller than for the bare stones.
  const { helmet, outfit } = heroList[index]!;
  const slab: Slab = index % 2 ? 'square' : 'shoulders';
  return drawStone(
    [
      ...tombstone(slab, colors[(index + 2) % colors.length]!),
      ...lines(1.15),
      ...(index % 3 ? [] : crack(0.62, 1.1)),
      ...move(turn(grow(helmet(outfit), 0.72), 0, 8, index % 2 ? -9 : 8), 0, 2.98, 0.05),
    ],
    66,
    314,
  );
}

/**
 * One entry for each index of drawWeaponStone, so the length must cover the count in the list at
 * the end. Position also decides the pose: even entries cross, odd ones lean. The blade stands at
 * 1 and 7, so it leans both times, once on 'shoulders' and once on 'round'.
 */
const armory = [
  weapons.hammer,
  weapons.blade,
  weapons.longRifle,
  weapons.bow,
  weapons.rifle,
  weapons.launcher,
  weapons.scatter,
  weapons.blade,
];

/** Brings a weapon to a length that suits a stone, its middle on the origin. */
function fitLength(weapon: Solid, length: number): Solid {
  // Only the height is measured and centred; x and z keep their offsets.
  const heights = weapon.flatMap((face) => face.points.map(([, y]) => y));
  const [low, high] = [Math.min(...heights), Math.max(...heights)];
  // The cap of 0.062 keeps small weapons from being blown up to full length. For a length of 4, a
  // weapon 100 high is scaled by 0.04 and fills it, while one 50 high would need 0.08, gets 0.062
  // and ends 3.1 long.
  return grow(move(weapon, 0, -(low + high) / 2), Math.min(0.062, length / (high - low)));
}

/** Weapons that lean on a stone, or two that cross behind it. */
function drawWeaponStone(index: number): string {
  // The quarter turn around y shows the weapon from its side. In the crossed pair both get the
  // same 42 degree tilt, but turn applies the tilt before the half turn around y, so the second
  // one leans the other way. They lie 0.3 apart in depth.
  const { outfit } = heroList[(index * 5 + 1) % heroList.length]!;
  const isCrossed = index % 2 === 0;
  const bare = armory[index]!({ ...outfit, dark: '#3A4766' });
  const weapon = turn(fitLength(bare, isCrossed ? 4 : 3.2), 0, 90);
  const placed = isCrossed
    ? [
        ...move(turn(weapon, 0, 0, 42), 0, 1.75, -0.55),
        ...move(turn(weapon, 0, 180, 42), 0, 1.75, -0.85),
      ]
    : move(turn(weapon, 0, 0, -13), 0.62, 1.6, 0.75);
  // The order of the parts doesn't decide what covers what; drawSolid sorts the faces by depth.
  return drawStone(
    [
      ...tombstone(
        isCrossed ? 'shoulders' : slabNames[(index + 3) % slabNames.length]!,
        colors[(index + 1) % colors.length]!,
        isCrossed ? 0 : 5,
      ),
      ...(isCrossed ? [...lines(1.4), ...candle(-0.9), ...candle(0.9)] : lines(1.5)),
    ].concat(placed),
    isCrossed ? 76 : 80,
    296,
  );
}

/**
 * A new key in factionColors adds a stone by itself, provided emblemOutlines knows it.
 */
const factions = Object.keys(factionColors) as Faction[];
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => () => draw(index));

/**
 * The weapon stones follow the twelve helmets as places 13 to 20, though their own index starts at
 * 0 again. Raising a count needs matching entries in heroList, stickerHeroes or armory.
 */
export const tombstonePictures = [
  ...series('59a1', 'lapidas', times(10, drawFaceStone)),
  ...series(
    'f937',
    'lapidas',
    factions.map((faction) => () => drawFactionStone(faction)),
  ),
  ...series('397e', 'lapidas', [...times(12, drawHelmetStone), ...times(8, drawWeaponStone)]),
  ...series(
    'a37d',
    'lapidas',
    funnyStones.map((stone) => () => drawStone(stone, 90, 284)),
  ),
];
