import type { CanvasSize } from './paint-frame';

/** Tells the size of a canvas, first when it is laid out. A soft one has one pixel for each CSS pixel. */
export function watchCanvasSize(
  canvas: HTMLCanvasElement,
  isSoft: boolean,
  onChange: (size: CanvasSize) => void,
): () => void {
  const observer = new ResizeObserver(([entry]) => {
    const { width, height } = entry!.contentRect;
    const { inlineSize, blockSize } = entry!.devicePixelContentBoxSize[0]!;
    onChange({
      width,
      height,
      pixelWidth: isSoft ? Math.ceil(width) : countPixels(width, inlineSize),
      pixelHeight: isSoft ? Math.ceil(height) : countPixels(height, blockSize),
    });
  });
  observer.observe(canvas, { box: 'device-pixel-content-box' });
  return () => observer.disconnect();
}

/**
 * The observed number of device pixels is exact also where a box begins between two of them. Only a browser that imitates
 * the screen of another device reports a wrong one.
 */
function countPixels(length: number, observed: number): number {
  const expected = length * devicePixelRatio;
  return Math.abs(observed - expected) < 2 ? observed : Math.round(expected);
}
