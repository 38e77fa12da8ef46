import type { ReactNode } from 'react';

interface SkeletonCardProps {
  readonly height: number;
  readonly padding?: number;
  readonly children?: ReactNode;
}

/** The place of a card inside a `ShimmerBlock`, fainter than the bars in it. */
export function SkeletonCard({ height, padding = 16, children }: SkeletonCardProps) {
  return (
    <div data-skeleton={0.35} style={{ height, padding, borderRadius: 18 }}>
      {children}
    </div>
  );
}
