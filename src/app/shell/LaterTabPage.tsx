import { useAppLocalizations } from '../../l10n/localizations';
import { Icon } from '../../ui/icons/Icon';
import { hindiAdjusted } from '../../ui/text/hindi';
import { appTabIcons, appTabLabel, type AppTab } from './app-tab';
import styles from './LaterTabPage.module.css';

/** Stands in a tab whose screens are not built yet, and says no more than its name. */
export function LaterTabPage({ tab }: { readonly tab: AppTab }) {
  const texts = useAppLocalizations();
  return (
    <main className={styles.page}>
      <Icon icon={appTabIcons[tab]} size={40} color="var(--outline-strong)" />
      <h1 className={`${styles.title} ${hindiAdjusted}`}>{appTabLabel(tab, texts)}</h1>
    </main>
  );
}
