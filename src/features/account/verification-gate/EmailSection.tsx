/*
 * Shows the address that waits for its confirmation, with one button to send the mail again and
 * one to check by hand. The resend hook supplies its button's label, message and availability. The
 * check refreshes the user through the session and shows a line here if the account is still
 * unverified or the request failed. When it succeeds, this section shows nothing of its own, as
 * the changed session is what moves the user on.
 */
import { useRef, useState } from 'react';
import { useContainer } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { themeColors } from '../../../ui/theme/theme-colors';
import { MailPulseIcon } from '../confirmation/MailPulseIcon';
import { useVerificationResend } from '../confirmation/use-verification-resend';
import { asAuthFailure, AuthFailure, authFailureMessage } from '../session/auth-failure';
import { hasDiscordIdentity } from '../session/auth-user';
import { sessionProvider } from '../session/session';
import styles from './EmailSection.module.css';
import { GateButton } from './GateButton';
import { VerificationStatusLine } from './VerificationStatusLine';

/** What the last check that the user asked for has found. */
type Finding = 'unverified' | AuthFailure | undefined;

/** Sends the confirmation mail again, and looks whether its link was opened. */
export function EmailSection({ address }: { readonly address: string }) {
  const texts = useAppLocalizations();
  const container = useContainer();
  const resend = useVerificationResend(false);
  const [isChecking, setIsChecking] = useState(false);
  // Undefined before the first check, during a check and after one that found the account
  // verified.
  const [finding, setFinding] = useState<Finding>();
  // Blocks a second press at once. `isChecking` wouldn't do, since its new value is seen only
  // after the next render; it serves the label and the disabled look.
  const isRunning = useRef(false);

  async function check(): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsChecking(true);
    // Takes away the last check's line, so that an old failure doesn't stand beside the new check.
    setFinding(undefined);
    try {
      const user = await container.read(sessionProvider.notifier).refreshUser();
      // No user counts as verified too, since there is nobody left to tell that the address is
      // unconfirmed. A linked Discord is enough without the mail: an unconfirmed address with
      // Discord gives no message, and without it 'unverified'.
      const isVerified = user === undefined || user.isEmailConfirmed || hasDiscordIdentity(user);
      if (!isVerified) setFinding('unverified');
    } catch (error) {
      // Turned into an `AuthFailure`, which the `instanceof` below needs to tell it from
      // 'unverified' and to find its text.
      setFinding(asAuthFailure(error));
    }
    // Reached after a failure as well, because the catch doesn't throw again. Otherwise the button
    // would stay disabled.
    isRunning.current = false;
    setIsChecking(false);
  }

  return (
    <>
      <div role="status" className={styles.address}>
        <MailPulseIcon color={themeColors.accent} size={40} />
        <p className={styles.lines}>
          <span className={`${styles.waiting} ${hindiAdjusted}`}>{texts.waitingVerifyEmail}</span>
          <span>{address}</span>
        </p>
      </div>
      <div className={styles.actions}>
        <GateButton tone="lime" onPress={resend.send && (() => void resend.send?.())}>
          {resend.label}
        </GateButton>
        {resend.message !== undefined && (
          <VerificationStatusLine text={resend.message} isError={resend.isError} />
        )}
        <GateButton tone="grey" onPress={isChecking ? undefined : () => void check()}>
          {isChecking ? texts.checking : texts.iveVerified}
        </GateButton>
        {finding === 'unverified' && <VerificationStatusLine text={texts.doesntShowVerifiedYet} />}
        {finding instanceof AuthFailure && (
          <VerificationStatusLine isError text={authFailureMessage(texts, finding)} />
        )}
      </div>
    </>
  );
}
