export interface SkeletonMeasures {
  /** The shapes as a CSS image. */
  readonly mask: string;
  /** From the top left to the bottom right corner, as CSS counts angles. */
  readonly angle: number;
  readonly bandWidth: number;
}

/** The band of light takes the middle 30 % of the diagonal. */
const BAND_SHARE = 0.3;

export function measureSkeleton(block: HTMLElement): SkeletonMeasures {
  const { left, top, width, height } = block.getBoundingClientRect();
  const shapes = Array.from(block.querySelectorAll<HTMLElement>('[data-skeleton]'), (shape) => {
    const box = shape.getBoundingClientRect();
    const radius = Math.min(parseFloat(shape.style.borderRadius), box.width / 2, box.height / 2);
    const place = `x="${box.left - left}" y="${box.top - top}"`;
    const size = `width="${box.width}" height="${box.height}" rx="${radius}"`;
    return `<rect ${place} ${size} opacity="${shape.dataset['skeleton']}"/>`;
  });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${shapes.join('')}</svg>`;
  return {
    mask: `url("data:image/svg+xml,${encodeURIComponent(svg)}")`,
    angle: Math.PI / 2 + Math.atan2(height, width),
    bandWidth: Math.hypot(width, height) * BAND_SHARE,
  };
}
