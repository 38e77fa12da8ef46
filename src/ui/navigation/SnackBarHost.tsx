import { useSyncExternalStore } from 'react';
import { useValue } from '../../core/state/react';
import { useAppLocalizations } from '../../l10n/localizations';
import { hindiAdjusted } from '../text/hindi';
import { snackBarsProvider } from './snack-bars';
import styles from './SnackBarHost.module.css';

/** Shows the snack bars of a page. One stands in each root, over everything else. */
export function SnackBarHost() {
  const snackBars = useValue(snackBarsProvider);
  const current = useSyncExternalStore(snackBars.subscribe, () => snackBars.current);
  const texts = useAppLocalizations();

  return (
    <div className={styles.host} role="status">
      {current !== undefined && (
        <div
          key={current.id}
          className={styles.bar}
          // A tap on a message takes the focus from no field.
          onMouseDown={(event) => event.preventDefault()}
        >
          <div className={`${styles.message} ${hindiAdjusted}`}>{current.message(texts)}</div>
          {current.action !== undefined && (
            <button
              type="button"
              className="text-button"
              onClick={() => {
                const { action } = current;
                snackBars.hideCurrent();
                action?.run();
              }}
            >
              {current.action.label(texts)}
            </button>
          )}
        </div>
      )}
    </div>
  );
}
