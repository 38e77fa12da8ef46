/*
 * Offers a reload after a failed start, and gives the reason only for a `ConfigurationError`;
 * other errors show no text of their own.
 */
import { ConfigurationError } from '../../core/environment';
import { fallbackTexts } from '../../l10n/fallback-texts';
import { BuildFailureView } from '../../ui/components/BuildFailureView';
import styles from './StartFailureView.module.css';

/** A start that failed, with the way to try it again. */
export function StartFailureView({ error }: { readonly error: unknown }) {
  // `start` renders this without a container around it, so the button's text comes from a plain
  // import.
  return (
    <BuildFailureView>
      {error instanceof ConfigurationError && <p className={styles.reason}>{error.message}</p>}
      <button
        type="button"
        className={`filled-button ${styles.retry}`}
        onClick={() => location.reload()}
      >
        {fallbackTexts.tryAgain}
      </button>
    </BuildFailureView>
  );
}
