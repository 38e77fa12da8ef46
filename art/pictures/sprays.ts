/*
 * Turns heroes, faction emblems, animals and two sets of stencils into spray pictures. For each
 * item a closure builds the drawing, centres it and passes it to sprayed with its colour and a
 * number; series collects the closures under a code and a folder name.
 */
import { type Faction, factionColors, mix } from '../drawing/color.ts';
import { series, sprayed } from '../drawing/sticker.ts';
import { animals, drawAnimal } from '../parts/animals.ts';
import { drawEmblem } from '../parts/emblems.ts';
import { drawSolid } from '../solid/draw.ts';
import { turn } from '../solid/place.ts';
import type { Solid } from '../solid/solid.ts';
import { stickerHeroes } from './hero-stickers.ts';
import { drawStencil, feasts, stencils } from './stencils.ts';

/**
 * Moves a drawing made around 0, 0 to its spot in the picture. The scale is applied first, around
 * the drawing's own middle, so the size does not shift it.
 */
const place = (content: string, size = 1): string =>
  `<g transform="translate(180 172) scale(${size})">${content}</g>`;

/** A hero cut into a stencil: one colour, its shade, and white for what shines. */
function drawHeroSpray(index: number): string {
  const { helmet, outfit, faction } = stickerHeroes[index]!;
  const color = mix(factionColors[faction], '#FFFFFF', 0.12);
  // The helmet is built with the outfit's colours replaced by two tints of the faction colour and
  // one dark, which reduces the hero to a few tones.
  const cut: Solid = helmet({
    ...outfit,
    main: color,
    second: mix(color, '#FFFFFF', 0.5),
    dark: '#0F1322',
  });
  // Even and odd heroes lean and look to opposite sides: -6 and -22 against 6 and 22.
  const head = drawSolid(turn(cut, 0, 0, index % 2 ? 6 : -6), {
    at: [180, 186],
    size: 88,
    turn: [4, index % 2 ? 22 : -22],
    light: { key: [-0.6, 0.5, 0.6], dark: 0.3, bright: 1, shade: '#0F1322', rimPower: 0 },
  });
  return sprayed(head, color, index + 40);
}

const factions = Object.keys(factionColors) as Faction[];

/**
 * The numbers given to sprayed start at 40, 70, 100, 200 and 300 for the five groups, so they stay
 * distinct while a group is shorter than the gap to the next. An emblem is drawn twice: first dark
 * and shifted by 5 and 6 as a shadow, then in colour on top.
 */
export const sprayPictures = [
  ...series(
    '59a1',
    'sprays',
    stickerHeroes.map((_, index) => () => drawHeroSpray(index)),
  ),
  ...series(
    'f937',
    'sprays',
    factions.map(
      (faction, index) => () =>
        sprayed(
          place(
            drawEmblem(faction, '#0F1322').replace(/^/, '<g transform="translate(5 6)">') +
              '</g>' +
              drawEmblem(faction, factionColors[faction], true),
            2.45,
          ),
          factionColors[faction],
          index + 70,
        ),
    ),
  ),
  ...series(
    '5f2b',
    'sprays',
    stencils.map(
      (stencil, index) => () => sprayed(place(drawStencil(stencil)), stencil.color, index + 100),
    ),
  ),
  ...series(
    '7f52',
    'sprays',
    Object.values(animals).map(
      (animal, index) => () => sprayed(place(drawAnimal(animal), 1.2), animal.color, index + 200),
    ),
  ),
  ...series(
    '4030',
    'sprays',
    feasts.map(
      (stencil, index) => () => sprayed(place(drawStencil(stencil)), stencil.color, index + 300),
    ),
  ),
];
