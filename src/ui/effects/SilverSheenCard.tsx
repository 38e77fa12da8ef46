import type { CSSProperties, ReactNode } from 'react';
import type { PaintClock } from '../painters/painter';
import { useSecondsClock } from '../painters/use-seconds-clock';
import { useShouldReduceMotion } from '../motion/reduced-motion';
import { SilverGlint } from './SilverGlint';
import styles from './SilverSheenCard.module.css';

export interface SilverSheenCardProps {
  readonly children: ReactNode;
  readonly radius: number;
  /** As in CSS, such as '8px 14px'. */
  readonly padding?: string;
  readonly hasSheen?: boolean;
  readonly hasShadow?: boolean;
  /** Elapsed seconds of the list around it, so that all its cards shine in step. */
  readonly clock?: PaintClock | undefined;
  readonly className?: string | undefined;
}

/**
 * A card of brushed silver for what is featured, with a white glint that runs across it now and then. It is as large as
 * its content, which stands in the middle where the layout around it makes the card larger.
 */
export function SilverSheenCard({
  children,
  radius,
  padding = '0',
  hasSheen = true,
  hasShadow = true,
  clock,
  className = '',
}: SilverSheenCardProps) {
  const shouldReduceMotion = useShouldReduceMotion();
  const ownClock = useSecondsClock({ isEnabled: hasSheen && clock === undefined });
  const style = { '--radius': `${radius}px`, padding } as CSSProperties;
  return (
    <div className={`${styles.card} ${className}`} style={style}>
      <div aria-hidden className={`${styles.face} ${hasShadow ? styles.glowing : ''}`} />
      {hasSheen && !shouldReduceMotion && <SilverGlint clock={clock ?? ownClock} />}
      <div className={styles.content}>{children}</div>
    </div>
  );
}
