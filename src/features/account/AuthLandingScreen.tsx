import { useAppLocalizations } from '../../l10n/localizations';
import { mailIcon } from '../../ui/icons/icons';
import { useNavigator } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import styles from './AuthLandingScreen.module.css';
import { DiscordButton } from './controls/DiscordButton';
import { DiscordSignInScreen } from './DiscordSignInScreen';
import { AuthLegalNote } from './frame/AuthLegalNote';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import { AuthBrandBlock } from './landing/AuthBrandBlock';
import { AuthEmailButton } from './landing/AuthEmailButton';
import { SignInScreen } from './SignInScreen';
import { SignUpScreen } from './SignUpScreen';

/** What the app shows as long as nobody is signed in: the ways in, below the cover. */
export function AuthLandingScreen() {
  const texts = useAppLocalizations();
  const navigator = useNavigator();
  return (
    <AuthPageFrame picture="cover" hasBackButton={false}>
      <AuthSpacer />
      <AuthBrandBlock />
      <p className={`${styles.headline} ${hindiAdjusted}`}>
        {texts.squadLobbiesControl.toLocaleUpperCase(texts.formatLocale)}
      </p>
      <div className={styles.actions}>
        <AuthEmailButton
          icon={mailIcon}
          label={texts.continueEmail}
          onPress={() => void navigator.push(<SignInScreen />)}
        />
        <DiscordButton
          label={texts.continueWithDiscord}
          onPress={() => void navigator.push(<DiscordSignInScreen />)}
        />
      </div>
      <button
        type="button"
        className={`text-button ${styles.signUp} ${hindiAdjusted}`}
        onClick={() => void navigator.push(<SignUpScreen />)}
      >
        {texts.createAccount}
      </button>
      <AuthLegalNote kind="signIn" />
    </AuthPageFrame>
  );
}
