import { BorderShineShape } from './border-shine-shape';
import { addStops, withOpacity } from './colors';
import { cubicCurve } from '../motion/curves';
import type { PaintClock, Painter } from './painter';
import { PainterCanvas } from './PainterCanvas';
import { drawStillLayer, keepInside } from './still-layer';

export interface ShineColors {
  readonly edge: string;
  readonly highlight: string;
  readonly deep: string;
}

export const goldShine: ShineColors = { edge: '#ffc83a', highlight: '#fff0b3', deep: '#e08a00' };

export interface ShineSweepFields {
  readonly colors: ShineColors;
  readonly intensity: number;
  readonly radius: number;
}

export interface ShineSweepPainterProps extends ShineSweepFields {
  /** Elapsed seconds. */
  readonly clock: PaintClock;
}

/** The outer glow with a sigma of 9 has faded out this far from the card. */
const OUTSET = 30;
/** An effect below this opacity can't be seen and isn't drawn. */
const LEAST_OPACITY = 0.004;
const SWEEP_SECONDS = 3.2;
const SWEEP_SHARE = 0.62;
const BREATH_SECONDS = 2.8;
const BAND_SKEW = Math.tan(-0.42);
const easeSweep = cubicCurve(0.42, 0, 0.58, 1);

/** A living border over a card: a glow that breathes, a thin line, and a light that sweeps across. */
export function ShineSweepPainter({ clock, colors, intensity, radius }: ShineSweepPainterProps) {
  return (
    <PainterCanvas
      painter={paintShineSweep}
      fields={{ colors, intensity, radius }}
      clock={clock}
      outset={OUTSET}
    />
  );
}

const paintShineSweep: Painter<ShineSweepFields> = (box, { colors, intensity, radius }) => {
  const { width, height } = box;
  const shape = BorderShineShape.insideCard(width, height, radius);
  const outline = new Path2D();
  shape.traceOutline(outline);
  const drawBlurredOutline = (color: string, lineWidth: number, sigma: number) =>
    drawStillLayer(box, { outset: OUTSET, isSoft: true }, (layer) => {
      layer.filter = `blur(${sigma}px)`;
      layer.strokeStyle = color;
      layer.lineWidth = lineWidth;
      layer.stroke(outline);
    });
  const drawGlow = drawBlurredOutline(colors.edge, 7, 9);
  const drawHighlightGlow = drawBlurredOutline(colors.highlight, 9, 6);
  const reach = 0.3 * width;
  const bandOpacity = 0.1 * Math.min(1, intensity);

  // The lights lie on top of the still parts but are drawn first, as cutting the highlight out of its blurred outline
  // would take everything else with it.
  return (context, seconds) => {
    const progress = Math.min(1, ((seconds / SWEEP_SECONDS) % 1) / SWEEP_SHARE);
    const centre = easeSweep(progress) * (width + 2 * reach) - reach;
    if (progress < 1) {
      const createHighlight = (peak: number) =>
        addStops(context.createLinearGradient(centre - reach, 0, centre + reach, 0), [
          [0.3, withOpacity(colors.highlight, 0)],
          [0.5, withOpacity(colors.highlight, peak)],
          [0.7, withOpacity(colors.highlight, 0)],
        ]);
      drawHighlightGlow(context);
      keepInside(context, createHighlight(Math.min(1, 0.45 * intensity)));

      context.strokeStyle = createHighlight(Math.min(1, 0.65 * intensity));
      context.lineWidth = (0.8 + 0.2 * intensity) * 2.4;
      context.stroke(outline);
    }

    context.save();
    context.clip(outline);
    context.transform(1, 0, BAND_SKEW, 1, 0, 0);
    context.fillStyle = addStops(
      context.createLinearGradient(centre - reach / 2, 0, centre + reach / 2, 0),
      [
        [0, '#ffffff00'],
        [0.5, withOpacity('#ffffff', bandOpacity)],
        [1, '#ffffff00'],
      ],
    );
    context.fillRect(centre - reach / 2, -2, reach, height + 4);
    context.restore();

    context.globalCompositeOperation = 'destination-over';
    const lineOpacity = 0.55 * intensity;
    if (lineOpacity > LEAST_OPACITY) {
      context.strokeStyle = withOpacity(colors.edge, lineOpacity);
      context.lineWidth = 1.6;
      context.stroke(outline);
    }
    const breath = 0.5 - 0.5 * Math.cos((2 * Math.PI * seconds) / BREATH_SECONDS);
    const glowOpacity = (0.17 + 0.07 * breath) * intensity;
    if (glowOpacity > LEAST_OPACITY) drawGlow(context, Math.min(1, glowOpacity));
  };
};
