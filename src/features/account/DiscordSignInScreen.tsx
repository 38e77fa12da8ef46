/*
 * Explains signing in with Discord and starts it. A press covers this screen with the waiting
 * screen and hands the sign-in to the auth flow hook. If the flow fails, the waiting screen closes
 * itself and this one, still open below, shows the failure above its buttons.
 */
import { useAppLocalizations } from '../../l10n/localizations';
import { useRoute } from '../../ui/navigation/context';
import { DiscordMarkPainter } from '../../ui/painters/DiscordMarkPainter';
import { AuthPointRow } from './controls/AuthPointRow';
import { AuthSecondaryButton } from './controls/AuthSecondaryButton';
import { DiscordButton } from './controls/DiscordButton';
import { FailureMessage } from './controls/FailureMessage';
import { useAuthFlow } from './controls/use-auth-flow';
import styles from './DiscordSignInScreen.module.css';
import { DiscordSignInWaitScreen } from './DiscordSignInWaitScreen';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import { AuthStepHeader } from './frame/AuthStepHeader';

/** Discord asks in the browser, which then comes back by a link. */
export function DiscordSignInScreen() {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  const { failure, run } = useAuthFlow();

  // Neither call is awaited, so the sign-in begins without waiting for the push to finish. This
  // screen stays on the stack, which is what lets the user read a failure and press again.
  function start(): void {
    void navigator.push(<DiscordSignInWaitScreen />);
    void run((service) => service.signInWithDiscord());
  }

  // The texts of the points double as their keys, so the three must differ from each other in each
  // language.
  return (
    <AuthPageFrame picture="discord">
      <div className={styles.mark}>
        <DiscordMarkPainter size={72} />
      </div>
      <AuthStepHeader
        isCentred
        title={texts.continueWithDiscord}
        subtitle={texts.connectDiscordAccount}
      />
      <ul className={styles.points}>
        {[texts.fastAccess, texts.noPasswords, texts.discordProfile].map((text) => (
          <AuthPointRow key={text} text={text} />
        ))}
      </ul>
      <AuthSpacer least={24} />
      <div className={styles.actions}>
        {failure && (
          <div className={styles.failure}>
            <FailureMessage failure={failure} />
          </div>
        )}
        <DiscordButton label={texts.authorizeDiscord} onPress={start} />
        <AuthSecondaryButton label={texts.cancel} onPress={() => navigator.close(route)} />
      </div>
    </AuthPageFrame>
  );
}
