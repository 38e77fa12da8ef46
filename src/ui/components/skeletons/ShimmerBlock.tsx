import { useLayoutEffect, useRef, type CSSProperties, type ReactNode } from 'react';
import { useShouldReduceMotion } from '../../motion/reduced-motion';
import { measureSkeleton } from './measure-skeleton';
import styles from './ShimmerBlock.module.css';

interface ShimmerBlockProps {
  readonly periodMs?: number;
  readonly children: ReactNode;
}

/**
 * Lets one band of light sweep over all `SkeletonBar`s and `SkeletonCard`s inside. They are only measured: what is seen
 * is one moving gradient, cut to their shapes, so that the sweep stays smooth while the page is busy loading.
 */
export function ShimmerBlock({ periodMs = 1500, children }: ShimmerBlockProps) {
  const shouldReduceMotion = useShouldReduceMotion();
  const block = useRef<HTMLDivElement>(null);
  const light = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const update = (): void => {
      const { mask, angle, bandWidth } = measureSkeleton(block.current!);
      const { style } = light.current!;
      style.setProperty('-webkit-mask-image', mask); // Older web views know only this name.
      style.setProperty('--angle', `${angle}rad`);
      style.setProperty('--band-width', `${bandWidth}px`);
    };
    update();
    const observer = new ResizeObserver(update);
    observer.observe(block.current!);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={block} className={styles.block} aria-hidden="true">
      <div className={styles.shapes}>{children}</div>
      <div ref={light} className={styles.light}>
        <div
          className={styles.sweep}
          data-still={shouldReduceMotion}
          style={{ '--period': `${periodMs}ms` } as CSSProperties}
        />
      </div>
    </div>
  );
}
