/*
 * Puts together the development page: the phone with the app, its buttons and two columns of
 * controls. The sections take no props and aren't wired to one another here. The page has to be
 * rendered inside the phone's context, from which it reads whether a room panel is open.
 */
import { AppScreen } from './AppScreen';
import { ButtonBar } from './ButtonBar';
import { Device } from './Device';
import { MockGame } from './MockGame';
import { usePhoneState } from './phone-context';
import { AnswersSection } from './sections/AnswersSection';
import { AskedSection } from './sections/AskedSection';
import { CallsSection } from './sections/CallsSection';
import { GameSection } from './sections/GameSection';
import { MailsSection } from './sections/MailsSection';
import { NotificationsSection } from './sections/NotificationsSection';
import { PermissionsSection } from './sections/PermissionsSection';
import { SettingsSection } from './sections/SettingsSection';
import { SignInSection } from './sections/SignInSection';
import { UpdateSection } from './sections/UpdateSection';

/** A phone with the app, and beside it all that a user, the phone and the game can do. */
export function DevelopmentPage() {
  // While this is set, a second device shows the game with the panel, and clearing it removes that
  // frame. React keeps the empty place between its neighbours, so the app's frame and the controls
  // aren't mounted anew when the panel comes or goes.
  const { panel } = usePhoneState();
  return (
    <main className="page">
      <Device>
        <AppScreen />
      </Device>
      <ButtonBar />
      {panel !== undefined && (
        <Device>
          <MockGame panel={panel} />
        </Device>
      )}
      <div className="controls">
        <div>
          <SignInSection />
          <GameSection />
          <MailsSection />
          <NotificationsSection />
        </div>
        <div>
          <SettingsSection />
          <PermissionsSection />
          <UpdateSection />
          <AskedSection />
          <AnswersSection />
          <CallsSection />
        </div>
      </div>
    </main>
  );
}
