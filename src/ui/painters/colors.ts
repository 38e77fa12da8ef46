/** A colour such as '#b6e65b' at an opacity, which is limited to 0 to 1. */
export function withOpacity(color: string, opacity: number): string {
  const alpha = Math.round(Math.min(1, Math.max(0, opacity)) * 255);
  return color + alpha.toString(16).padStart(2, '0');
}

/** The colour on the straight way from one to another. */
export function mixColors(from: string, to: string, share: number): string {
  const start = Number.parseInt(from.slice(1), 16);
  const end = Number.parseInt(to.slice(1), 16);
  const mixed = [16, 8, 0].reduce((sum, shift) => {
    const first = (start >> shift) & 255;
    const last = (end >> shift) & 255;
    return sum + (Math.round(first + (last - first) * share) << shift);
  }, 0);
  return `#${mixed.toString(16).padStart(6, '0')}`;
}

/** A gradient whose stops are colours by their position from 0 to 1. */
export function addStops(
  gradient: CanvasGradient,
  stops: readonly (readonly [position: number, color: string])[],
): CanvasGradient {
  for (const [position, color] of stops) gradient.addColorStop(position, color);
  return gradient;
}
