export interface OutlineStroke {
  readonly width: number;
  readonly opacity: number;
  /** Sigma of its blur. */
  readonly blur?: number;
}

export interface OutlineMaskOptions {
  /** Corner radius of the card. */
  readonly radius: number;
  /** How far the masked element reaches over the card on every side. */
  readonly outset: number;
  readonly strokes: readonly OutlineStroke[];
}

/**
 * A mask that lets light through along the border of a card only, 1.5 px inside its edge. What moves behind it is lit up
 * there with all its blurs, though nothing is blurred while it moves. It fits itself to any size. Set it as
 * `-webkit-mask-image`: older web views know only this name, and would show all that moves.
 */
export function createOutlineMask({ radius, outset, strokes }: OutlineMaskOptions): string {
  const edge = outset + 1.5;
  const box = `width:calc(100% - ${2 * edge}px);height:calc(100% - ${2 * edge}px)`;
  const outlines = strokes.map(
    ({ width, opacity, blur = 0 }) =>
      `<rect x="${edge}" y="${edge}" rx="${radius - 1.5}" fill="none" stroke="white" stroke-width="${width}" ` +
      `stroke-opacity="${Math.min(1, opacity)}" style="${box};filter:blur(${blur}px)"/>`,
  );
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="100%" height="100%">${outlines.join('')}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}")`;
}
