import type { MouseEvent } from 'react';
import { Icon } from '../../icons/Icon';
import styles from './IconButton.module.css';

interface IconButtonProps {
  readonly icon: string;
  /** What it does, for screen readers and as a tooltip. */
  readonly label: string;
  readonly onPress: (event: MouseEvent<HTMLButtonElement>) => void;
  readonly size?: number;
  readonly isDisabled?: boolean;
  readonly className?: string | undefined;
}

/** An icon without a face, 48 x 48 to the finger. */
export function IconButton({
  icon,
  label,
  onPress,
  size = 24,
  isDisabled = false,
  className = '',
}: IconButtonProps) {
  return (
    <button
      type="button"
      className={`${styles.button} ${className}`}
      aria-label={label}
      title={label}
      disabled={isDisabled}
      onClick={onPress}
    >
      <Icon icon={icon} size={size} />
    </button>
  );
}
