/*
 * Renders a strip with a message and a retry button that is shown while the network status is
 * 'offline' or when the caller forces it. The markup stays mounted in both states: `data-visible`
 * and `inert` follow one flag, so a hidden banner can't be focused or tapped.
 */
import { networkStatusProvider } from '../../../core/network-status/network-status';
import { useValue } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { wifiOffIcon } from '../../icons/icons';
import { useShouldReduceMotion } from '../../motion/reduced-motion';
import styles from './OfflineBanner.module.css';

interface OfflineBannerProps {
  readonly onRetry?: (() => void) | undefined;
  /**
   * Replaces the default text only when it is not undefined; an empty string would be shown as it
   * is.
   */
  readonly message?: string | undefined;
  /** For a screen that knows better than the phone. */
  readonly isForced?: boolean;
}

/** Opens at the top of a screen while the phone has no network. */
export function OfflineBanner({ onRetry, message, isForced = false }: OfflineBannerProps) {
  const texts = useAppLocalizations();
  // Every status other than 'offline' counts as not offline here.
  const isOffline = useValue(networkStatusProvider, (status) => status === 'offline');
  const shouldReduceMotion = useShouldReduceMotion();
  // Forcing only adds to the phone's status: with `isForced` false the banner still appears once
  // the phone is offline.
  const isVisible = isForced || isOffline;
  return (
    <div
      className={styles.frame}
      data-visible={isVisible}
      data-still={shouldReduceMotion}
      role="status"
    >
      <div className={styles.clip} inert={!isVisible}>
        <div className={styles.banner}>
          <Icon icon={wifiOffIcon} size={22} />
          <p className={styles.message}>{message ?? texts.offlineListUpdateItself}</p>
          <button
            type="button"
            className={`text-button ${styles.retry}`}
            disabled={onRetry === undefined}
            onClick={onRetry}
          >
            {texts.retry.toLocaleUpperCase(texts.formatLocale)}
          </button>
        </div>
      </div>
    </div>
  );
}
