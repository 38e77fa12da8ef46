/*
 * Draws a filled button with the Discord mark before its label. It hands each press straight to
 * `onPress` and, being of type 'button', sends no form.
 */
import { DiscordMarkPainter } from '../../../ui/painters/DiscordMarkPainter';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './DiscordButton.module.css';

interface DiscordButtonProps {
  readonly label: string;
  readonly onPress: () => void;
}

export function DiscordButton({ label, onPress }: DiscordButtonProps) {
  return (
    <button
      type="button"
      className={`filled-button ${styles.button} ${hindiAdjusted}`}
      onClick={onPress}
    >
      <DiscordMarkPainter size={24} />
      {label}
    </button>
  );
}
