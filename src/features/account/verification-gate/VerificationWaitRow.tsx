/*
 * Shows a busy mark with a text and a way to give up; it holds no state, so the parent must take
 * the row away in `onCancel`.
 */
import { hindiAdjusted } from '../../../ui/text/hindi';
import { BusyMark } from '../controls/BusyMark';
import styles from './VerificationWaitRow.module.css';

interface VerificationWaitRowProps {
  readonly text: string;
  readonly cancelLabel: string;
  readonly onCancel: () => void;
}

/** Something goes on in the browser, which the user may give up. */
export function VerificationWaitRow({ text, cancelLabel, onCancel }: VerificationWaitRowProps) {
  // The button stands outside the status element, so its label isn't read out as part of the
  // announcement.
  return (
    <div>
      <div role="status" className={`${styles.status} ${hindiAdjusted}`}>
        <BusyMark size={18} strokeWidth={2} color="var(--accent)" />
        {text}
      </div>
      <button
        type="button"
        className={`text-button ${styles.cancel} ${hindiAdjusted}`}
        onClick={onCancel}
      >
        {cancelLabel}
      </button>
    </div>
  );
}
