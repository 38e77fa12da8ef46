import { CurrentLocalizationsScope } from '../l10n/localizations';
import { RootNavigation } from '../ui/navigation/RootNavigation';
import { AuthGateView } from './gate/AuthGateView';
import { PhoneSettingsStyles } from './PhoneSettingsStyles';

/** What every screen of the app shares: the texts, the phone's settings, the stack of pages and the snack bars. */
export function RootApp() {
  return (
    <CurrentLocalizationsScope>
      <PhoneSettingsStyles />
      <RootNavigation>
        <AuthGateView />
      </RootNavigation>
    </CurrentLocalizationsScope>
  );
}
