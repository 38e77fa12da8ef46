import type { DrawFrame, PaintBox } from './painter';

/** Size of a canvas on the page, in CSS pixels, and of the picture in it. */
export interface CanvasSize {
  readonly width: number;
  readonly height: number;
  readonly pixelWidth: number;
  readonly pixelHeight: number;
}

/** The box of a painting that reaches over it by the outset on every side. */
export function measureBox({ width, height, pixelWidth }: CanvasSize, outset: number): PaintBox {
  return {
    width: width - 2 * outset,
    height: height - 2 * outset,
    scale: width === 0 ? 1 : pixelWidth / width,
  };
}

/** Clears a canvas and draws one frame into it. */
export function paintFrame(
  context: CanvasRenderingContext2D,
  { width, height, pixelWidth, pixelHeight }: CanvasSize,
  outset: number,
  draw: DrawFrame,
  value: number,
): void {
  context.reset();
  context.scale(pixelWidth / width, pixelHeight / height);
  context.translate(outset, outset);
  draw(context, value);
}
