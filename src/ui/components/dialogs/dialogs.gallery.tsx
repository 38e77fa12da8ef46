/*
 * Shows dialogs, sheets and snack bars, which need a tap to open, next to pieces that can stand in
 * the page. A table of named functions becomes a row of buttons; each function goes through the
 * navigator or the snack bars, as the app's own screens would. The two language tiles share one
 * piece of local state.
 */
import { useState } from 'react';
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { useValue } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { useNavigator } from '../../navigation/context';
import { snackBarsProvider } from '../../navigation/snack-bars';
import { BuildFailureView } from '../BuildFailureView';
import { LanguageOptionTile } from '../language/LanguageOptionTile';
import { LanguagePickerSheet } from '../language/LanguagePickerSheet';
import { askToConfirm } from './ask-to-confirm';

function Dialogs() {
  const texts = useAppLocalizations();
  const navigator = useNavigator();
  const snackBars = useValue(snackBarsProvider);
  // One flag serves both tiles, the second with its opposite, so exactly one is selected at a
  // time. Tapping either one swaps them, even the one already selected.
  const [isSelected, setIsSelected] = useState(true);
  const toggle = (): void => setIsSelected(!isSelected);
  // Each key is both the button's label and its React key, so a new entry here is all that another
  // button takes. `void` drops the promise, as no answer is used.
  const openings = {
    ConfirmDialog: () =>
      void askToConfirm(navigator, {
        title: texts.somethingWentWrong,
        text: texts.offlineListUpdateItself,
        confirmLabel: texts.retry,
      }),
    LanguagePickerSheet: () =>
      void navigator.push(<LanguagePickerSheet />, { kind: 'sheet', label: texts.appLanguage }),
    'Snack bar': () => snackBars.show({ message: (current) => current.offlineListUpdateItself }),
    'Snack bar with an action': () =>
      snackBars.show({
        // Message and label are functions of the localized texts, not finished strings.
        message: (current) => current.offlineListUpdateItself,
        action: { label: (current) => current.retry, run: () => {} },
      }),
  };
  return (
    <>
      <State name="Tap to open">
        {Object.entries(openings).map(([name, open]) => (
          <button key={name} type="button" className="text-button" onClick={open}>
            {name}
          </button>
        ))}
      </State>
      <State name="LanguageOptionTile">
        <LanguageOptionTile
          testId="first"
          label={texts.system}
          subtitle={texts.usePhoneLanguage}
          isSelected={isSelected}
          onPress={toggle}
        />
        <LanguageOptionTile
          testId="second"
          label="Quorvel"
          isSelected={!isSelected}
          onPress={toggle}
        />
      </State>
      <State name="BuildFailureView" height={160}>
        <BuildFailureView />
      </State>
    </>
  );
}

export default {
  area: 'Kit',
  name: 'Dialogs and messages',
  render: Dialogs,
} satisfies GalleryPiece;
