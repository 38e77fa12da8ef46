/*
 * Asks for an address and has the auth service mail a reset link to it. AuthForm checks the field
 * by the rules and hands its value to send, which makes the call through useAuthFlow. That hook
 * supplies the busy flag and the failure, while wasSent remembers a success. The form has one
 * place for a message, and there a failure goes before the answer.
 */
import { useState } from 'react';
import { useAppLocalizations } from '../../l10n/localizations';
import { mailOutlineIcon } from '../../ui/icons/icons';
import { useRoute } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import { AuthForm } from './controls/AuthForm';
import { AuthMessageBox } from './controls/AuthMessageBox';
import { AuthTextField } from './controls/AuthTextField';
import { FailureMessage } from './controls/FailureMessage';
import { useAuthFlow } from './controls/use-auth-flow';
import { validateEmail } from './controls/validators';
import styles from './ForgotPasswordScreen.module.css';
import { AuthFormHeader } from './frame/AuthFormHeader';
import { AuthPageFrame } from './frame/AuthPageFrame';

/**
 * Stands outside the component, so renders share one object. The key has to match the name of the
 * field it checks.
 */
const rules = { email: validateEmail };

/** Sends the mail whose link leads back into the app, to a new password. */
export function ForgotPasswordScreen() {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  const { isBusy, failure, run } = useAuthFlow();
  const [wasSent, setWasSent] = useState(false);

  async function send(email: string): Promise<void> {
    // Takes the old answer away first; otherwise the success of an earlier mail would still stand
    // there while the next one is being sent.
    setWasSent(false);
    // run resolves to false when the call fails, so the answer then stays hidden and the failure
    // from the hook is shown.
    setWasSent(await run((service) => service.sendPasswordReset(email)));
  }

  // It is the same for an address that nobody has: the screen tells nobody who has an account.
  const answer = wasSent ? <AuthMessageBox text={texts.emailAccountSentLink} /> : undefined;
  return (
    <AuthPageFrame hasGlow={false}>
      <AuthFormHeader title={texts.resetPassword} subtitle={texts.sendLinkResetPassword} />
      <AuthForm
        rules={rules}
        submitLabel={texts.sendLink}
        isBusy={isBusy}
        message={failure ? <FailureMessage failure={failure} /> : answer}
        onSubmit={({ email }) => void send(email.trim())}
      >
        <AuthTextField
          name="email"
          label={texts.email}
          icon={mailOutlineIcon}
          type="email"
          autoComplete="email"
          isLast
        />
      </AuthForm>
      <button
        type="button"
        className={`text-button ${styles.back} ${hindiAdjusted}`}
        onClick={() => navigator.close(route)}
      >
        {texts.backToSignIn}
      </button>
    </AuthPageFrame>
  );
}
