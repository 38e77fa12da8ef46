/*
 * Shows a failure that was classified beforehand as an alert with an icon, a title, an explanation
 * and a retry button. Unlike FailureBanner it never calls classifyFailure: the caller hands in an
 * AppFailure, and appFailureMessage turns it into localized text.
 */
import { appFailureMessage, type AppFailure } from '../../../core/failures/app-failure';
import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { errorOutlineIcon, wifiOffIcon } from '../../icons/icons';
import { RetryButton } from '../buttons/RetryButton';
import styles from './FailureCard.module.css';

interface FailureCardProps {
  readonly title: string;
  readonly failure: AppFailure;
  /**
   * Left out, the button still appears, but RetryButton disables it.
   */
  readonly onRetry?: (() => void) | undefined;
}

/** Stands in place of a whole page or section that could not be loaded. */
export function FailureCard({ title, failure, onRetry }: FailureCardProps) {
  const texts = useAppLocalizations();
  // Decides both the icon and the `data-offline` attribute.
  const isOffline = failure.kind === 'offline';
  return (
    <div className={styles.card} data-offline={isOffline} role="alert">
      <div className={styles.head}>
        <Icon icon={isOffline ? wifiOffIcon : errorOutlineIcon} size={32} />
        <h3 className={styles.title}>{title}</h3>
      </div>
      <p className={styles.message}>{appFailureMessage(failure, texts)}</p>
      <RetryButton onPress={onRetry} />
    </div>
  );
}
