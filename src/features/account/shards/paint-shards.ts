import { addStops, withOpacity } from '../../../ui/painters/colors';
import type { Painter } from '../../../ui/painters/painter';
import { drawStillLayer } from '../../../ui/painters/still-layer';
import { findShardColor } from './shard-colors';
import type { ShardParticle, ShardParticleField } from './shard-field';

/** After a longer pause the shards go on from where they were, and don't leap. */
const LONGEST_STEP_SECONDS = 0.25;

/** Fades in within this time. */
const FADE_IN_SECONDS = 1.2;

/** Below the bottom edge: place across the page, reach as a share of its height, and strength. */
const BOTTOM_GLOWS = [
  { across: 0.5, reach: 0.7, opacity: 0.24 * 0.9 },
  { across: 0.26, reach: 0.5, opacity: 0.14 * 0.7 },
  { across: 0.76, reach: 0.46, opacity: 0.12 * 0.6 },
] as const;

interface ShardFields {
  readonly field: ShardParticleField;
  readonly isStill: boolean;
}

/** Warm light that pulses at the bottom of the page, and the shards that rise from it. */
export const paintShards: Painter<ShardFields> = (box, { field, isStill }) => {
  field.resize(box.width, box.height);
  if (isStill) field.standStill();
  const drawGlows = drawStillLayer(box, { outset: 0, isSoft: true }, (context) => {
    context.globalCompositeOperation = 'lighter';
    for (const glow of BOTTOM_GLOWS) fillBottomGlow(context, box, glow);
  });
  let lastSeconds: number | undefined;

  return (context, seconds) => {
    const passed = seconds - (lastSeconds ?? seconds);
    lastSeconds = seconds;
    if (!isStill && passed <= LONGEST_STEP_SECONDS) field.step(Math.max(0, passed));
    const pulse = Math.sin(field.pulsePhase) * 0.5 + 0.5;
    context.globalCompositeOperation = 'lighter';
    drawGlows(context, 0.82 + 0.18 * pulse);
    for (const particle of field.particles) if (particle.isAlive) drawShard(context, particle);
  };
};

function drawShard(context: CanvasRenderingContext2D, particle: ShardParticle): void {
  const { age, brightness, fade, x, y } = particle;
  const visibility = Math.min(1, age / FADE_IN_SECONDS) * brightness * fade;
  if (visibility <= 0.004) return;
  const twinkle = Math.sin(age * particle.twinkleFrequency + particle.twinklePhase) * 0.15 + 0.85;
  const side = particle.size * particle.scale;
  const { outer, inner, glow } = findShardColor(particle.hue + age * particle.hueSpeed);

  context.globalCompositeOperation = 'lighter';
  context.globalAlpha = visibility * 0.55 * twinkle;
  context.drawImage(glow, x - 5.5 * side, y - 5.5 * side, 11 * side, 11 * side);
  context.globalCompositeOperation = 'source-over';
  context.globalAlpha = visibility;
  context.fillStyle = outer;
  fillOutline(context, particle, side);
  context.globalAlpha = visibility * twinkle;
  context.fillStyle = inner;
  fillOutline(context, particle, side * 0.5);
}

function fillOutline(
  context: CanvasRenderingContext2D,
  { x, y, radii, aspect, rotation }: ShardParticle,
  side: number,
): void {
  const cos = Math.cos(rotation);
  const sin = Math.sin(rotation);
  context.beginPath();
  for (let corner = 0; corner < radii.length; corner++) {
    const angle = (corner * 2 * Math.PI) / radii.length;
    const localX = Math.cos(angle) * side * radii[corner]!;
    const localY = Math.sin(angle) * side * radii[corner]! * aspect;
    context.lineTo(x + localX * cos - localY * sin, y + localX * sin + localY * cos);
  }
  context.closePath();
  context.fill();
}

function fillBottomGlow(
  context: OffscreenCanvasRenderingContext2D,
  { width, height }: { readonly width: number; readonly height: number },
  { across, reach, opacity }: (typeof BOTTOM_GLOWS)[number],
): void {
  const [x, y, radius] = [width * across, height * 1.04, height * reach];
  context.fillStyle = addStops(context.createRadialGradient(x, y, 0, x, y, radius), [
    [0, withOpacity('#ff3a2e', opacity)],
    [0.45, withOpacity('#b4192e', 0.45 * opacity)],
    [1, withOpacity('#b4192e', 0)],
  ]);
  context.fillRect(0, 0, width, height);
}
