import type { CSSProperties, ReactNode, Ref } from 'react';
import styles from './CounterChip.module.css';

interface CounterChipProps {
  readonly leading?: ReactNode;
  /** A `SlidingValueText`. */
  readonly value: ReactNode;
  readonly tint: string;
  /** Without a face, but with the height of a finger. */
  readonly isCompact?: boolean;
  /** The tooltip belongs to the tap: without `onPress` there is none. */
  readonly tooltip?: string | undefined;
  readonly onPress?: (() => void) | undefined;
  /** The face, to animate its `--bump` from 0 (at rest) to 1 (aglow). */
  readonly faceRef?: Ref<HTMLSpanElement>;
}

export function CounterChip({
  leading,
  value,
  tint,
  isCompact = false,
  tooltip,
  onPress,
  faceRef,
}: CounterChipProps) {
  const face = (
    <span
      ref={faceRef}
      className={isCompact ? styles.compact : styles.face}
      style={{ '--tint': tint } as CSSProperties}
    >
      {leading}
      {value}
    </span>
  );
  if (onPress === undefined) return face;
  return (
    <button
      type="button"
      className={styles.button}
      data-compact={isCompact}
      title={tooltip}
      onClick={onPress}
    >
      {face}
    </button>
  );
}
