/*
 * Keeps a poller running while the user opens the link in the mail, and draws what it reports. The
 * poller gets its sign-in call, its life cycle source and its callbacks from here; each change it
 * reports replaces the screen's state as a whole. The lower button either makes it check at once
 * or, when it isn't waiting, closes the screen. Sending the mail again is a separate path with its
 * own label and message, and doesn't touch the poller.
 */
import { useEffect, useRef, useState } from 'react';
import { useContainer } from '../../core/state/react';
import { useAppLocalizations } from '../../l10n/localizations';
import { lifeCycleProvider } from '../../platform/life-cycle';
import { forwardToInboxOutlineIcon } from '../../ui/icons/icons';
import { useRoute } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import { emailConfirmedSignalProvider } from './confirmation/confirmed-signal';
import {
  EmailConfirmationPoller,
  type EmailConfirmationState,
} from './confirmation/email-confirmation-poller';
import { MailPulseIcon } from './confirmation/MailPulseIcon';
import { useVerificationResend } from './confirmation/use-verification-resend';
import { verificationSendProvider } from './confirmation/verification-send';
import { AuthMessageBox } from './controls/AuthMessageBox';
import { AuthPrimaryButton } from './controls/AuthPrimaryButton';
import { AuthSecondaryButton } from './controls/AuthSecondaryButton';
import { FailureMessage } from './controls/FailureMessage';
import styles from './EmailVerificationWaitScreen.module.css';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import { AuthStepHeader } from './frame/AuthStepHeader';
import { authServiceProvider } from './session/auth-service';

interface EmailVerificationWaitScreenProps {
  /**
   * Used for the text, the sign-in and the resend alike, so it must be the address that the mail
   * went to.
   */
  readonly email: string;
  /** Without it the user has to sign in by hand after the confirmation. */
  readonly password: string | undefined;
  /** For a mail that was sent elsewhere a moment ago: the next one then has to wait. */
  readonly isMailJustSent?: boolean;
}

/**
 * The state until the poller reports for the first time: no check under way and nothing to tell.
 */
const NOT_ASKED: EmailConfirmationState = {
  isChecking: false,
  isStillWaiting: false,
  failure: undefined,
};

/** Waits until the link in the mail was opened, and then signs in. */
export function EmailVerificationWaitScreen({
  email,
  password,
  isMailJustSent = false,
}: EmailVerificationWaitScreenProps) {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { navigator, route } = useRoute();
  const resend = useVerificationResend(true);
  const [{ isChecking, isStillWaiting, failure }, setState] = useState(NOT_ASKED);
  // A ref, because the button needs the current poller but exchanging it changes nothing on the
  // screen.
  const poller = useRef<EmailConfirmationPoller>(undefined);

  // One poller belongs to one address and password: when either changes, the cleanup stops the old
  // one before a new one starts. Leaving the screen stops it too.
  useEffect(() => {
    const started = new EmailConfirmationPoller({
      password,
      lifeCycle: container.read(lifeCycleProvider),
      // The service is read at each attempt, not once when the poller is built.
      signIn: (kept) => container.read(authServiceProvider).signInWithPassword(email, kept),
      // Signing in is announced through a shared signal; this callback doesn't close the route
      // itself.
      onSignedIn: () => container.read(emailConfirmedSignalProvider.notifier).bump(),
      onChange: setState,
    });
    poller.current = started;
    return () => started.stop();
  }, [container, email, password]);

  // Done in an effect, as writing to a provider has no place in rendering. It runs again for
  // another address, which then counts as just mailed too.
  useEffect(() => {
    if (isMailJustSent) container.read(verificationSendProvider.notifier).markSent(email);
  }, [container, email, isMailJustSent]);

  function enter(): void {
    // Comparing with true also covers a ref that is still empty: without a waiting poller there is
    // nothing to check, and the press closes the screen.
    if (poller.current?.isWaiting === true) poller.current.checkNow();
    else navigator.close(route);
  }

  // A failure takes the place of the waiting line, while the note about a missing confirmation
  // depends on its own flag and can stand below either. When resend.send is undefined, the resend
  // button gets no handler.
  return (
    <AuthPageFrame>
      <div className={styles.icon}>
        <MailPulseIcon color="#f44fd1" size={96} />
      </div>
      <AuthStepHeader isCentred title={texts.checkEmail} />
      <p className={`${styles.text} ${hindiAdjusted}`}>{texts.sentLinkEmail(email)}</p>
      <div className={styles.notes}>
        {failure === undefined ? (
          <p role="status" className={`${styles.status} ${hindiAdjusted}`}>
            {texts.waitingVerifyEmail}
          </p>
        ) : (
          <FailureMessage failure={failure} />
        )}
        {isStillWaiting && <AuthMessageBox text={texts.doesntShowVerifiedYet} />}
      </div>
      <AuthSpacer least={24} />
      <div className={styles.actions}>
        <AuthSecondaryButton
          label={resend.label}
          icon={forwardToInboxOutlineIcon}
          onPress={resend.send && (() => void resend.send?.(email))}
        />
        {resend.message !== undefined && (
          <AuthMessageBox text={resend.message} isError={resend.isError} />
        )}
        <div className={styles.enter}>
          <AuthPrimaryButton label={texts.iveVerifiedSignIn} isBusy={isChecking} onPress={enter} />
        </div>
      </div>
    </AuthPageFrame>
  );
}
