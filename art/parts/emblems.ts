/*
 * Keeps the faction emblems as lists of corners and turns them into flat SVG or into outlines for
 * solids. `drawEmblem` fills the outlines and, on request, lays the light and then the dark facets
 * over them in shades of the same colour. `emblemOutlines` negates y for a space with y up. Both
 * it and `flip` also reverse the corners, because mirroring alone would turn their winding round.
 */
import { type Faction, factionColors, mix } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { polygon } from '../drawing/svg.ts';

type Outline = readonly (readonly [number, number])[];

interface Emblem {
  /** Told apart by these outlines alone, in a box of 100 around the middle, y down. */
  readonly shape: readonly Outline[];
  /** Lighter and darker facets for large sizes. */
  readonly light: readonly Outline[];
  readonly dark: readonly Outline[];
}

const flip = (outline: Outline): Outline =>
  outline.map(([x, y]): [number, number] => [-x, y]).toReversed();

const bolt: Outline = xy('-6 -48, 44 -48, 20 -14, 50 -14, -30 48, -10 8, -48 8');
/**
 * The right half from top to bottom. Its first and last corners must lie on x 0: the full shield
 * drops their mirrored copies with `slice(1, -1)`, which gives 6 + 4 = 10 corners.
 */
const shieldHalf: Outline = xy('0 -46, 20 -36, 42 -38, 40 6, 26 28, 0 48');
/**
 * Starts 8 from the axis, so the wing and its flipped twin leave a gap of 16.
 */
const wing: Outline = xy('8 44, 8 -8, 52 -40, 46 -6, 34 2, 38 10, 26 18, 28 26');
const flame: Outline = xy(`
  2 -50, 12 -28, 24 -18, 30 -34, 42 -4, 38 26, 20 46, -20 46, -38 26, -40 0, -30 -14, -22 -4,
  -12 -26
`);

/**
 * Facets repeat corners of the outlines as plain numbers, such as -6 -48 and 44 -48 of `bolt`, so
 * a changed outline needs its facets changed too.
 */
const emblems: Record<Faction, Emblem> = {
  renegados: {
    shape: [bolt],
    light: [xy('-6 -48, 44 -48, 6 -14, -27 -20'), xy('20 -14, 50 -14, 10 17, -4 6')],
    dark: [xy('-48 8, -10 8, -4 -4, -36 -6'), xy('-30 48, -10 8, 2 8, 10 17')],
  },
  armas_y_fuerzas: {
    shape: [[...shieldHalf, ...flip(shieldHalf).slice(1, -1)]],
    light: [xy('0 -46, 0 -16, -42 -16, -42 -38, -20 -36'), xy('0 -2, 0 14, -30 -4, -30 -14')],
    dark: [
      xy('0 -2, 30 -14, 30 -4, 0 14'),
      xy('0 14, 26 28, 0 48'),
      xy('0 -16, 0 -46, 20 -36, 42 -38, 41 -16'),
    ],
  },
  skytech: {
    shape: [wing, flip(wing), xy('0 -50, 10 -26, 0 -14, -10 -26')],
    light: [xy('-8 44, -8 -8, -52 -40, -20 6'), xy('0 -50, 0 -14, -10 -26')],
    dark: [xy('8 44, 28 26, 26 18, 8 16'), xy('34 2, 46 -6, 20 -2, 38 10')],
  },
  pyro: {
    shape: [flame],
    light: [xy('2 -50, -12 -26, -22 -4, -10 20, 4 -10'), xy('4 0, 16 20, 10 40, -10 40, -16 24')],
    dark: [xy('24 -18, 30 -34, 42 -4, 38 26, 24 10'), xy('-40 0, -38 26, -20 46, -26 16')],
  },
};

export function drawEmblem(
  faction: Faction,
  color: string = factionColors[faction],
  hasFacets = false,
): string {
  const { shape, light, dark } = emblems[faction];
  return [
    ...shape.map((outline) => polygon(outline, color)),
    ...(hasFacets ? light.map((outline) => polygon(outline, mix(color, '#FFFFFF', 0.4))) : []),
    ...(hasFacets ? dark.map((outline) => polygon(outline, mix(color, '#0A0F1C', 0.42))) : []),
  ].join('');
}

/** The outline for bodies that stand up, y up. */
export const emblemOutlines = (faction: Faction): [number, number][][] =>
  emblems[faction].shape.map((outline) =>
    outline.map(([x, y]): [number, number] => [x, -y]).toReversed(),
  );
