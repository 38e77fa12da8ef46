import { useAppLocalizations } from '../../../l10n/localizations';
import { useRoute } from '../../navigation/context';
import { hindiAdjusted } from '../../text/hindi';
import styles from './ConfirmDialog.module.css';

export interface ConfirmDialogProps {
  readonly title: string;
  readonly text: string;
  /** What the user agrees to, in the words of the action. */
  readonly confirmLabel: string;
}

/** Asks before something that is hard to undo. Its route gives true when the user agrees. */
export function ConfirmDialog({ title, text, confirmLabel }: ConfirmDialogProps) {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  return (
    <div className={styles.dialog}>
      <h2 className={`${styles.title} ${hindiAdjusted}`}>{title}</h2>
      <p className={`${styles.text} ${hindiAdjusted}`}>{text}</p>
      <div className={styles.actions}>
        <button type="button" className="text-button" onClick={() => navigator.close(route, false)}>
          {texts.cancel}
        </button>
        <button
          type="button"
          className="filled-button"
          onClick={() => navigator.close(route, true)}
        >
          {confirmLabel}
        </button>
      </div>
    </div>
  );
}
