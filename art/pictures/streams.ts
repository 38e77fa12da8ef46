/*
 * Draws six mock stream pictures from the shared scene helpers. drawStream derives everything from
 * its index: street mood, heroes, weapon, positions, health and the side of the camera window. It
 * stacks the street, blocks and rivals first, then the streamer's own weapon, and last the gauges
 * and camera that lie flat on the screen.
 */
import { lime, mix, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { polygon, rect } from '../drawing/svg.ts';
import { moods } from '../parts/backdrop.ts';
import { type Hero, heroList } from '../parts/heroes.ts';
import { weapons } from '../parts/weapons.ts';
import { drawSolid } from '../solid/draw.ts';
import { move, turn } from '../solid/place.ts';
import { box, type Solid } from '../solid/solid.ts';
import { covers, put, scene, thing, times } from './scenes.ts';

/**
 * The length of this list sets how many pictures are made; drawStream indexes it without wrapping.
 */
const streets = ['teal', 'magenta', 'amber', 'blue', 'green', 'red'] as const;
const fights = ['aim', 'sprint', 'leap'] as const;

/**
 * Wraps around, so the index sums below may exceed the number of heroes.
 */
const heroAt = (index: number): Hero => heroList[index % heroList.length]!;

/** What viewers see: rivals in the street, the streamer's weapon, and a face in the corner. */
function drawStream(index: number): string {
  const mood = streets[index]!;
  const near = moods[mood].near;
  const [rival, other] = [heroAt(index * 5 + 7), heroAt(index * 7 + 4)];
  // Odd streams get the rifle, even ones the scatter, in the colours of yet another hero.
  const own = (index % 2 ? weapons.rifle : weapons.scatter)(heroAt(index * 5 + 2).outfit);
  // Runs from far to near: the smaller rival stands behind the second block, and the larger one in
  // front of it. Health falls by 0.08 per stream, from 0.72 to 0.32 for the sixth.
  return [
    scene(mood, index + 60, { soft: 1, sun: [300 + index * 80, 150], shard: index % 3 ? 0 : 1.6 }),
    polygon(xy('0 540, 0 452, 330 400, 640 400, 960 452, 960 540'), mix(near, '#FFFFFF', 0.07)),
    polygon(xy('470 400, 490 400, 560 540, 400 540'), mix(near, lime, 0.16)),
    cover(170 + index * 12, 432, 1.5, near),
    put(other.slug, fights[(index + 1) % 3]!, {
      x: 320 + index * 20,
      y: 420,
      size: 0.95,
      turned: 30,
    }),
    cover(690 - index * 10, 430, 1.2, near),
    put(rival.slug, fights[index % 3]!, { x: 560 - index * 12, y: 478, size: 1.6, turned: -24 }),
    thing(turn(own, -78, 0), 735, 520, 9.5, [-4, -22, 0], { rimPower: 0.4 }),
    drawGauges(0.72 - index * 0.08),
    drawCamera(heroAt(index * 5 + 1), index % 2 ? 20 : 760),
  ].join('');
}

/** A block to hide behind. */
function cover(x: number, y: number, size: number, near: string): string {
  const block: Solid = [
    ...box(mix(near, '#9FB4D8', 0.4), 74, 44, 34, 5),
    ...move(box({ glow: lime }, 46, 3, 1, 0.3), 0, 8, 17.4),
  ];
  // Blocks left and right of the middle at 480 get opposite turns, so both show the side facing
  // the street.
  return thing(block, x, y, size, [10, x < 480 ? 24 : -24]);
}

/** Aim, health and both teams, without a single letter. */
function drawGauges(health: number): string {
  // The fill is inset by 2 all round, so a bar 220 long at 0.72 is filled for 216 * 0.72 = 155.52.
  // A share above 1 would run past the dark bed.
  const bar = (x: number, y: number, long: number, share: number, color: string): string =>
    rect(x, y, long, 13, '#0A0F1C', 'opacity="0.7"') +
    rect(x + 2, y + 2, (long - 4) * share, 9, color);
  return [
    '<path d="M480 246V260M480 280V294M456 270H470M490 270H504" stroke="#FFFFFF" stroke-width="3"/>',
    bar(24, 500, 220, health, lime),
    bar(24, 480, 150, 0.5, '#5B9BFF'),
    bar(400, 20, 76, 0.8, '#5B9BFF'),
    bar(484, 20, 76, 0.55, red),
  ].join('');
}

function drawCamera({ helmet, outfit }: Hero, x: number): string {
  const head = drawSolid(helmet(outfit), {
    at: [90, 70],
    size: 29,
    turn: [4, x < 480 ? 20 : -20],
    distance: 12,
  });
  // Positions inside the group count from the window's corner. The outline comes after the head so
  // that it stays visible where they overlap.
  return `<g transform="translate(${x} 20)">${rect(0, 0, 180, 112, mix(outfit.main, '#101828', 0.5))}${head}<rect width="180" height="112" fill="none" stroke="${lime}" stroke-width="4"/></g>`;
}

/**
 * 640 by 360 keeps the 16 to 9 ratio of the scene, so nothing is stretched.
 */
export const streamPictures = covers('streams', times(streets.length, drawStream), [640, 360]);
