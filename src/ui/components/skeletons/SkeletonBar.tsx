interface SkeletonBarProps {
  /** In pixels, or any CSS width; the whole width when missing. */
  readonly width?: number | string;
  readonly height: number;
  readonly cornerRadius?: number;
  readonly opacity?: number;
}

/** The place of a text or a picture inside a `ShimmerBlock`, which draws it. */
export function SkeletonBar({
  width = '100%',
  height,
  cornerRadius = 6,
  opacity = 0.9,
}: SkeletonBarProps) {
  return <div data-skeleton={opacity} style={{ width, height, borderRadius: cornerRadius }} />;
}
