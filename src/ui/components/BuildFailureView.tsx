import { fallbackTexts } from '../../l10n/fallback-texts';
import { useAppLocalizationsIfAny } from '../../l10n/localizations';
import styles from './BuildFailureView.module.css';

/** Stands in place of a view that failed to build, also above everything that gives languages and themes. */
export function BuildFailureView({ children }: { readonly children?: React.ReactNode }) {
  const texts = useAppLocalizationsIfAny() ?? fallbackTexts;
  return (
    <div className={styles.view} dir="ltr" role="alert">
      <p className={styles.title}>{texts.somethingWentWrong}</p>
      <p className={styles.message}>{texts.goBackReopenQuorvel}</p>
      {children}
    </div>
  );
}
