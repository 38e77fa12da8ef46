import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { refreshIcon } from '../../icons/icons';
import styles from './RetryButton.module.css';

interface RetryButtonProps {
  /** 'Retry' when missing. */
  readonly label?: string;
  /** Without it the button is shown, but disabled. */
  readonly onPress: (() => void) | undefined;
}

/** The action at the end of a card that says what is wrong. */
export function RetryButton({ label, onPress }: RetryButtonProps) {
  const texts = useAppLocalizations();
  return (
    <button
      type="button"
      className={`text-button ${styles.button}`}
      disabled={onPress === undefined}
      onClick={onPress}
    >
      <Icon icon={refreshIcon} size={18} />
      {label ?? texts.retry}
    </button>
  );
}
