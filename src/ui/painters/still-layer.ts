import type { PaintBox } from './painter';

export interface LayerOptions {
  /** How far the layer reaches over the box on every side. */
  readonly outset: number;
  /** A soft picture needs fewer pixels: 1 for each CSS pixel looks the same and costs a ninth on most phones. */
  readonly isSoft?: boolean;
}

/**
 * A picture that is the same in every frame, drawn once and only copied from then on. Above all for blurs, which are the
 * dearest thing that a canvas does.
 */
export function drawStillLayer(
  { width, height, scale }: PaintBox,
  { outset, isSoft = false }: LayerOptions,
  draw: (context: OffscreenCanvasRenderingContext2D) => void,
): (context: CanvasRenderingContext2D, opacity?: number) => void {
  const pixelScale = isSoft ? 1 : scale;
  const canvas = new OffscreenCanvas(
    Math.ceil((width + 2 * outset) * pixelScale),
    Math.ceil((height + 2 * outset) * pixelScale),
  );
  const layer = canvas.getContext('2d')!;
  layer.scale(pixelScale, pixelScale);
  layer.translate(outset, outset);
  draw(layer);
  // A canvas would be copied anew for every frame that it is drawn into.
  const picture = canvas.transferToImageBitmap();

  return (context, opacity = 1) => {
    context.globalAlpha = opacity;
    context.drawImage(
      picture,
      -outset,
      -outset,
      picture.width / pixelScale,
      picture.height / pixelScale,
    );
    context.globalAlpha = 1;
  };
}
