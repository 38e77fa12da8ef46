/*
 * Describes a set of robot moods as data and draws each as a cut-out sticker. An entry supplies
 * the face and, where needed, arm positions, colour changes, loose ornaments and angles; whatever
 * it omits falls back to defaults in the drawing function. That function builds the robot with the
 * face on it, tilts the result, adds the ornaments and projects everything together. The table's
 * order is the order in which the series receives its drawing functions.
 */
import { lime, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { cutOut, series } from '../drawing/sticker.ts';
import { arc, flat, line } from '../parts/lines.ts';
import { robot, type RobotColors, tilt } from '../parts/robot.ts';
import { drawSolid } from '../solid/draw.ts';
import { both, move, turn } from '../solid/place.ts';
import { rings } from '../solid/rings.ts';
import { box, extrude, loft, type Solid } from '../solid/solid.ts';
import type { Vector } from '../solid/vector.ts';
import {
  z,
  sky,
  normal,
  eye,
  stroke,
  smile,
  heart,
  drop,
  letterZ,
  puff,
  down,
  up,
  cheeks,
} from './mood-pieces.ts';

/**
 * Just the face is required, so a new mood can start from one field and the defaults.
 */
interface Mood {
  /**
   * Features share the depth z unless one must cover another. The laughing mouth has its red part
   * at z + 0.01, the crack of the broken robot lies at z + 0.02, and the startled pupils have the
   * depth of all their points rewritten to z + 0.02 so that they show on the white eyes.
   */
  readonly face: Solid;
  /**
   * The pair is ordered by x, negative side first, like the ready-made pairs. Asymmetric gestures
   * write out both positions, even when one arm just hangs down.
   */
  readonly arms?: readonly [Vector, Vector];
  /**
   * Merged over the normal colours, so an entry names just what differs. The broken robot changes
   * shell and lamp and keeps the normal trim and screen.
   */
  readonly colors?: Partial<RobotColors>;
  /**
   * Added after the body has been tilted, so these parts keep their own upright positions. The
   * sleeper leans by -12 while its letters do not; positions must therefore suit the tilted body.
   */
  readonly more?: Solid;
  /**
   * In degrees, and applied to the body together with its face and arms.
   */
  readonly tilted?: number;
  /**
   * Turns the whole scene, ornaments included, unlike the tilt.
   */
  readonly turned?: number;
}

/**
 * Symmetrical features are written for positive x and passed through both; a wink or a raised brow
 * lists its sides separately. The dizzy robot's four stars circle its head at height 1.62 and
 * radius 1.5. Each is first turned by -index * 90 - 20, moved out, then turned back by index * 90
 * + 20. For index 1 that is -110 and 110, which cancel, so the star changes its place on the ring
 * yet still faces forward. Dropping the inner turn would show some stars from the side or back.
 */
const moods: readonly Mood[] = [
  // Happy.
  {
    face: [
      ...both(stroke(sky, arc(0.55, 0, 0.25, 20, 160))),
      ...flat({ glow: sky }, arc(0, -0.16, 0.34, 180, 360), z),
    ],
    arms: up,
  },
  // Laughs until it cries.
  {
    face: [
      ...both(stroke(lime, xy('0.32 0.36, 0.72 0.14, 0.32 -0.06'))),
      ...flat({ glow: lime }, arc(0, -0.14, 0.44, 180, 360), z),
      ...flat({ glow: red }, arc(0, -0.42, 0.2, 180, 360), z + 0.01),
    ],
    more: both(drop('#4FC3FF', 1.45, -0.1, 0.62)),
    arms: [
      [-0.7, -1.3, 0.9],
      [0.7, -1.3, 0.9],
    ],
    tilted: 10,
  },
  // Cries.
  {
    face: [
      ...both(
        stroke(sky, [
          [0.3, 0.16],
          [0.78, 0.02],
        ]),
      ),
      ...stroke(sky, arc(0, -0.62, 0.26, 30, 150)),
      ...both(flat({ glow: '#4FC3FF' }, xy('0.42 -0.72, 0.68 -0.72, 0.62 -0.02, 0.46 -0.02'), z)),
    ],
    more: both(drop('#4FC3FF', 0.62, -1.05, 0.5)),
    tilted: -6,
  },
  // Rages, with steam.
  {
    face: [
      ...both(flat({ glow: '#FFFFFF' }, xy('0.28 -0.1, 0.76 -0.1, 0.8 0.36, 0.28 0.1'), z)),
      ...stroke('#FFFFFF', xy('-0.4 -0.5, -0.2 -0.36, 0 -0.5, 0.2 -0.36, 0.4 -0.5'), 0.1),
    ],
    colors: { shell: '#F25C6E', trim: '#8C2038', screen: '#3A0E1C', lamp: '#FFD27A' },
    more: both([...puff(1.75, 0.75, 0.3), ...puff(2.15, 1.15, 0.22)]),
    arms: [
      [-1.5, -1.1, 0.8],
      [1.5, -1.1, 0.8],
    ],
  },
  // In love.
  {
    face: [
      ...both(heart({ glow: '#FF5C8E' }, 0.78, 0.52, 0.08, 0.1)),
      ...smile('#FF9AB8', 0.28, -0.3),
    ],
    more: [...heart('#FF5C8E', 0.9, 1.6, 1.35, 0.3), ...heart('#FF8FB0', 0.55, -1.65, 1.45, 0.3)],
    arms: cheeks,
    tilted: 7,
  },
  // Startled.
  {
    face: [
      ...both(eye({ glow: '#FFFFFF' }, 0.55, 0.14, 0.28, 0.34)),
      ...both(
        eye('#16203A', 0.55, 0.14, 0.09, 0.11).map((face) => ({
          ...face,
          points: face.points.map(([x, y]) => [x, y, z + 0.02] as const),
        })),
      ),
      ...eye({ glow: '#FFFFFF' }, 0, -0.42, 0.14, 0.2),
    ],
    arms: cheeks,
  },
  // Asleep.
  {
    face: [
      ...both(stroke('#7C9CFF', arc(0.55, 0.14, 0.24, 200, 340))),
      ...eye({ glow: '#7C9CFF' }, 0.05, -0.36, 0.1, 0.08),
    ],
    more: [...letterZ(1.35, 1.35, 0.55), ...letterZ(1.95, 2, 0.8)],
    tilted: -12,
  },
  // Cool, behind shades.
  {
    face: [
      ...smile(lime, 0.32, -0.28),
      ...move(box('#0C1018', 2.5, 0.14, 0.2, 0.03), 0, 0.42, 1.05),
      ...both(
        move(
          extrude('#0C1018', xy('0.08 0.4, 0.18 -0.12, 0.8 -0.12, 1.02 0.4'), 0.2, 0.03),
          0,
          0,
          1.05,
        ),
      ),
      ...both(flat({ glow: '#6F86B8' }, xy('0.4 0.02, 0.52 0.02, 0.7 0.32, 0.58 0.32'), 1.17)),
    ],
    arms: [
      [-1.15, -1.9, 0.3],
      [1.75, 0.2, 0.8],
    ],
    tilted: 5,
  },
  // Dizzy.
  {
    face: [
      ...both([
        ...stroke('#F5B740', [
          [0.32, -0.12],
          [0.78, 0.34],
        ]),
        ...stroke('#F5B740', [
          [0.32, 0.34],
          [0.78, -0.12],
        ]),
      ]),
      ...stroke('#F5B740', xy('-0.4 -0.46, -0.2 -0.34, 0 -0.48, 0.2 -0.36, 0.4 -0.48'), 0.1),
    ],
    more: [0, 1, 2, 3].flatMap((index) =>
      turn(
        move(
          turn(
            extrude(
              '#F5B740',
              xy('0 -0.3, 0.1 -0.08, 0.3 0, 0.1 0.08, 0 0.3, -0.1 0.08, -0.3 0, -0.1 -0.08'),
              0.12,
              0.02,
            ),
            0,
            -index * 90 - 20,
          ),
          0,
          1.62,
          1.5,
        ),
        0,
        index * 90 + 20,
      ),
    ),
    tilted: 14,
  },
  // Thinks.
  {
    face: [
      ...eye({ glow: sky }, -0.45, 0.2, 0.17, 0.2),
      ...eye({ glow: sky }, 0.65, 0.2, 0.17, 0.2),
      ...stroke(
        sky,
        [
          [0.34, 0.62],
          [0.86, 0.56],
        ],
        0.1,
      ),
      ...stroke(
        sky,
        [
          [-0.1, -0.38],
          [0.35, -0.3],
        ],
        0.11,
      ),
    ],
    arms: [
      [-1.15, -1.9, 0.3],
      [0.35, -0.95, 1.15],
    ],
    more: [...puff(1.75, 1.1, 0.14), ...puff(2, 1.5, 0.2), ...puff(2.1, 2.1, 0.34)],
    tilted: -5,
  },
  // Winks.
  {
    face: [
      ...eye({ glow: lime }, -0.5, 0.1),
      ...stroke(lime, xy('0.76 0.28, 0.36 0.1, 0.76 -0.06')),
      ...smile(lime, 0.36, -0.2),
    ],
    arms: [
      [-1.15, -1.9, 0.3],
      [1.8, -0.2, 0.9],
    ],
    tilted: 9,
  },
  // Out of order.
  {
    face: [
      ...both(eye({ glow: '#9FB0CC' }, 0.5, 0.12, 0.14, 0.14)),
      ...stroke(
        '#9FB0CC',
        [
          [-0.36, -0.42],
          [0.36, -0.42],
        ],
        0.1,
      ),
      ...line('#E4ECF4', xy('0.95 0.7, 0.5 0.34, 0.66 0.2, 0.24 -0.3'), 0.06, z + 0.02),
    ],
    colors: { shell: '#A8B4C8', lamp: red },
    more: [
      ...extrude(
        '#F5B740',
        xy('1.3 0.9, 1.75 1.5, 1.62 1.52, 2.05 2.1, 1.45 1.62, 1.6 1.58'),
        0.12,
      ),
      ...puff(-1.3, 1.35, 0.26),
      ...puff(-1.05, 1.85, 0.36),
    ],
    tilted: -16,
  },
  // Celebrates.
  {
    face: [
      ...both(stroke('#FFD27A', arc(0.55, 0, 0.25, 20, 160))),
      ...flat({ glow: '#FFD27A' }, arc(0, -0.16, 0.38, 180, 360), z),
    ],
    more: [
      ...move(
        turn(loft('#FF3DA5', rings('0 0.62, 0.5 0.4, 1.2 0.04'), { sides: 10 }), 0, 0, -14),
        0.1,
        0.95,
      ),
      ...(
        [
          [-1.7, 1.7, '#19D3F0'],
          [1.7, 1.75, lime],
          [-1.25, 2.15, '#F5B740'],
          [1.25, 2.25, '#FF5C8E'],
          [-2.1, 1.2, lime],
          [2.1, 1.3, '#F5B740'],
        ] as const
      ).flatMap(([x, y, paint], index) =>
        move(turn(box(paint, 0.3, 0.3, 0.1, 0.02), 0, 20, index * 27), x, y),
      ),
    ],
    arms: up,
  },
  // Blushes.
  {
    face: [
      ...both(eye({ glow: '#FFFFFF' }, 0.46, 0.1, 0.12, 0.18)),
      ...both(eye({ glow: '#FF7FA0' }, 0.82, -0.26, 0.2, 0.12)),
      ...stroke('#FFFFFF', arc(0, -0.2, 0.16, 200, 340), 0.09),
    ],
    colors: { shell: '#F7C6D4', trim: '#C87C98' },
    arms: [
      [-0.35, -1.15, 1],
      [0.35, -1.15, 1],
    ],
    tilted: -8,
  },
];

/**
 * The defaults apply to omitted fields: hanging arms, no ornaments, no tilt and a slight turn of
 * -14 degrees, so that the head shows some of its side.
 */
function drawMood({
  face,
  arms = down,
  colors,
  more = [],
  tilted = 0,
  turned = -14,
}: Mood): string {
  // The spread order matters: the mood's colours come last and win over the normal ones, and an
  // omitted set spreads to nothing. The face goes into the robot before the tilt, so it stays
  // fixed to the screen.
  const body = tilt(robot({ ...normal, ...colors }, arms, face), tilted);
  // Body and ornaments are drawn in one call, so they share the same view, distance and light, and
  // the cut-out follows the outline of both together.
  return cutOut(
    drawSolid([...body, ...more], {
      at: [180, 186],
      size: 68,
      turn: [4, turned],
      distance: 18,
      light: { dark: 0.5, shade: '#1C2745', rimPower: 0.5 },
    }),
  );
}

/**
 * Each mood is wrapped in a function of its own, so building this list draws nothing yet.
 */
export const moodPictures = series(
  '6228',
  'stickers',
  moods.map((mood) => () => drawMood(mood)),
);
