/*
 * Turns each faction's emblem into a sticker with a face. The emblem's outlines are extruded into
 * a body, the matching entry of `faces` is laid on its front, and both are drawn as one solid
 * before cutOut, so the face turns with the body.
 */
import { type Faction, factionColors, mix } from '../drawing/color.ts';
import { cutOut, series } from '../drawing/sticker.ts';
import { emblemOutlines } from '../parts/emblems.ts';
import { arc, flat, line } from '../parts/lines.ts';
import { disc } from '../parts/shell.ts';
import { drawSolid } from '../solid/draw.ts';
import { extrude, type Solid } from '../solid/solid.ts';

/**
 * The depth where faces begin. Layers add 0.2, 0.4 or 0.5 to it, which keeps flat shapes out of
 * one shared plane and fixes which covers which.
 */
const front = 13;
const ink = '#141A28';

/**
 * A positive look moves pupil and highlight to the right. With x 14 and look -2 the pupil sits at
 * 12, so a pair given 2 and -2 looks inward.
 */
const eye = (x: number, y: number, look: number): Solid => [
  ...flat({ glow: '#FFFFFF' }, disc(x, y, 9, 11), front),
  ...flat({ glow: ink }, disc(x + look, y - 1, 4.6, 6), front + 0.2),
  ...flat({ glow: '#FFFFFF' }, disc(x + look + 1.6, y + 1.6, 1.6, 1.8, 8), front + 0.4),
];
/**
 * At 0.5 ahead of the front, brows and mouths lie over all three layers of an eye.
 */
const stroke = (path: readonly (readonly [number, number])[], width = 4): Solid =>
  line({ glow: ink }, path, width, front + 0.5);

/** The emblems come alive: one face each. */
const faces: Record<Faction, Solid> = {
  renegados: [
    ...eye(-9, 12, 3),
    ...eye(13, 14, 3),
    ...stroke([
      [-20, 26],
      [-2, 21],
    ]),
    ...stroke([
      [6, 22],
      [24, 29],
    ]),
    ...stroke(arc(2, 2, 9, 190, 350, 7, 7)),
  ],
  armas_y_fuerzas: [
    ...eye(-14, 8, 2),
    ...eye(14, 8, -2),
    ...stroke(
      [
        [-27, 20],
        [-5, 13],
      ],
      6,
    ),
    ...stroke(
      [
        [27, 20],
        [5, 13],
      ],
      6,
    ),
    ...stroke([
      [-12, -16],
      [12, -16],
    ]),
  ],
  skytech: [
    ...eye(-18, -2, 3),
    ...eye(18, -2, -3),
    ...stroke(arc(-18, -19, 5, 190, 350, 6)),
    ...stroke(arc(18, -19, 5, 190, 350, 6)),
  ],
  pyro: [
    ...eye(-13, -6, 2),
    ...eye(13, -6, -2),
    ...flat({ glow: '#7A1E12' }, arc(0, -20, 14, 180, 360, 10), front),
    ...flat({ glow: '#FFD27A' }, arc(0, -30, 6, 0, 180, 8, 4), front + 0.2),
  ],
};

/**
 * Object.keys is typed as plain strings, hence the cast; the key order of factionColors sets the
 * order of the stickers.
 */
const factions = Object.keys(factionColors) as Faction[];

function drawFaction(faction: Faction): string {
  const color = mix(factionColors[faction], '#FFFFFF', 0.1);
  // An emblem may have several outlines; each becomes its own block, and flatMap joins them into
  // one solid.
  const solid = emblemOutlines(faction).flatMap((outline) =>
    extrude(color, outline, 24, 4, mix(color, '#FFFFFF', 0.25)),
  );
  return cutOut(
    drawSolid([...solid, ...faces[faction]], {
      at: [180, 180],
      size: 3.05,
      turn: [6, -18],
      light: { dark: 0.68, shade: '#1C2340', rimPower: 0.25 },
    }),
  );
}

export const factionStickers = series(
  'f937',
  'stickers',
  factions.map((faction) => () => drawFaction(faction)),
);
