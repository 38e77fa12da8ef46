import { BorderShineShape } from './border-shine-shape';
import { addStops } from './colors';
import type { Painter } from './painter';
import { drawStillLayer } from './still-layer';

export interface TurningLight {
  /** Colours once around the card, clockwise from its right side. */
  readonly stops: readonly (readonly [position: number, color: string])[];
  readonly turnSeconds: number;
  /** The line along the border that is lit. */
  readonly lineWidth: number;
  readonly opacity: number;
  /** Sigma of its blur. */
  readonly blur: number;
  /** Corner radius of the card. */
  readonly radius: number;
  /** How far the light is seen outside of the card. */
  readonly reach: number;
}

/** Light that turns around a card and is seen on its border only. */
export const paintTurningLight: Painter<TurningLight> = (
  box,
  { stops, turnSeconds, lineWidth, opacity, blur, radius, reach },
) => {
  const { width, height, scale } = box;
  const shape = BorderShineShape.insideCard(width, height, radius);
  const createLight = (context: CanvasRenderingContext2D, seconds: number) => {
    const angle = (seconds / turnSeconds) * 2 * Math.PI;
    return addStops(context.createConicGradient(angle, width / 2, height / 2), stops);
  };
  if (blur === 0) {
    return (context, seconds) => {
      context.strokeStyle = createLight(context, seconds);
      context.lineWidth = lineWidth;
      context.globalAlpha = opacity;
      shape.traceOutline(context);
      context.stroke();
    };
  }

  // The blur never changes, only the colours in it.
  const drawMask = drawStillLayer(box, { outset: reach }, (layer) => {
    layer.filter = `blur(${blur * scale}px)`;
    layer.lineWidth = lineWidth;
    shape.traceOutline(layer);
    layer.stroke();
  });
  return (context, seconds) => {
    context.fillStyle = createLight(context, seconds);
    context.fillRect(-reach, -reach, width + 2 * reach, height + 2 * reach);
    context.globalCompositeOperation = 'destination-in';
    drawMask(context, opacity);
  };
};
