/*
 * Shows in one line whether the address of the current user is confirmed. The answer is worked out
 * from the session, so a change there swaps both the picture and the text: a pulsing mail while
 * waiting, a check afterwards.
 */
import { useValue } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { themeColors } from '../../../ui/theme/theme-colors';
import { unconfirmedAddress } from '../session/auth-user';
import { sessionProvider } from '../session/session';
import { ConfirmedCheckBadge } from './ConfirmedCheckBadge';
import styles from './EmailVerificationStatusBanner.module.css';
import { MailPulseIcon } from './MailPulseIcon';

/** Whether the user's address is confirmed; it changes by itself when the link in the mail is opened. */
export function EmailVerificationStatusBanner() {
  const texts = useAppLocalizations();
  // A missing user counts as not confirmed. Without the first condition, the question about the
  // address would be asked of undefined.
  const isVerified = useValue(
    sessionProvider,
    (user) => user !== undefined && unconfirmedAddress(user) === undefined,
  );
  // The role lets screen readers announce the new text when the address is confirmed.
  return (
    <div role="status" className={`${styles.banner} ${hindiAdjusted}`}>
      {isVerified ? (
        <ConfirmedCheckBadge size={24} />
      ) : (
        <MailPulseIcon color={themeColors.accent} size={28} />
      )}
      {isVerified ? texts.emailVerified : texts.waitingVerifyEmail}
    </div>
  );
}
