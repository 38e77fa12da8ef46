/** Red, green and blue from 0 to 255, opacity from 0 to 1. */
export type Rgba = readonly [red: number, green: number, blue: number, alpha: number];

export const WHITE: Rgba = [255, 255, 255, 1];

/** Reads '#rrggbb'. */
export function parseHex(hex: string, alpha = 1): Rgba {
  const value = parseInt(hex.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255, alpha];
}

/** From the first color (0) to the second (1). */
export function mixColors(from: Rgba, to: Rgba, share: number): Rgba {
  const mix = (channel: 0 | 1 | 2 | 3): number =>
    from[channel] + (to[channel] - from[channel]) * share;
  return [mix(0), mix(1), mix(2), mix(3)];
}

/** Darker below 1, lighter above; the opacity stays. */
export function shadeColor([red, green, blue, alpha]: Rgba, factor: number): Rgba {
  const shade = (channel: number): number => Math.min(255, Math.max(0, channel * factor));
  return [shade(red), shade(green), shade(blue), alpha];
}

export function withAlpha([red, green, blue]: Rgba, alpha: number): Rgba {
  return [red, green, blue, alpha];
}

export function toCss([red, green, blue, alpha]: Rgba): string {
  return `rgb(${red.toFixed(1)} ${green.toFixed(1)} ${blue.toFixed(1)} / ${alpha.toFixed(3)})`;
}
