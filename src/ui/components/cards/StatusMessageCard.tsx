import { Icon } from '../../icons/Icon';
import { ProgressRing } from '../buttons/ProgressRing';
import { RetryButton } from '../buttons/RetryButton';
import styles from './StatusMessageCard.module.css';

interface StatusMessageCardProps {
  readonly title: string;
  readonly message: string;
  readonly icon: string;
  /** The button is shown only with both its label and its action. */
  readonly actionLabel?: string | undefined;
  readonly onAction?: (() => void) | undefined;
  readonly isBusy?: boolean;
}

/** Stands in place of content that there is none of, and says why. */
export function StatusMessageCard({
  title,
  message,
  icon,
  actionLabel,
  onAction,
  isBusy = false,
}: StatusMessageCardProps) {
  return (
    <div className={styles.card}>
      <div className={styles.head}>
        <span className={styles.tile}>
          <Icon icon={icon} size={22} />
        </span>
        <h3 className={styles.title}>{title}</h3>
        {isBusy && <ProgressRing size={16} strokeWidth={2} />}
      </div>
      <p className={styles.message}>{message}</p>
      {actionLabel !== undefined && onAction !== undefined && (
        <RetryButton label={actionLabel} onPress={onAction} />
      )}
    </div>
  );
}
