/*
 * Paints the shards of a field in two stages. The outer function runs for a size and its fields
 * and prepares the field and the glows; the function it returns paints one frame, first moving the
 * field by the time passed. The field keeps all state of the shards, and the painter only the time
 * of its last frame.
 */
import type { Painter } from '../../../ui/painters/painter';
import { drawGlows, findShardColor, GLOW_SIDE } from './shard-colors';
import type { ShardParticle, ShardParticleField } from './shard-field';

/** After a longer pause the shards go on from where they were, and don't leap. */
const LONGEST_STEP_SECONDS = 0.25;

/** Fades in within this time. */
const FADE_IN_SECONDS = 1.2;

interface ShardFields {
  readonly field: ShardParticleField;
  readonly isStill: boolean;
}

/** The shards of a page, painted into its lower half: above it there are none. */
export const paintShards: Painter<ShardFields> = ({ width, height }, { field, isStill }) => {
  // The canvas is only the lower half of the field. With a canvas 400 high the field is 800,
  // shards live between 400 and 800, and the shift by -400 brings them to 0 to 400.
  field.resize(width, 2 * height);
  // Must follow resize, as it fills the field by its size. Without it a still page stays empty,
  // since step is then never called.
  if (isStill) field.standStill();
  const glows = drawGlows();
  let lastSeconds: number | undefined;

  return (context, seconds) => {
    // The first frame counts as 0 seconds, whatever the clock says; even such a step fills the
    // field.
    const passed = seconds - (lastSeconds ?? seconds);
    lastSeconds = seconds;
    if (!isStill && passed <= LONGEST_STEP_SECONDS) field.step(Math.max(0, passed));
    context.translate(0, -height);
    for (const particle of field.particles)
      if (particle.isAlive) drawShard(context, particle, glows);
  };
};

function drawShard(
  context: CanvasRenderingContext2D,
  particle: ShardParticle,
  glows: OffscreenCanvas,
): void {
  const { age, brightness, fade, x, y } = particle;
  // At an age of 0.6 s, a brightness of 0.8 and a fade of 0.5 this gives 0.5 * 0.8 * 0.5 = 0.2.
  const visibility = Math.min(1, age / FADE_IN_SECONDS) * brightness * fade;
  if (visibility <= 0.004) return;
  const twinkle = Math.sin(age * particle.twinkleFrequency + particle.twinklePhase) * 0.15 + 0.85;
  const side = particle.size * particle.scale;
  const { outer, inner, glowX } = findShardColor(particle.hue + age * particle.hueSpeed);

  // Glows add up where they overlap. The mode must be set back before the outlines, which cover
  // what is below them.
  context.globalCompositeOperation = 'lighter';
  context.globalAlpha = visibility * 0.55 * twinkle;
  const glowSide = 11 * side;
  context.drawImage(
    glows,
    glowX,
    0,
    GLOW_SIDE,
    GLOW_SIDE,
    x - glowSide / 2,
    y - glowSide / 2,
    glowSide,
    glowSide,
  );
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
    // Flattened before it is turned, so the flat side turns with the shard.
    const localY = Math.sin(angle) * side * radii[corner]! * aspect;
    context.lineTo(x + localX * cos - localY * sin, y + localX * sin + localY * cos);
  }
  context.closePath();
  context.fill();
}
