import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthPrimaryButton.module.css';
import { BusyMark } from './BusyMark';

interface AuthPrimaryButtonProps {
  readonly label: string;
  readonly isBusy: boolean;
  /** Without it the button sends the form that it stands in. */
  readonly onPress?: () => void;
}

/** The main action of a screen. While it runs the button takes no presses, but keeps its colours. */
export function AuthPrimaryButton({ label, isBusy, onPress }: AuthPrimaryButtonProps) {
  return (
    <button
      type={onPress === undefined ? 'submit' : 'button'}
      className={`filled-button ${styles.button} ${hindiAdjusted}`}
      aria-disabled={isBusy}
      aria-busy={isBusy}
      onClick={() => {
        if (!isBusy) onPress?.();
      }}
    >
      {isBusy && <BusyMark size={20} strokeWidth={2.5} color="#ffffff" />}
      {label}
    </button>
  );
}
