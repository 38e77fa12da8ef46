export interface OutlineStroke {
  readonly width: number;
  readonly opacity: number;
  /** Sigma of its blur. */
  readonly blur?: number;
}

export interface OutlineMaskOptions {
  /** Corner radius of the card. */
  readonly radius: number;
  /** How far the outline lies inside the edge of the card. */
  readonly inset?: number;
  /** How far the masked element reaches over the card on every side. */
  readonly outset: number;
  readonly strokes: readonly OutlineStroke[];
}

/**
 * A `mask-image` that lets light through along the border of a card only. What moves behind it is lit up there with all
 * its blurs, though nothing is blurred while it moves. It fits itself to any size. As an inline style it has to be
 * `WebkitMaskImage`: older web views know no other name.
 */
export function createOutlineMask({
  radius,
  inset = 1.5,
  outset,
  strokes,
}: OutlineMaskOptions): string {
  const edge = outset + inset;
  const length = `calc(100% - ${2 * edge}px)`;
  const outlines = strokes.map(
    ({ width, opacity, blur = 0 }) =>
      `<rect x="${edge}" y="${edge}" rx="${radius - inset}" fill="none" stroke="white" ` +
      `stroke-width="${width}" stroke-opacity="${Math.min(1, opacity)}" ` +
      `style="width:${length};height:${length};filter:blur(${blur}px)"/>`,
  );
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="100%" height="100%">${outlines.join('')}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}")`;
}
