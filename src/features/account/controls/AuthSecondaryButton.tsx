/*
 * Draws an outlined button with an optional icon, in the style sheet of the primary button. Its
 * explicit type keeps it from sending a form around it, and a missing `onPress` is what disables
 * it.
 */
import { Icon } from '../../../ui/icons/Icon';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthPrimaryButton.module.css';

interface AuthSecondaryButtonProps {
  readonly label: string;
  readonly icon?: string;
  /** Without it the button is disabled. */
  readonly onPress: (() => void) | undefined;
}

export function AuthSecondaryButton({ label, icon, onPress }: AuthSecondaryButtonProps) {
  return (
    <button
      type="button"
      className={`outlined-button ${styles.button} ${hindiAdjusted}`}
      disabled={onPress === undefined}
      onClick={onPress}
    >
      {icon !== undefined && <Icon icon={icon} size={22} />}
      {label}
    </button>
  );
}
