/*
 * Draws two canvas animations: rings that spread while a mail is awaited, and a check mark for
 * success. Each painter takes the size first and returns a function that draws one frame from the
 * seconds given, so progress is worked out anew for each frame and nothing is stored in between.
 */
import { cubicCurve, easeOutCurve } from '../../../ui/motion/curves';
import { withOpacity } from '../../../ui/painters/colors';
import type { Painter } from '../../../ui/painters/painter';

const RING_SECONDS = 2.2;
/** Two rings that follow each other at half a turn. */
const RING_PHASES = [0, 0.5];

interface MailPulseFields {
  readonly color: string;
  readonly isStill: boolean;
}

/** Rings that leave the middle like the waves of a transmitter. */
export const paintMailPulse: Painter<MailPulseFields> =
  ({ width, height }, { color, isStill }) =>
  (context, seconds) => {
    const half = width / 2;
    const strokeRing = (radius: number, lineWidth: number, opacity: number): void => {
      context.beginPath();
      context.arc(half, height / 2, radius, 0, 2 * Math.PI);
      context.lineWidth = lineWidth;
      context.strokeStyle = withOpacity(color, opacity);
      context.stroke();
    };
    if (isStill) {
      strokeRing(0.85 * half, 1.5, 0.35);
      return;
    }
    for (const phase of RING_PHASES) {
      // At 0.55 seconds the two rings are at 0.25 and 0.75 of their way. The jump back to 0
      // doesn't show, because the opacity has faded to nothing by then.
      const progress = (seconds / RING_SECONDS + phase) % 1;
      const radius = half * (0.55 + 0.45 * easeOutCurve(progress));
      strokeRing(radius, 1.6, (1 - progress) * 0.55);
    }
  };

export const CHECK_SECONDS = 0.7;
const GREEN = '#2fd28a';
const CHECK_POINTS = [
  [0.28, 0.52],
  [0.45, 0.68],
  [0.74, 0.36],
] as const;
/** Goes a little too far and comes back. */
const springCurve = cubicCurve(0.175, 0.885, 0.32, 1.275);

/** A check mark that draws itself into a circle. */
export const paintConfirmedCheck: Painter<object> =
  ({ width, height }) =>
  (context, seconds) => {
    const progress = Math.min(1, seconds / CHECK_SECONDS);
    // The circle takes the first 0.55 of the time, about 0.39 seconds. The clamp holds the radius
    // at 2 pixels inside the edge, which leaves room for the line.
    const circle = Math.min(1, Math.max(0, springCurve(Math.min(1, progress / 0.55))));
    context.beginPath();
    context.arc(width / 2, height / 2, (width / 2 - 2) * circle, 0, 2 * Math.PI);
    context.fillStyle = withOpacity(GREEN, 0.16);
    context.fill();
    context.strokeStyle = GREEN;
    context.lineWidth = 2.5;
    context.stroke();

    const drawn = easeOutCurve(Math.max(0, (progress - 0.45) / 0.55));
    // A dash of no length would still leave a dot, because of the round caps.
    if (drawn === 0) return;
    const points = CHECK_POINTS.map(([x, y]) => [x * width, y * height] as const);
    const length = points.slice(1).reduce((sum, [x, y], index) => {
      const [fromX, fromY] = points[index]!;
      return sum + Math.hypot(x - fromX, y - fromY);
    }, 0);
    context.beginPath();
    for (const [x, y] of points) context.lineTo(x, y);
    // One dash as long as the drawn part, then a gap that covers the rest: at 0.5 the first half
    // of the path shows.
    context.setLineDash([length * drawn, length]);
    context.lineWidth = 0.08 * width;
    context.lineCap = 'round';
    context.lineJoin = 'round';
    context.stroke();
  };
