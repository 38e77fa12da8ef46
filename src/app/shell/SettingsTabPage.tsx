import { useState } from 'react';
import { useContainer, useValue } from '../../core/state/react';
import { authFlowProvider } from '../../features/account/session/auth-flow';
import { languageNativeNames, languageSelectionProvider } from '../../l10n/language';
import { useAppLocalizations } from '../../l10n/localizations';
import { SectionCard } from '../../ui/components/cards/SectionCard';
import { WordmarkHeader } from '../../ui/components/headers/WordmarkHeader';
import { LanguagePickerSheet } from '../../ui/components/language/LanguagePickerSheet';
import { logoutIcon, translateIcon } from '../../ui/icons/icons';
import { useRootNavigator } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import styles from './SettingsTabPage.module.css';

/** The two settings that nobody can do without: the language, and the way out of the account. */
export function SettingsTabPage() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const rootNavigator = useRootNavigator();
  const chosen = useValue(languageSelectionProvider);
  const [isSigningOut, setIsSigningOut] = useState(false);

  function chooseLanguage(): void {
    void rootNavigator.push(<LanguagePickerSheet />, { kind: 'sheet', label: texts.appLanguage });
  }

  async function signOut(): Promise<void> {
    setIsSigningOut(true);
    // A failure is nothing to tell: the phone forgets the session also when the backend can't be reached.
    await container.read(authFlowProvider.notifier).logout();
    setIsSigningOut(false);
  }

  return (
    <main className={styles.page}>
      <WordmarkHeader isBarAbove />
      <h1 className={`${styles.title} ${hindiAdjusted}`}>{texts.settings}</h1>
      <button type="button" className={styles.row} onClick={chooseLanguage}>
        <SectionCard icon={translateIcon} />
        <span className={styles.label}>
          {texts.language}
          <small>{(chosen && languageNativeNames[chosen]) ?? texts.usePhoneLanguage}</small>
        </span>
      </button>
      <button
        type="button"
        className={styles.row}
        disabled={isSigningOut}
        onClick={() => void signOut()}
      >
        <SectionCard icon={logoutIcon} color="var(--danger)" />
        <span className={styles.label}>{texts.signOut}</span>
      </button>
    </main>
  );
}
