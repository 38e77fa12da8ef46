/** Small pieces of SVG text. Names of gradients and filters come from their content, so they never clash. */
type Stop = readonly [offset: number, color: string, opacity?: number];

/**
 * A stop without an opacity is fully opaque.
 */
const stops = (list: readonly Stop[]): string =>
  list
    .map(
      ([offset, color, opacity = 1]) =>
        `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`,
    )
    .join('');

/**
 * A 32-bit hash of the JSON text in base 36: an empty list, "[]", goes 7, 308, 9641 and gives
 * '7ft' after the kind. Equal content gets an equal name, which does no harm because the
 * definitions are then the same too.
 */
function nameOf(kind: string, content: unknown): string {
  const text = JSON.stringify(content);
  let sum = 7;
  for (let index = 0; index < text.length; index++)
    sum = (Math.imul(sum, 31) + text.charCodeAt(index)) >>> 0;
  return kind + sum.toString(36);
}

/** A rectangle filled from top to bottom, or along another way given in shares of its box. */
export function veil(
  [x, y, width, height]: readonly [number, number, number, number],
  list: readonly Stop[],
  way: readonly [number, number, number, number] = [0, 0, 0, 1],
): string {
  // The rectangle is left out of the name: the gradient is measured in shares of the shape it
  // fills, so veils of different sizes can share one.
  const name = nameOf('v', [list, way]);
  const [x1, y1, x2, y2] = way;
  return `<linearGradient id="${name}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stops(list)}</linearGradient><rect x="${x}" y="${y}" width="${width}" height="${height}" fill="url(#${name})"/>`;
}

/** A round patch of light. */
export function halo(
  x: number,
  y: number,
  rx: number,
  ry: number,
  list: readonly Stop[],
  blend = 'screen',
): string {
  const name = nameOf('h', list);
  return `<radialGradient id="${name}">${stops(list)}</radialGradient><ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="url(#${name})" style="mix-blend-mode:${blend}"/>`;
}

/**
 * Falls off quickly and then slowly, like a glow: an opacity of 0.8 goes through 0.44 and 0.112 to
 * 0. Ending at 0 keeps the rim of the ellipse from showing.
 */
export const light = (
  x: number,
  y: number,
  rx: number,
  ry: number,
  color: string,
  opacity = 1,
): string =>
  halo(x, y, rx, ry, [
    [0, color, opacity],
    [0.25, color, opacity * 0.55],
    [0.6, color, opacity * 0.14],
    [1, color, 0],
  ]);

/**
 * `more` is put into the tag as it stands, so it has to be complete attributes.
 */
export function polygon(
  points: readonly (readonly [number, number])[],
  fill: string,
  more = '',
): string {
  return `<path d="M${points.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}Z" fill="${fill}" ${more}/>`;
}

export const rect = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: string,
  more = '',
): string =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(width)}" height="${round(height)}" fill="${fill}" ${more}/>`;

export const blur = (content: string, radius: number): string =>
  `<g style="filter:blur(${radius}px)">${content}</g>`;
/**
 * One decimal keeps the text short: 12.345 becomes 12.3.
 */
const round = (value: number): number => Math.round(value * 10) / 10;

/** Draws the edge that looks towards (x, y) in the colour of the light behind a figure. */
export function rimmed(content: string, x: number, y: number, color: string, opacity = 1): string {
  // The content is not part of the name because the filter does not depend on it; figures lit the
  // same way share a definition.
  const name = nameOf('r', [x, y, color, opacity]);
  // A solid copy of the figure is shifted away from the light, and the colour stays where the
  // figure is but the copy is not. With (4, -3) the copy goes 4 left and 3 down, so the right and
  // upper edges light up. The tripled alpha makes half-transparent parts count as solid.
  return `<filter id="${name}" x="-5%" y="-5%" width="110%" height="110%" color-interpolation-filters="sRGB"><feComponentTransfer in="SourceAlpha" result="solid"><feFuncA type="linear" slope="3"/></feComponentTransfer><feOffset in="solid" dx="${-x}" dy="${-y}" result="moved"/><feFlood flood-color="${color}" flood-opacity="${opacity}"/><feComposite in2="SourceAlpha" operator="in"/><feComposite in2="moved" operator="out" result="edge"/><feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="edge"/></feMerge></filter><g filter="url(#${name})">${content}</g>`;
}
