import { appFailureMessage, classifyFailure } from '../../../core/failures/app-failure';
import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { errorOutlineIcon, wifiOffIcon } from '../../icons/icons';
import { RetryButton } from '../buttons/RetryButton';
import styles from './FailureBanner.module.css';

interface FailureBannerProps {
  readonly title: string;
  /** Whatever was thrown. */
  readonly error: unknown;
  readonly onRetry?: (() => void) | undefined;
}

/** Stands in place of a piece of a page that could not be loaded. */
export function FailureBanner({ title, error, onRetry }: FailureBannerProps) {
  const texts = useAppLocalizations();
  // Rendered again only with another error, as each classification of a server failure is reported.
  const failure = classifyFailure(error);
  return (
    <div className={styles.banner} role="alert">
      <div className={styles.head}>
        <Icon icon={failure.kind === 'offline' ? wifiOffIcon : errorOutlineIcon} size={28} />
        <h3 className={styles.title}>{title}</h3>
      </div>
      <p className={styles.message}>{appFailureMessage(failure, texts)}</p>
      <RetryButton onPress={onRetry} />
    </div>
  );
}
