import { addStops } from './colors';
import type { Painter } from './painter';
import { fillSoftDot } from './soft-dot';

interface Tongue {
  readonly tipColor: string;
  readonly baseColor: string;
  readonly heightFactor: number;
  readonly phase: number;
  readonly widthFactor: number;
}

/** From the outer tongue to the inner one. */
const TONGUES: readonly Tongue[] = [
  { tipColor: '#ff3d00', baseColor: '#ffa11a', heightFactor: 1, phase: 0, widthFactor: 1 },
  { tipColor: '#ff9a1a', baseColor: '#ffd04a', heightFactor: 0.78, phase: 1.7, widthFactor: 0.74 },
  { tipColor: '#ffe680', baseColor: '#fffbe6', heightFactor: 0.46, phase: 3.1, widthFactor: 0.46 },
];

/** A smaller flame has no room for a glow and sparks. */
const LEAST_HEIGHT_WITH_GLOW = 16;
const SPARKS = 4;

/** Each row of a tongue from the tip to the foot: how far down it lies, and what of its shape never changes. */
const ROWS = Array.from({ length: 23 }, (_, row) => {
  const down = (1 - Math.cos((row * Math.PI) / 22)) / 2;
  const belly = Math.min(1, Math.max(0, Math.sin(down ** 1.6 * Math.PI)));
  return { down, halfWidth: 0.46 * belly ** (1.25 - 0.75 * down), sway: 0.2 * (1 - down) ** 1.3 };
});

/** A small fire: three tongues that sway and, from a certain size, a glow behind them and sparks above. */
export const paintFlame: Painter<object> =
  ({ width, height }) =>
  (context, seconds) => {
    const hasGlow = height >= LEAST_HEIGHT_WITH_GLOW;
    if (hasGlow) {
      const pulse = 0.5 + 0.5 * Math.sin(5.2 * seconds);
      fillSoftDot(context, {
        x: 0.5 * width,
        y: 0.7 * height,
        radius: width * (0.5 + 0.07 * pulse),
        sigma: 7,
        color: '#ff7a18',
        opacity: 0.26 + 0.14 * pulse,
      });
    }
    for (const tongue of TONGUES) fillTongue(context, width, height, seconds, tongue);
    if (hasGlow) fillSparks(context, width, height, seconds);
  };

function fillTongue(
  context: CanvasRenderingContext2D,
  width: number,
  height: number,
  seconds: number,
  { tipColor, baseColor, heightFactor, phase, widthFactor }: Tongue,
): void {
  const foot = 0.96 * height;
  const flicker =
    1 + 0.05 * Math.sin(7.3 * seconds + phase) + 0.03 * Math.sin(11.1 * seconds + 2 * phase);
  const reach = 0.9 * height * heightFactor * flicker;
  const rows = ROWS.map(({ down, halfWidth, sway }) => ({
    x: width * (0.5 + heightFactor * sway * Math.sin(4.4 * seconds + phase + 2.6 * down)),
    y: foot - reach + reach * down,
    half: width * widthFactor * halfWidth * (1 + 0.06 * Math.sin(6.1 * seconds + phase + 5 * down)),
  }));

  context.beginPath();
  for (const { x, y, half } of rows) context.lineTo(x - half, y);
  for (const { x, y, half } of rows.reverse()) context.lineTo(x + half, y);
  context.closePath();
  context.fillStyle = addStops(context.createLinearGradient(0, foot - reach, 0, foot), [
    [0, tipColor],
    [1, baseColor],
  ]);
  context.fill();
}

/** They rise above the box and fade on their way. */
function fillSparks(
  context: CanvasRenderingContext2D,
  width: number,
  height: number,
  seconds: number,
): void {
  context.fillStyle = '#ffc857';
  for (let index = 0; index < SPARKS; index += 1) {
    const risen = (0.75 * seconds + index / SPARKS) % 1;
    const drift = Math.sin(7 * risen + 2.1 * index);
    const start = index % 2 === 1 ? 0.58 : 0.44;
    context.globalAlpha = (1 - risen) ** 1.4;
    context.beginPath();
    context.arc(
      width * (start + 0.16 * drift),
      height * (0.14 - 0.62 * risen),
      1.5 - 0.7 * risen,
      0,
      2 * Math.PI,
    );
    context.fill();
  }
  context.globalAlpha = 1;
}
