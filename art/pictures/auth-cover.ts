/*
 * Paints the tall sign-in cover as SVG text on a canvas of 1080 by 2400. Each helper returns a
 * string, and `drawCover` joins them from back to front, so a later piece covers an earlier one:
 * sky and towers, traffic, the beam, the roof, the squad and finally a dark veil. The horizontal
 * position `sun` ties the lights, the towers and the beam together. The city can also be drawn
 * alone, with another sun.
 */
import { lime } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { createRandom } from '../drawing/random.ts';
import { blur, light, polygon, rect, rimmed, veil } from '../drawing/svg.ts';
import { drawShard, drawTowers } from '../parts/city.ts';
import { figure, type Pose } from '../parts/figure.ts';
import { helmets } from '../parts/helmets.ts';
import { outfits } from '../parts/outfit.ts';
import { scarf } from '../parts/scarf.ts';
import { hold, weapons } from '../parts/weapons.ts';
import { drawSolid, type Light } from '../solid/draw.ts';

/** The sign-in screens' own colours. */
export const [page, pink] = ['#05161B', '#F44FD1'];
/**
 * Shared by the two nearer rows of towers; the farthest row has no signs.
 */
const signs = [pink, '#19D3F0', '#FF7BC8'];

/**
 * The three rows go from far to near: their bases move down from 1120 to 1320, they grow from 520
 * to 860 and their colours get darker. The pink light is drawn between the first two rows, so it
 * tints the farthest towers and stays behind the others.
 */
export function drawCity(sun: number): string {
  return [
    veil(
      [0, 0, 1080, 2400],
      [
        [0, '#071A26'],
        [0.16, '#173049'],
        [0.32, '#5A2A78'],
        [0.43, '#B5439C'],
        [0.5, '#3A1E4E'],
        [1, page],
      ],
    ),
    light(sun, 420, 900, 760, lime, 0.55),
    drawTowers({
      base: 1120,
      height: 520,
      width: 1080,
      tower: [34, 80],
      color: '#6E5596',
      haze: '#D565B4',
      seed: 4,
      sun,
      lit: 0.3,
      valley: { at: sun, width: 420 },
    }),
    light(sun, 1050, 800, 260, pink, 0.5),
    drawTowers({
      base: 1180,
      height: 640,
      width: 1080,
      tower: [70, 140],
      color: '#33305F',
      haze: '#9A4A98',
      seed: 11,
      sun,
      lit: 0.5,
      windows: ['#FFC6EF', '#9FE8FF', '#FFE3A8'],
      signs,
      valley: { at: sun, width: 480 },
    }),
    drawTowers({
      base: 1320,
      height: 860,
      width: 1080,
      tower: [110, 190],
      color: '#171C3C',
      haze: '#3B2258',
      seed: 23,
      sun,
      lit: 0.75,
      windows: ['#FF9ADF', '#8FE6FF', '#FFDFA0'],
      signs,
      valley: { at: sun, width: 640 },
    }),
  ].join('');
}

/**
 * One light for the whole squad, so that the three figures look as if they stand in the same
 * place.
 */
const back: Partial<Light> = {
  key: [-0.7, 0.5, 0.5],
  rim: [0.55, 0.62, -0.28],
  dark: 0.16,
  bright: 0.62,
  shade: '#0A1024',
};

/**
 * These poses hold no weapon. `drawSquad` repeats the position of the armed hand in its calls to
 * `hold`, for example [20, 84, 30] for the kneeling figure, so a hand moved here must be moved
 * there too or the weapon hangs in the air.
 */
export const poses = {
  leader: {
    leftHand: [-40, 92, 6],
    rightHand: [38, 98, 12],
    leftFoot: [-22, 9, 0],
    rightFoot: [20, 9, 10],
    trunk: [2, 4, 0],
    head: [-8, -14, 0],
  },
  kneeling: {
    hips: [0, 52, 0],
    leftHand: [-22, 66, 34],
    rightHand: [20, 84, 30],
    leftFoot: [-14, 9, 34],
    rightFoot: [14, 12, -34],
    trunk: [10, 0, 0],
    head: [-10, 10, 0],
  },
  leaning: {
    leftHand: [-20, 112, 26],
    rightHand: [40, 90, 0],
    leftFoot: [-14, 9, 6],
    rightFoot: [18, 9, 0],
    hips: [4, 93, 0],
    trunk: [0, -10, 3],
    head: [-6, -16, 0],
  },
} satisfies Record<string, Pose>;

function drawSquad(): string {
  // The turns passed in are close to 180 degrees, so the squad is seen from behind and looks at
  // the city.
  const view = (x: number, y: number, size: number, turned: number) =>
    ({ at: [x, y], size, turn: [-3, turned], distance: 1400, light: back, bloom: 9 }) as const;
  const { rifle, longRifle, hammer } = weapons;
  const { renegados, skytech, armas_y_fuerzas: force } = outfits;
  // The leader comes last and is the largest, so he covers the others where they overlap. The
  // sideways rim offset is positive for the figures left of the sun at 640 and negative for the
  // one on its right; a sun moved past a figure needs the sign changed.
  return [
    rimmed(
      drawSolid(
        figure(
          renegados,
          helmets.hood,
          poses.kneeling,
          hold(longRifle(renegados), [20, 84, 30], [30, 150, 40], [0, 0, 1]),
        ),
        view(205, 1172, 2.5, 160),
      ),
      3,
      -3,
      lime,
      0.9,
    ),
    rimmed(
      drawSolid(
        figure(
          skytech,
          helmets.lynx,
          poses.leaning,
          hold(rifle(skytech), [-20, 112, 26], [-50, 150, 30], [0, 0, 1]),
        ),
        view(830, 1186, 2.75, -168),
      ),
      -3,
      -3,
      lime,
      0.9,
    ),
    rimmed(
      drawSolid(
        figure(force, helmets.bull, poses.leader, [
          ...hold(hammer(force), [38, 98, 12], [52, 40, 16], [1, 0, 0]),
          ...scarf('#D8409C', -1),
        ]),
        view(480, 1212, 3.3, 172),
      ),
      3.5,
      -3.5,
      lime,
    ),
  ].join('');
}

/** The edge of a roof high above the streets; most of it lies under the app's shade. */
function drawRoof(): string {
  // Runs from left to right across the whole width. The roof and both bands along its border are
  // built from these points, so the border can be reshaped here alone.
  const edge: [number, number][] = xy('0 1168, 250 1168, 280 1184, 980 1184, 1000 1160, 1080 1160');
  const panels = [0, 1, 2, 3, 4, 5].map((index) => {
    // Panels are 176 wide and 190 apart, which leaves gaps of 14. The first starts at -30 and the
    // sixth ends at 1096, so the row runs off both sides of the picture.
    const x = index * 190 - 30;
    return [
      rect(x, 1236, 176, 420, '#14213F', 'opacity="0.7"'),
      rect(x, 1236, 176, 4, '#5D79A8', 'opacity="0.35"'),
      rect(x + 70, 1290, 36, 7, index % 2 ? pink : '#19D3F0', 'opacity="0.8"'),
    ].join('');
  });
  // Each band goes along the edge and returns along a lowered copy in reverse; without the
  // reversal its outline would cross itself. The lime one covers the first 7 below the edge and
  // the dark one the next 33.
  return [
    polygon([...edge, [1080, 2400], [0, 2400]], '#0A1226'),
    ...panels,
    polygon(
      [...edge, ...edge.map(([x, y]): [number, number] => [x, y + 7]).toReversed()],
      lime,
      'opacity="0.75"',
    ),
    polygon(
      [
        ...edge.map(([x, y]): [number, number] => [x, y + 7]),
        ...edge.map(([x, y]): [number, number] => [x, y + 40]).toReversed(),
      ],
      '#1B2B50',
    ),
  ].join('');
}

/** Traffic in the air, drawn as long thin streaks. */
function drawTraffic(y: number, color: string, seed: number): string {
  // The draws are taken in a fixed order, so an extra call inside the loop shifts the values of
  // the streaks after it.
  const random = createRandom(seed);
  return Array.from({ length: 16 }, () => {
    const [x, length] = [random.between(-50, 1080), random.between(16, 90)];
    // The lane climbs to the right: at x 0 it is 32.4 below `y` and at x 1080 it is 32.4 above.
    // The streaks use the same slope of 0.06 and so point along the lane.
    const height = y + (x - 540) * -0.06 + random.between(-9, 9);
    return polygon(
      [
        [x, height],
        [x + length, height - length * 0.06],
        [x + length, height - length * 0.06 + 2.6],
      ],
      color,
      `opacity="${random.between(0.4, 0.95).toFixed(2)}"`,
    );
  }).join('');
}

export function drawCover(): string {
  // The top of the beam, the shard and the glow behind it are centred on this value too.
  const sun = 640;
  // The roof has to come before the squad, or it would cover their feet. The veil starts at 1150
  // and is solid from 2025 down, so the figures are barely dimmed while the lower part ends in the
  // plain page colour.
  return [
    drawCity(sun),
    drawTraffic(930, '#FFB5EC', 5),
    drawTraffic(860, '#A8F1FF', 6),
    blur(
      polygon(
        [
          [sun - 24, 420],
          [sun + 24, 420],
          [sun + 330, 1180],
          [sun - 330, 1180],
        ],
        lime,
        'opacity="0.17"',
      ),
      30,
    ),
    light(sun, 400, 330, 460, '#D9FF8E', 0.6),
    drawShard(sun, 400, 4.6),
    drawRoof(),
    drawSquad(),
    veil(
      [0, 1150, 1080, 1250],
      [
        [0, page, 0],
        [0.3, page, 0.55],
        [0.7, page, 1],
        [1, page, 1],
      ],
    ),
  ].join('');
}
