export interface CornerCuts {
  readonly topLeft?: number;
  readonly topRight?: number;
  readonly bottomRight?: number;
  readonly bottomLeft?: number;
}

/**
 * A `clip-path` that cuts corners off diagonally, each by its own number of pixels. A clip cuts off borders and shadows,
 * too: a border is an outer clipped box around an inner one.
 */
export function cutCornerClip({
  topLeft = 0,
  topRight = 0,
  bottomRight = 0,
  bottomLeft = 0,
}: CornerCuts): string {
  const points = [
    `${topLeft}px 0`,
    `calc(100% - ${topRight}px) 0`,
    `100% ${topRight}px`,
    `100% calc(100% - ${bottomRight}px)`,
    `calc(100% - ${bottomRight}px) 100%`,
    `${bottomLeft}px 100%`,
    `0 calc(100% - ${bottomLeft}px)`,
    `0 ${topLeft}px`,
  ];
  return `polygon(${points.join(', ')})`;
}

/** A `clip-path` with the same cut at all four corners. */
export function octagonClip(cut: number): string {
  return cutCornerClip({ topLeft: cut, topRight: cut, bottomRight: cut, bottomLeft: cut });
}

/** The outline for painters; its bottom left corner is square. */
export function cutCornerPath(
  width: number,
  height: number,
  { topLeft = 0, topRight = 0, bottomRight = 0 }: Omit<CornerCuts, 'bottomLeft'>,
): Path2D {
  const path = new Path2D();
  path.moveTo(topLeft, 0);
  path.lineTo(width - topRight, 0);
  path.lineTo(width, topRight);
  path.lineTo(width, height - bottomRight);
  path.lineTo(width - bottomRight, height);
  path.lineTo(0, height);
  path.lineTo(0, topLeft);
  path.closePath();
  return path;
}
