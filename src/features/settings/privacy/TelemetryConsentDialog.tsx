import { useAppLocalizations } from '../../../l10n/localizations';
import { QuestionFrame } from '../../../ui/components/dialogs/QuestionFrame';
import { useBackGuard, useRoute } from '../../../ui/navigation/context';

/** Asks whether the app may send usage events. Its route gives the answer. */
export function TelemetryConsentDialog() {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  // Back is an answer, too. Without any the question comes again at the next start.
  useBackGuard(false, () => navigator.close(route, false));

  return (
    <QuestionFrame
      title={texts.settingsUsageAnalytics}
      declineLabel={texts.notNow}
      acceptLabel={texts.allow}
    >
      <p>{texts.seeHowManyPeople}</p>
      <p>{texts.dontStoreIpsPasswords}</p>
      <p>{texts.turnOffAnytimeSettings}</p>
    </QuestionFrame>
  );
}
