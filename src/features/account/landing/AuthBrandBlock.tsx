import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { AuthLogo } from '../frame/AuthLogo';
import styles from './AuthBrandBlock.module.css';

/** The product's logo, name and tagline, which screen readers read as its name alone. */
export function AuthBrandBlock() {
  const texts = useAppLocalizations();
  return (
    <h1 aria-label="Quorvel">
      <span aria-hidden="true" className={styles.brand}>
        <AuthLogo size={52} />
        <span className={styles.wordmark}>Quorvel</span>
        <span className={`${styles.tagline} ${hindiAdjusted}`}>
          {texts.accountRoomsCommunity.toLocaleUpperCase(texts.formatLocale)}
        </span>
      </span>
    </h1>
  );
}
