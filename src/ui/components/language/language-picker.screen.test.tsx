/*
 * Runs the language sheet above a small page and checks that a choice changes the texts, closes
 * the sheet and is stored. The page holds a draft in its own state, which would be lost if the
 * change of language mounted the page anew.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { renderPage } from '../../../../dev/testing/render';
import { override } from '../../../core/state/provider';
import { CurrentLocalizationsScope, useAppLocalizations } from '../../../l10n/localizations';
import { MemoryPreferences, preferencesProvider } from '../../../platform/preferences';
import { useNavigator } from '../../navigation/context';
import { LanguagePickerSheet } from './LanguagePickerSheet';

/**
 * Opens the picker through the navigator, as the sheet needs a route to close. The draft is local
 * state on purpose, to show whether this component survives.
 */
function SettingsPage() {
  const texts = useAppLocalizations();
  const navigator = useNavigator();
  const [draft, setDraft] = useState('');
  return (
    <>
      <input aria-label="draft" value={draft} onChange={(event) => setDraft(event.target.value)} />
      <button
        type="button"
        onClick={() =>
          void navigator.push(<LanguagePickerSheet />, { kind: 'sheet', label: texts.appLanguage })
        }
      >
        {texts.language}
      </button>
    </>
  );
}

test('a chosen language shows at once, and the pages beneath keep what they hold', async () => {
  // Starting from a stored 'en' makes the first button name certain, whatever the browser's
  // language is.
  const preferences = new MemoryPreferences({ app_language: 'en' });
  const { screen } = await renderPage(
    <CurrentLocalizationsScope>
      <SettingsPage />
    </CurrentLocalizationsScope>,
    { overrides: [override(preferencesProvider, () => preferences)] },
  );
  await userEvent.fill(screen.getByLabelText('draft'), 'half a thought');
  await userEvent.click(screen.getByRole('button', { name: 'Language' }));
  await userEvent.click(screen.getByTestId('language-option-ru'));

  // The same button under its Russian name: the page beneath has taken the new texts.
  await expect.element(screen.getByRole('button', { name: 'Язык' })).toBeVisible();
  await expect.element(screen.getByLabelText('draft')).toHaveValue('half a thought');
  await expect.element(screen.getByTestId('language-option-ru')).not.toBeInTheDocument();
  // Read from the preferences themselves, so the choice is known to be stored and not just shown.
  expect(await preferences.get('app_language')).toBe('ru');
});
