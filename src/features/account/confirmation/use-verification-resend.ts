import { useContainer, useValue } from '../../../core/state/react';
import type { AppLocalizations } from '../../../l10n/catalogs';
import { useAppLocalizations } from '../../../l10n/localizations';
import { authFailureMessage } from '../session/auth-failure';
import { verificationSendProvider, type VerificationSendState } from './verification-send';

export interface VerificationResend {
  readonly label: string;
  /**
   * Without an address, to the one that the signed-in user still has to confirm. Undefined while a mail is under way, and
   * for a minute after each.
   */
  readonly send: ((email?: string) => Promise<void>) | undefined;
  readonly message: string | undefined;
  readonly isError: boolean;
}

/**
 * What a button that sends the confirmation mail says and does; each screen draws its own. A mail may have gone out before
 * the screen was opened.
 */
export function useVerificationResend(wasAlreadySent: boolean): VerificationResend {
  const texts = useAppLocalizations();
  const container = useContainer();
  const state = useValue(verificationSendProvider);
  const isLocked = state.phase === 'sending' || state.cooldownSeconds > 0;
  return {
    label: describeButton(texts, state, wasAlreadySent),
    send: isLocked
      ? undefined
      : (email) => container.read(verificationSendProvider.notifier).send(email),
    message: describeOutcome(texts, state),
    isError: state.phase === 'failed',
  };
}

function describeButton(
  texts: AppLocalizations,
  { phase, cooldownSeconds, wasSentOnce }: VerificationSendState,
  wasAlreadySent: boolean,
): string {
  if (phase === 'sending') return texts.sending;
  if (cooldownSeconds > 0) return texts.resendInSeconds(cooldownSeconds);
  return wasSentOnce || wasAlreadySent ? texts.resendVerification : texts.sendVerification;
}

function describeOutcome(
  texts: AppLocalizations,
  { phase, email, failure }: VerificationSendState,
): string | undefined {
  if (phase === 'failed') return failure && authFailureMessage(texts, failure);
  if (phase !== 'sent') return undefined;
  return email === undefined ? texts.sentEmailCheckSpam : texts.sentEmailTo(email);
}
