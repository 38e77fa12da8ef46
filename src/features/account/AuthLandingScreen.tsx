/*
 * Draws the page for signed-out users and leads on to three screens: signing in by email, signing
 * in with Discord and creating an account. Each button pushes its screen onto the navigator and
 * waits for nothing. The page keeps no state of its own; loading the screens behind the buttons
 * and telling of a failed link are left to an effect and a hook that start with it.
 */
import { useEffect } from 'react';
import { useAppLocalizations } from '../../l10n/localizations';
import { mailIcon } from '../../ui/icons/icons';
import { runWhenIdle } from '../../ui/motion/when-idle';
import { useNavigator } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import styles from './AuthLandingScreen.module.css';
import { DiscordButton } from './controls/DiscordButton';
import {
  DiscordSignInScreen,
  loadFollowUpScreens,
  SignInScreen,
  SignUpScreen,
} from './follow-up-screens';
import { AuthLegalNote } from './frame/AuthLegalNote';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import { AuthBrandBlock } from './landing/AuthBrandBlock';
import { AuthEmailButton } from './landing/AuthEmailButton';
import { useLinkFailureNotice } from './landing/use-link-failure-notice';

/** What the app shows as long as nobody is signed in: the ways in, below the cover. */
export function AuthLandingScreen() {
  const texts = useAppLocalizations();
  const navigator = useNavigator();
  // The empty list keeps later renders from asking again, and what runWhenIdle returns becomes the
  // effect's cleanup.
  useEffect(() => runWhenIdle(loadFollowUpScreens), []);
  useLinkFailureNotice();
  // Capitals depend on the language, so the headline is converted with the locale of the texts: a
  // Turkish i becomes İ.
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
