/*
 * Puts a button below a failed sign-in that sends the confirmation mail again. A press reads the
 * fields of the surrounding form, sends through useVerificationResend and then looks in
 * verificationSendProvider for the outcome. If the mail went out, the waiting page opens with the
 * same address and password; whatever the hook has to say appears below the button.
 */
import type { RefObject } from 'react';
import { useContainer } from '../../../core/state/react';
import { forwardToInboxOutlineIcon } from '../../../ui/icons/icons';
import { useRoute } from '../../../ui/navigation/context';
import { AuthMessageBox } from '../controls/AuthMessageBox';
import { AuthSecondaryButton } from '../controls/AuthSecondaryButton';
import { EmailVerificationWaitScreen } from '../EmailVerificationWaitScreen';
import { useVerificationResend } from './use-verification-resend';
import { verificationSendProvider } from './verification-send';

interface ConfirmationResendBlockProps {
  /** With the fields 'email' and 'password', as they are when the button is pressed. */
  readonly form: RefObject<HTMLFormElement | null>;
}

/** For somebody whose address isn't confirmed yet: sends the mail again, and then waits for the confirmation. */
export function ConfirmationResendBlock({ form }: ConfirmationResendBlockProps) {
  const container = useContainer();
  const { navigator, route } = useRoute();
  // send may be undefined, and the button then gets no handler at all.
  const { label, send, message, isError } = useVerificationResend(true);

  // Reads the input itself, so it gets what is typed at that moment. A missing form or field
  // counts as empty.
  function readField(name: string): string {
    return form.current?.querySelector<HTMLInputElement>(`[name="${name}"]`)?.value ?? '';
  }

  async function resend(): Promise<void> {
    const email = readField('email').trim();
    const password = readField('password');
    await send?.(email);
    // The outcome is in the shared state and not in what send returns, so it can be read only once
    // send has finished.
    const wasSent = container.read(verificationSendProvider).phase === 'sent';
    // The user may have left or opened another page meanwhile, and the waiting page must not push
    // itself on top of that.
    if (!wasSent || !navigator.isOnTop(route)) return;
    // An empty password is handed on as undefined, so the waiting page can tell that it has none.
    void navigator.push(
      <EmailVerificationWaitScreen email={email} password={password || undefined} />,
    );
  }

  return (
    <>
      <AuthSecondaryButton
        label={label}
        icon={forwardToInboxOutlineIcon}
        onPress={send && (() => void resend())}
      />
      {message !== undefined && <AuthMessageBox text={message} isError={isError} />}
    </>
  );
}
