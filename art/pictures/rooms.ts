/*
 * Composes the large pictures for five screens, each as one string of SVG layers. The draw
 * functions list their layers from back to front and join them, so the order in the list decides
 * what covers what: backdrop or base gradient, glow, solids, then in most cases a dark veil
 * towards the bottom edge. Coordinates are pixels of the picture itself, so the sizes in
 * roomPictures have to agree with those used inside the matching function.
 */
import type { Picture } from '../drawing/browser.ts';
import { gold, lime, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { createRandom } from '../drawing/random.ts';
import { blur, light, polygon, rimmed, veil } from '../drawing/svg.ts';
import { foreArm } from '../parts/armor.ts';
import { drawBackdrop, moods } from '../parts/backdrop.ts';
import { bust, figure, type Pose } from '../parts/figure.ts';
import { glove } from '../parts/hands.ts';
import { helmets } from '../parts/helmets.ts';
import { outfits } from '../parts/outfit.ts';
import { beacon, crate, gate, link } from '../parts/props.ts';
import { scarf } from '../parts/scarf.ts';
import { hold, weapons } from '../parts/weapons.ts';
import { drawSolid } from '../solid/draw.ts';
import { grow, move, turn } from '../solid/place.ts';

function drawRoomHero(): string {
  const outfit = { ...outfits.city, main: '#4E6894' };
  // Only the main colour of the city outfit is replaced, in a copy, so the shared outfit stays as
  // it is for the other pictures.
  const solid = [...bust(outfit, helmets.trooper, [2, -10, 0]), ...scarf('#8DBB3E', 1)];
  // The anchor lies far below the bottom edge at 960, because the body is measured upwards from
  // the ground. At size 10.2 a point 150 units up lands near 2130 - 1530 = 600, so just the upper
  // part of the hero is in view.
  const player = drawSolid(solid, {
    at: [845, 2130],
    size: 10.2,
    turn: [2, -16],
    distance: 620,
    bloom: 22,
    light: { rim: [0.8, 0.5, -0.15], dark: 0.28 },
  });
  return [
    drawBackdrop({
      width: 1440,
      height: 960,
      mood: moods.teal,
      seed: 3,
      sun: [1060, 250],
      shard: 3.4,
      soft: 2.2,
    }),
    rimmed(player, 6, -5, lime),
    veil(
      [0, 620, 1440, 340],
      [
        [0, '#101318', 0],
        [1, '#101318', 0.7],
      ],
    ),
  ].join('');
}

/**
 * Hand positions for holding a weapon. The rifle in drawMyRoom is placed with the same right hand
 * point and one close to the left hand, so a change here has to be made there too.
 */
const ready: Pose = {
  leftHand: [-14, 118, 27],
  rightHand: [16, 104, 22],
  leftFoot: [-18, 9, 4],
  rightFoot: [18, 9, -4],
};
const calm: Pose = {
  leftHand: [-37, 90, 4],
  rightHand: [36, 94, 10],
  leftFoot: [-18, 9, 0],
  rightFoot: [18, 9, 0],
};

function drawMyRoom(): string {
  const { renegados, city, skytech } = outfits;
  // Shared camera and light for the three figures, so that they seem to stand in one room. Without
  // as const the at and turn lists would widen to plain number arrays and lose their fixed length.
  const view = (x: number, y: number, size: number, turned: number) =>
    ({
      at: [x, y],
      size,
      turn: [2, turned],
      distance: 1100,
      bloom: 9,
      light: { rim: [0.4, 0.75, -0.3], dark: 0.2 },
    }) as const;
  // The first point repeats the right hand of the ready pose; the second is 3 higher and 2 further
  // forward than its left hand.
  const rifle = (outfit: typeof city) =>
    hold(weapons.rifle(outfit), [16, 104, 22], [-14, 121, 29], [0, 0.6, 1]);
  // The two armed figures come first and the larger, unarmed one last, so he stands in front of
  // them. The final veil reaches 0.85 at 560 + 0.6 * 520 = 872, just above the anchors at 880 and
  // 970, so the feet sink into the dark.
  return [
    veil(
      [0, 0, 1296, 1080],
      [
        [0, '#0B1A20'],
        [0.5, '#1D4A48'],
        [1, '#0A1216'],
      ],
    ),
    light(648, 330, 620, 520, lime, 0.75),
    drawSolid(gate('#2A3F52', '#4A6780', lime), {
      at: [648, 390],
      size: 2.75,
      turn: [4, 0],
      distance: 900,
      bloom: 12,
      light: { rim: [0, -0.3, 0.9], rimPower: 0.1 },
    }),
    blur(polygon(xy('420 200, 876 200, 1150 1080, 146 1080'), lime, 'opacity="0.14"'), 40),
    rimmed(
      drawSolid(figure(renegados, helmets.punk, ready, rifle(renegados)), view(360, 880, 3.7, 16)),
      4,
      -4,
      lime,
    ),
    rimmed(
      drawSolid(figure(skytech, helmets.halo, ready, rifle(skytech)), view(940, 880, 3.7, -16)),
      -4,
      -4,
      lime,
    ),
    rimmed(drawSolid(figure(city, helmets.trooper, calm), view(648, 970, 4.3, 0)), 4, -5, lime),
    veil(
      [0, 560, 1296, 520],
      [
        [0, '#101318', 0],
        [0.6, '#101318', 0.85],
        [1, '#101318', 1],
      ],
    ),
  ].join('');
}

function drawInvitation(): string {
  // The rings get thinner and fainter as they grow: widths 7, 6, 5, 4 and opacities 0.75, 0.58,
  // 0.41, 0.24. A sixth ring would push the opacity below zero, so a longer list needs a smaller
  // step.
  const rings = [90, 160, 240, 330].map(
    (radius, index) =>
      `<circle cx="580" cy="215" r="${radius}" fill="none" stroke="${lime}" stroke-width="${7 - index}" opacity="${0.75 - index * 0.17}"/>`,
  );
  const { city } = outfits;
  // Glove, forearm and beacon share the coordinates of the hand and go into one solid, so a single
  // turn and distance applies to all of them. The beacon is shrunk before it is moved, which
  // leaves its offset of 4 and 3.6 unscaled.
  const hand = [
    ...glove(city, { bend: [0.75, 0.8, 0.8, 0.8, 0.8], thumb: 34, spread: 0 }),
    ...foreArm(city, [0, -42, -1], [0, -12, 0], [0, 0, 1]),
    ...move(grow(beacon('#4A5C7E', '#93A7C8', '#1B2438', lime), 0.62), 0, 4, 3.6),
  ];
  // The glow has the same centre as the rings, 580 and 215, and both come before the hand, which
  // therefore covers them.
  return [
    drawBackdrop({
      width: 1160,
      height: 800,
      mood: moods.green,
      seed: 8,
      sun: [580, 240],
      soft: 6,
    }),
    light(580, 215, 420, 420, lime, 0.8),
    ...rings,
    drawSolid(hand, { at: [646, 566], size: 14, turn: [4, -24, 4], distance: 160, bloom: 18 }),
    veil(
      [0, 600, 1160, 200],
      [
        [0, '#101318', 0],
        [1, '#101318', 0.8],
      ],
    ),
  ].join('');
}

function drawInvalidLink(): string {
  // The fixed seed, set anew on each call, gives the same splinters every time the picture is
  // drawn.
  const random = createRandom(5);
  // The two middle links are turned by 24 and 196, nearly half a turn apart, so they point in
  // opposite directions. The outer ones are tipped by 78 and appear almost edge-on, as neighbours
  // in a chain do.
  const chain = [
    ...move(turn(link('#6C7C94', 17, 15, 6, 0.42), 8, 0, 24), -33, 2, 0),
    ...move(turn(link('#6C7C94', 17, 15, 6, 0.42), 8, 0, 196), 36, -6, 0),
    ...move(turn(link('#3F4B60', 17, 15, 6), 78, 8, 14), -86, -22, 0),
    ...move(turn(link('#3F4B60', 17, 15, 6), 78, 8, 12), 88, 14, 0),
  ];
  const splinters = Array.from({ length: 22 }, () => {
    // Each splinter takes three numbers here and then one colour pick. Another order, or one more
    // call in between, would change this splinter and all that follow.
    const [angle, far, size] = [
      random.between(0, 6.3),
      random.between(30, 210),
      random.between(7, 24),
    ];
    const [x, y] = [540 + Math.cos(angle) * far, 375 + Math.sin(angle) * far];
    // A lopsided triangle around the point. With x 640, y 375 and size 10 its corners are 640 365,
    // 646 378 and 637 381.
    return polygon(
      [
        [x, y - size],
        [x + size * 0.6, y + size * 0.3],
        [x - size * 0.3, y + size * 0.6],
      ],
      random.pick([red, '#FF9AAB', '#A82B45']),
    );
  });
  // The small bright glow comes last, so it also lies over the splinters and the links around the
  // break.
  return [
    drawBackdrop({
      width: 1080,
      height: 771,
      mood: moods.red,
      seed: 6,
      sun: [540, 360],
      sunColor: red,
      soft: 7,
    }),
    light(540, 375, 470, 400, red, 0.65),
    drawSolid(chain, {
      at: [540, 375],
      size: 5.2,
      light: { rim: [0, -0.2, 0.4], rimPower: 0, key: [-0.3, 0.9, 0.6] },
    }),
    ...splinters,
    light(540, 372, 120, 120, '#FFD0D8', 0.7),
  ].join('');
}

function drawUpdate(): string {
  const rays = [-34, -22, -11, 0, 12, 24, 36].map((angle, index) => {
    const spread = (angle * Math.PI) / 180;
    // The angle is measured from straight up, hence sine for x and a subtracted cosine for y.
    // Angle 0 ends at 930, -320, and even the outermost rays end above the top edge, so their
    // blunt ends stay out of sight.
    const [x, y] = [930 + Math.sin(spread) * 760, 440 - Math.cos(spread) * 760];
    // The rays start 20 apart, from 870 to 990, and widen to 100 at the far end. Odd ones are
    // fainter, which keeps neighbours distinct.
    return polygon(
      [
        [870 + index * 20, 440],
        [x - 50, y],
        [x + 50, y],
      ],
      gold,
      `opacity="${index % 2 ? 0.14 : 0.24}"`,
    );
  });
  // The rays are joined before blur, so they are softened as one group, and they precede the crate
  // so that they rise from behind it.
  return [
    drawBackdrop({
      width: 1320,
      height: 800,
      mood: moods.amber,
      seed: 12,
      sun: [930, 330],
      sunColor: gold,
      soft: 3,
    }),
    light(930, 380, 560, 430, gold, 0.75),
    blur(rays.join(''), 10),
    drawSolid(crate('#3A4C68', '#7F93B2', '#141C2C', gold), {
      at: [930, 520],
      size: 5,
      turn: [18, -28],
      distance: 420,
      bloom: 18,
      light: { rim: [0.1, 0.9, -0.1], rimColor: gold, rimPower: 0.7 },
    }),
    veil(
      [0, 480, 1320, 320],
      [
        [0, '#0A0C10', 0],
        [1, '#0A0C10', 0.85],
      ],
    ),
  ].join('');
}

/**
 * The name includes the file extension, since the list mixes jpg and webp.
 */
const picture = (name: string, width: number, height: number, draw: () => string): Picture => ({
  path: `public/assets/images/${name}`,
  width,
  height,
  draw,
});

export const roomPictures: readonly Picture[] = [
  picture('room_hero.jpg', 1440, 960, drawRoomHero),
  picture('my_room_hero.jpg', 1296, 1080, drawMyRoom),
  picture('invitation_hero.jpg', 1160, 800, drawInvitation),
  picture('invalid_link_hero.jpg', 1080, 771, drawInvalidLink),
  picture('update_hero.webp', 1320, 800, drawUpdate),
];
