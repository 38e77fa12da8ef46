/*
 * Holds flat signs as SVG path data and turns them into markup. circle, star and arm produce
 * pieces of path text that are joined with handwritten ones into the fields of a Stencil, all
 * around 0, 0 with y pointing down. drawStencil paints those fields as stacked layers and, for
 * half signs, adds a mirrored copy. The lists are filled when the module loads, so the helpers
 * they call must be usable by then. Callers place and scale the result themselves.
 */
import { gold, lime, mix, red } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';

/** Flat signs in a box of 250 around the middle: a colour, dark cut-outs, white lights. */
interface Stencil {
  /**
   * Besides filling the shape, this is the base from which the shade and light tones are mixed,
   * and the sprays use it as their paint colour.
   */
  readonly color: string;
  /** Path data for the shape, what is cut out of it, and what shines; `mirror` repeats the right half. */
  readonly shape: string;
  /**
   * Painted dark over the shape and the shade, not removed from them, so nothing behind the sign
   * shows through.
   */
  readonly cut?: string;
  readonly light?: string;
  /**
   * Painted directly over the shape and under the cut, so a cut stays fully dark where the two
   * overlap.
   */
  readonly shade?: string;
  /**
   * Set when the paths describe the right half only. The mirror line is x = 0.
   */
  readonly isHalf?: boolean;
}

/**
 * Starts at the leftmost point and returns to it in two half circles, because a single SVG arc
 * that ends where it begins draws nothing. The arcs are relative, so for radius 92 they go 184 to
 * the right and 184 back. The path is closed and starts with its own M, so it can be put before or
 * after other path text. As a const it has to stand above the lists that call it while loading.
 */
const circle = (x: number, y: number, radius: number): string =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`;
/**
 * Walks round the centre in twice as many steps as there are corners, switching between the full
 * radius and the inner share of it. Taking off a quarter turn makes the first tip point up.
 * star(0, -44, 34) begins at 0.0 -78.0, and its next point lies 36 degrees on at a reach of 15.3,
 * which gives 9.0 -56.4. A larger inner makes blunter teeth, as in the sun with 0.66.
 */
const star = (x: number, y: number, radius: number, corners = 5, inner = 0.45): string =>
  `M${Array.from({ length: corners * 2 }, (_, index) => {
    const angle = (index / (corners * 2)) * Math.PI * 2 - Math.PI / 2;
    const reach = index % 2 ? radius * inner : radius;
    return `${(x + Math.cos(angle) * reach).toFixed(1)} ${(y + Math.sin(angle) * reach).toFixed(1)}`;
  }).join('L')}Z`;

export function drawStencil({ color, shape, cut, light, shade, isHalf }: Stencil): string {
  // Later paths cover earlier ones, so the order shape, shade, cut, light is what makes the layers
  // work. Optional fields that are missing add an empty string. The aim sign shows the effect: a
  // dark circle of 70 over a red one of 92 leaves a ring 22 wide.
  const paths = [
    `<path d="${shape}" fill="${color}"/>`,
    shade ? `<path d="${shade}" fill="${mix(color, '#0F1322', 0.4)}"/>` : '',
    cut ? `<path d="${cut}" fill="#0F1322"/>` : '',
    light ? `<path d="${light}" fill="${mix(color, '#FFFFFF', 0.8)}"/>` : '',
  ].join('');
  // The mirrored copy is painted after the first, with all its layers. The half shapes begin at x
  // = -1, so the two copies overlap by 2 and no seam shows in the middle. What the first copy
  // paints left of the middle is covered again by the mirrored shape: the bolt in the bottle is
  // written at x from -34 to 0 and ends up visible only on the right. Parts centred on x = 0, such
  // as the star on the cup, fall on themselves.
  return isHalf ? `${paths}<g transform="scale(-1 1)">${paths}</g>` : paths;
}

/**
 * The position in this list matters: sign picks an entry by index, and the sprays derive a number
 * from it. A new sign at the end leaves the existing ones unchanged, while one in between shifts
 * all that follow.
 */
export const stencils: readonly Stencil[] = [
  // A skull with a mohawk.
  {
    color: '#FF5CB0',
    isHalf: true,
    shape: 'M-1 -70H40L84 -44L92 12L66 44V78H42V98H-1ZM-1 -70V-124L16 -96L30 -112L34 -70Z',
    cut: 'M20 -12L66 -28L70 8L44 24L22 12ZM0 28L12 50H0ZM14 70H20V98H14ZM0 70H3V98H0Z',
    light: 'M42 -10L58 -14L58 2L46 6Z',
  },
  // Aim.
  {
    color: red,
    shape: `${circle(0, 0, 92)}`,
    cut: `${circle(0, 0, 70)}`,
    light:
      'M-8 -122H8V-40H-8ZM-8 122H8V40H-8ZM-122 -8V8H-40V-8ZM122 -8V8H40V-8ZM0 -14L14 0L0 14L-14 0Z',
  },
  // A crown that has seen better days.
  {
    color: gold,
    shape: 'M-100 70L-116 -62L-58 -8L0 -92L58 -8L116 -62L100 70Z',
    shade: 'M-100 70L-96 38H96L100 70Z',
    cut: 'M30 70L44 26L28 8L46 -24L52 6L60 22L46 70Z',
    light: `${circle(0, -96, 14)}${circle(-116, -68, 12)}${circle(116, -68, 12)}M-60 14L-46 0L-32 14L-46 28Z`,
  },
  // A can that sprays itself.
  {
    color: '#19D3F0',
    shape: 'M-46 -44H46V112H-46ZM-34 -52L-20 -76H20L34 -52ZM-14 -82H14V-104H-14Z',
    shade: 'M14 -44H46V112H14Z',
    cut: 'M-46 -20H46V-12H-46ZM-46 84H46V92H-46Z',
    light:
      'M0 6L26 30L8 38L22 66L-26 42L-6 34Z M-24 -100L-74 -122V-108ZM-24 -92L-86 -92V-80ZM-24 -86L-74 -62V-72Z',
  },
  // Game pad.
  {
    color: '#B58CFF',
    isHalf: true,
    shape: 'M-1 -52H62L96 -30L116 54L92 82L70 74L46 34H-1Z',
    cut: 'M-1 -30H12V-18H-1Z',
    light: `${circle(62, -18, 11)}${circle(84, 4, 11)}${circle(40, 4, 11)}${circle(62, 26, 11)}`,
  },
  // Heart with a fuse.
  {
    color: '#FF4D78',
    isHalf: true,
    shape: 'M-1 104L-1 -34L26 -70L64 -78L100 -50L102 -8L76 36Z',
    shade: 'M-1 104L102 -8L76 36Z',
    cut: 'M-1 -34L10 -8L-1 20Z',
    light: 'M52 -56L76 -50L82 -28L66 -36Z',
  },
  // Rocket.
  {
    color: '#F4F5F7',
    isHalf: true,
    shape: 'M-1 -122L30 -74L38 -10L36 52H-1ZM38 4L76 48V88L36 60Z',
    shade: 'M38 4L76 48V88L36 60Z',
    cut: `${circle(0, -38, 19)}M-1 10H36V18H-1Z`,
    light: 'M-1 62H24L14 86L10 78L-1 122Z',
  },
  // Cassette.
  {
    color: '#F58A2E',
    shape: 'M-112 -70H112V74H-112Z',
    cut: 'M-88 -48H88V26H-88ZM-58 74L-46 44H46L58 74Z',
    light: `${circle(-44, -10, 22)}${circle(44, -10, 22)}M-16 -24H16V4H-16Z`,
    shade: 'M-112 58H112V74H-112Z',
  },
  // Ghost.
  {
    color: '#C8D8FF',
    shape: 'M-76 100V-30L-50 -92L0 -112L50 -92L76 -30V100L50 74L26 100L0 74L-26 100L-50 74Z',
    shade: 'M76 -30V100L50 74V-92Z',
    cut: 'M-44 -40L-14 -36L-18 -2L-40 -4ZM44 -40L14 -36L18 -2L40 -4ZM-14 22H14L8 48H-8Z',
  },
  // Dice.
  {
    color: red,
    shape: 'M0 -112L98 -58V54L0 112L-98 54V-58Z',
    shade: 'M0 0L98 -58V54L0 112Z',
    light: `${circle(0, -58, 15)}M-66 -18l20 12v22l-20 -12ZM-40 40l20 12v22l-20 -12ZM30 20l18 -10v22l-18 10ZM62 46l18 -10v22l-18 10ZM30 66l18 -10v22l-18 10ZM62 0l18 -10v22l-18 10Z`,
  },
  // Headphones.
  {
    color: lime,
    shape: 'M-104 20V-20L-74 -80L0 -106L74 -80L104 -20V20H80V-14L56 -62L0 -82L-56 -62L-80 -14V20Z',
    shade: 'M-116 8H-70V88H-116ZM116 8H70V88H116Z',
    light:
      'M-64 14H-46V82H-64ZM64 14H46V82H64ZM-10 20H-2V60H-10ZM8 0H16V78H8ZM-28 30H-20V48H-28ZM26 26H34V52H26Z',
  },
  // An eye that sees everything.
  {
    color: '#19D3F0',
    shape: 'M0 -112L116 86H-116Z',
    cut: 'M-64 34L-30 4H30L64 34L30 62H-30Z',
    light: `${circle(0, 33, 24)}`,
    shade: 'M0 -112L116 86H70Z',
  },
  // Lightning in a bottle.
  {
    color: '#FFD84A',
    isHalf: true,
    shape: 'M-1 -112H26V-52L74 10V76L48 108H-1Z',
    shade: 'M-1 -112H26V-92H-1Z',
    cut: 'M-1 -44H16L56 14V68L40 90H-1Z',
    light: 'M0 -30L0 76L-22 76L-4 32L-34 32L0 -30Z',
  },
  // Paper plane.
  {
    color: '#F4F5F7',
    shape: 'M-118 -6L118 -96L30 96L-14 40Z',
    shade: 'M-14 40L118 -96L-40 22L-34 92Z',
    cut: 'M-34 92L-14 40L8 66Z',
  },
  // A slice for the whole team.
  {
    color: gold,
    shape: 'M-92 -62L0 112L92 -62Z',
    shade: 'M-104 -92L0 -112L104 -92L94 -58L0 -78L-94 -58Z',
    cut: `${circle(-30, -30, 19)}${circle(28, -22, 19)}${circle(-2, 28, 17)}`,
    light: 'M-16 -56L4 -52L-2 -42ZM40 14L52 -4L54 8ZM-44 2L-34 16L-46 12Z',
  },
  // Bomb.
  {
    color: '#7C8CC0',
    shape: `${circle(-8, 24, 82)}M22 -66L54 -88L74 -60L44 -38Z`,
    shade: 'M60 -16L74 24L52 80L10 104L40 60Z',
    cut: 'M-46 8L-18 16L-22 36L-46 30ZM34 8L6 16L10 36L34 30ZM-26 58H14V68H-26Z',
    light: star(88, -94, 34, 7),
  },
  // Speed.
  {
    color: '#FF7F3D',
    shape: 'M-20 -96H34L114 0L34 96H-20L60 0ZM-108 -96H-54L26 0L-54 96H-108L-28 0Z',
    shade: 'M60 0H114L34 96H-20ZM-28 0H26L-54 96H-108Z',
    light: 'M-122 -44H-84L-74 -32H-122ZM-122 32H-74L-84 44H-122Z',
  },
  // Cup.
  {
    color: gold,
    isHalf: true,
    shape:
      'M-1 -104H70L64 -10L34 34H-1ZM66 -88H112L102 -22L62 0L64 -20L86 -36L92 -70H66ZM-1 40H14V74H-1ZM-1 74H46V104H-1Z',
    shade: 'M44 -104H70L64 -10L34 34H18L38 -14Z',
    light: star(0, -44, 34),
  },
  // Tentacle out of a manhole: a question mark of the deep.
  {
    color: '#48D98A',
    shape:
      'M-30 92L-34 30L4 -6L18 -44L-8 -68L-34 -50L-28 -30L-56 -34L-60 -74L-24 -108L30 -106L64 -66L56 -6L18 34L30 92Z',
    shade: 'M64 -66L56 -6L18 34L30 92H6L4 22L40 -18L44 -62Z',
    cut: 'M-104 84H104L90 112H-90Z',
    light: `${circle(-6, 58, 8)}${circle(2, 26, 7)}${circle(34, -30, 7)}${circle(24, -80, 7)}`,
  },
  // The shard.
  {
    color: lime,
    shape: 'M0 -124L48 -24L30 50L0 124L-36 36L-44 -32Z',
    shade: 'M0 -124L48 -24L30 50L0 124L8 -14Z',
    light: 'M0 -124L-44 -32L8 -14Z M84 -50L96 -30L84 -2L74 -28ZM-84 10L-74 34L-84 66L-96 36Z',
  },
];

/** Snow, hearts, the egg hunt, summer, the night of pumpkins, the new year. */
export const feasts: readonly Stencil[] = [
  {
    color: '#9BE8FF',
    shape: [0, 60, 120, 180, 240, 300].map((degrees) => arm(degrees)).join(''),
    light: 'M0 -22L19 -11V11L0 22L-19 11V-11Z',
  },
  {
    color: '#FF5C8E',
    shape: 'M0 104L-102 -8L-100 -50L-64 -78L-26 -70L0 -34L26 -70L64 -78L100 -50L102 -8Z',
    shade: 'M0 104L102 -8L100 -50L60 10Z',
    light: 'M-122 70L-98 62L70 -42L66 -58L110 -70L84 -30L76 -36L-90 74L-104 96Z',
  },
  {
    color: '#C9A6FF',
    shape: 'M0 -112L52 -72L82 10L64 74L0 104L-64 74L-82 10L-52 -72Z',
    shade: 'M52 -72L82 10L64 74L0 104L50 20Z',
    light:
      'M-70 -28L-46 -8L-22 -28L2 -8L26 -28L50 -8L70 -28L76 -8L50 18L26 -2L2 18L-22 -2L-46 18L-78 -8Z',
    cut: `${circle(-30, 52, 10)}${circle(2, 62, 10)}${circle(34, 52, 10)}${circle(0, -66, 9)}`,
  },
  {
    color: '#FFC23A',
    shape: star(0, 0, 122, 12, 0.66),
    shade: circle(0, 0, 70),
    cut: 'M-58 -20H58V-8L44 18H14L4 -4H-4L-14 18H-44L-58 -8ZM-26 34H26L14 50H-14Z',
    light: 'M-44 -14H-32L-22 6H-34ZM16 -14H28L38 6H26Z',
  },
  {
    color: '#FF8A2E',
    isHalf: true,
    shape: 'M-1 -62H24L70 -66L108 -18L104 46L66 92H-1ZM-1 -62L6 -104L30 -112L24 -62Z',
    shade: 'M70 -66L108 -18L104 46L66 92L80 14Z',
    cut: 'M18 -2L56 -34L64 6ZM0 14L10 30H0ZM0 44L26 40L36 50L74 26L58 66L36 58L22 70H0Z',
  },
  {
    color: gold,
    shape: 'M-30 30L30 30L26 112H-26Z',
    shade: 'M0 30L30 30L26 112H0Z',
    cut: 'M-29 50H29V60H-28Z',
    light: `M-5 26L0 -10L5 26Z${star(0, -62, 62, 9, 0.4)}${star(-84, -10, 26, 5)}${star(84, -6, 30, 5)}`,
  },
];

/**
 * One arm of the snowflake, pointing up at 0 degrees, as a closed path. It is a function
 * declaration on purpose of order: feasts above calls it while the module loads, which works
 * because declarations are hoisted, and a const arrow here would throw.
 */
function arm(degrees: number): string {
  const angle = (degrees * Math.PI) / 180;
  // Rotates a point around 0, 0 and writes it with one decimal. Because y points down, positive
  // angles go clockwise on screen: 60 degrees takes the tip from 0 -120 to 103.9 -60.0.
  const turnPoint = ([x, y]: readonly [number, number]): string =>
    `${(x * Math.cos(angle) - y * Math.sin(angle)).toFixed(1)} ${(x * Math.sin(angle) + y * Math.cos(angle)).toFixed(1)}`;
  // The right edge of the arm from its base to the tip. The line returns to 9 -26 and to 9 -80 so
  // that it can trace two side branches in a single outline. The base stays 26 away from the
  // centre, where the hexagon in light sits.
  const half = xy(`
    9 -26, 9 -50, 36 -74, 42 -62, 9 -34, 9 -26, 9 -80, 28 -98, 34 -88, 9 -66, 9 -80, 9 -106,
    0 -120
  `);
  // The left edge is the right one with x negated and the order reversed, so the outline comes
  // back from the tip down to the base. Without the reversal the path would jump from the tip to
  // the base and cross itself.
  return `M${[...half, ...half.map(([x, y]) => [-x, y] as const).toReversed()].map(turnPoint).join('L')}Z`;
}
