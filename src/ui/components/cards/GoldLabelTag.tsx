/*
 * Renders the localized word for featured as a small tag, in capitals formed by the rules of the
 * texts' own locale.
 */
import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../text/hindi';
import styles from './GoldLabelTag.module.css';

/** Marks what the team has picked. */
export function GoldLabelTag() {
  const texts = useAppLocalizations();
  return (
    <span className={`${styles.tag} ${hindiAdjusted}`}>
      {texts.featured.toLocaleUpperCase(texts.formatLocale)}
    </span>
  );
}
