import { swingCurve } from '../motion/curves';

const SAMPLES = 40;
const STOPS = [
  { position: 0, value: 0 },
  { position: 0.18, value: 0.7 },
  { position: 0.32, value: 1 },
  { position: 0.62, value: 0.62 },
  { position: 1, value: 0 },
] as const;

export interface SparkleEnvelope {
  readonly positions: readonly number[];
  readonly values: readonly number[];
}

/** How bright a sparkle is at each point of its life, sampled once: a painter with many of them only looks it up. */
export const sparkleEnvelope: SparkleEnvelope = sampleEnvelope();

function sampleEnvelope(): SparkleEnvelope {
  const positions = Array.from({ length: SAMPLES }, (_, index) => index / (SAMPLES - 1));
  return { positions, values: positions.map(readEnvelope) };
}

function readEnvelope(time: number): number {
  const next = STOPS.findIndex(({ position }, index) => index > 0 && position >= time);
  const from = STOPS[next - 1]!;
  const to = STOPS[next]!;
  const share = swingCurve((time - from.position) / (to.position - from.position));
  return from.value + (to.value - from.value) * share;
}
