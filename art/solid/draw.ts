import { lime, mix, night } from '../drawing/color.ts';
import { type Shard, orderByDepth } from './order.ts';
import { turnPoint } from './place.ts';
import type { Paint, Solid } from './solid.ts';
import { type Vector, add, dot, normalOf, times, unit } from './vector.ts';

export interface Light {
  /** Where the soft light comes from. */
  readonly key: Vector;
  /** Where the one bright light stands, beside or behind the body. */
  readonly rim: Vector;
  readonly rimColor: string;
  readonly rimPower: number;
  /** What the dark sides sink into. */
  readonly shade: string;
  /** How much of its own colour a body keeps in the dark, and in full light. */
  readonly dark: number;
  readonly bright: number;
}

interface Fade {
  readonly color: string;
  readonly from: number;
  readonly to: number;
}

interface View {
  /** Where the origin lands in the picture, and how many pixels a unit has. */
  readonly at: readonly [number, number];
  readonly size: number;
  /** Degrees: nod, turn to the right, tilt. */
  readonly turn?: readonly [number, number, number?];
  /** Distance of the eye in units; without one all lines stay parallel. */
  readonly distance?: number;
  readonly light?: Partial<Light>;
  /** Sinks the body into a colour between two heights of the picture. */
  readonly fade?: Fade;
  /** Radius of the halo around glowing faces. */
  readonly bloom?: number;
}

const nightLight: Light = {
  key: [-0.5, 0.75, 0.65],
  rim: [0.85, 0.45, -0.12],
  rimColor: lime,
  rimPower: 0.85,
  shade: night,
  dark: 0.22,
  bright: 1,
};

/** Light falls in few steps, like the inks of a print. */
const tones = 5;

/**
 * Draws bodies as flat coloured polygons. Their edges aren't smoothed, since seams between them would
 * show; the export draws larger and scales down instead.
 */
export function drawSolid(solid: Solid, view: View): string {
  const light = { ...nightLight, ...view.light };
  const shards = orderByDepth(
    solid.flatMap((face): Shard[] => {
      const turned = face.points.map((point) => turnPoint(point, ...turnOf(view)));
      const points = turned.map((point) => project(point, view));
      const normal = normalOf(points);
      if (!(normal[2] > 0.001)) return [];
      const color = colorOf(face.paint, normalOf(turned), light);
      return [{ points, normal, color, glows: typeof face.paint !== 'string' }];
    }),
  );
  const [x, y] = view.at;
  const fade = view.fade && { ...view.fade, from: view.fade.from - y, to: view.fade.to - y };
  const body = shards.map((shard) =>
    drawShard(shard, fade ? fadeAddress(shard.color, fade) : shard.color),
  );
  return [
    fade ? fadeDefinitions(shards, fade) : '',
    `<g transform="translate(${x} ${y})" shape-rendering="crispEdges">`,
    ...body,
    view.bloom ? drawBloom(shards, view.bloom) : '',
    '</g>',
  ].join('');
}

const turnOf = ({ turn = [0, 0, 0] }: View) => [turn[0], turn[1], turn[2] ?? 0] as const;

function project([x, y, z]: Vector, { size, distance }: View): Vector {
  const near = distance ? size / Math.max(0.05, 1 - z / distance) : size;
  return [x * near, y * near, z * near];
}

function colorOf(paint: Paint, normal: Vector, light: Light): string {
  if (typeof paint !== 'string') return paint.glow;
  const falling = Math.max(0, dot(normal, unit(light.key)));
  const tone = Math.round(falling * tones) / tones;
  const lit = mix(light.shade, paint, light.dark + (light.bright - light.dark) * tone);
  const edge = dot(normal, unit(light.rim));
  const glare = edge > 0.72 ? 1 : edge > 0.5 ? 0.5 : edge > 0.3 ? 0.16 : 0;
  return mix(lit, light.rimColor, glare * light.rimPower);
}

function drawShard({ points }: Shard, paint: string): string {
  const outline = points.map(([x, y]) => `${x.toFixed(2)} ${(-y).toFixed(2)}`).join('L');
  return `<path d="M${outline}Z" fill="${paint}"/>`;
}

/** Only what is seen may shine: a lamp behind a shoulder casts no halo in front of it. */
function drawBloom(shards: readonly Shard[], radius: number): string {
  const seen = shards.filter((shard, index) => shard.glows && !isCovered(shards, index));
  if (seen.length === 0) return '';
  const glowing = seen.map((shard) => drawShard(shard, shard.color));
  return `<g style="filter:blur(${radius}px);mix-blend-mode:screen" opacity="0.9">${glowing.join('')}</g>`;
}

function isCovered(shards: readonly Shard[], index: number): boolean {
  const { points } = shards[index]!;
  const middle = times(points.reduce(add), 1 / points.length);
  for (let later = index + 1; later < shards.length; later++)
    if (!shards[later]!.glows && surrounds(shards[later]!.points, middle)) return true;
  return false;
}

function surrounds(points: readonly Vector[], [x, y]: Vector): boolean {
  return points.every((from, index) => {
    const to = points[(index + 1) % points.length]!;
    return (to[0] - from[0]) * (y - from[1]) >= (to[1] - from[1]) * (x - from[0]);
  });
}

const fadeName = (color: string, { from, to }: Fade): string =>
  `fade${color.slice(1)}-${Math.round(from)}-${Math.round(to)}`;
const fadeAddress = (color: string, fade: Fade): string => `url(#${fadeName(color, fade)})`;

function fadeDefinitions(shards: readonly Shard[], fade: Fade): string {
  return [...new Set(shards.map((shard) => shard.color))]
    .map(
      (color) =>
        `<linearGradient id="${fadeName(color, fade)}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${fade.from}" y2="${fade.to}"><stop stop-color="${color}"/><stop offset="1" stop-color="${fade.color}"/></linearGradient>`,
    )
    .join('');
}
