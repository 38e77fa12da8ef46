/*
 * Lists the system's choice and the supported languages, and marks the one in force. The selection
 * lives in its provider and not here: a press writes through the notifier, and the value read back
 * moves the mark. The sheet closes itself through the route it was opened on, so it must be shown
 * by the navigator.
 */
import { useEffect } from 'react';
import { useContainer, useValue } from '../../../core/state/react';
import { preloadCatalogs } from '../../../l10n/catalogs';
import {
  languageNativeNames,
  languageSelectionProvider,
  supportedLanguageTagsProvider,
} from '../../../l10n/language';
import { useAppLocalizations } from '../../../l10n/localizations';
import { useRoute } from '../../navigation/context';
import { LanguageOptionTile } from './LanguageOptionTile';
import styles from './LanguagePickerSheet.module.css';

/** The content of a sheet in which the user chooses the app's language. */
export function LanguagePickerSheet() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { navigator, route } = useRoute();
  const chosen = useValue(languageSelectionProvider);
  const supported = useValue(supportedLanguageTagsProvider);

  // All languages are at hand before the first tap, so the choice shows at once.
  useEffect(preloadCatalogs, []);

  // An undefined tag means to follow the phone's language. The sheet closes only after the choice
  // has gone through; if that fails, it stays open.
  async function choose(tag: string | undefined): Promise<void> {
    await container.read(languageSelectionProvider.notifier).choose(tag);
    navigator.close(route);
  }

  // The first row is selected when no language was chosen, even if the phone's language is among
  // the rows below. A language without a native name is shown by its tag.
  return (
    <div className={styles.sheet}>
      <h2 className={styles.title}>{texts.appLanguage}</h2>
      <LanguageOptionTile
        testId="language-option-system"
        label={texts.system}
        subtitle={texts.usePhoneLanguage}
        isSelected={chosen === undefined}
        onPress={() => void choose(undefined)}
      />
      {supported.map((tag) => (
        <LanguageOptionTile
          key={tag}
          testId={`language-option-${tag}`}
          label={languageNativeNames[tag] ?? tag}
          isSelected={chosen === tag}
          onPress={() => void choose(tag)}
        />
      ))}
    </div>
  );
}
