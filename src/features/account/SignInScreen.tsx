/*
 * Signs a user in with address and password, and leads on to the pages for a forgotten password
 * and a new account. The form's values go through useAuthFlow to the service, and a failure comes
 * back as the form's message. Two kinds of failure add more to it: a hint for wrong credentials,
 * and a way to get the confirmation mail again for an unconfirmed address.
 */
import { useRef } from 'react';
import { useAppLocalizations } from '../../l10n/localizations';
import { mailOutlineIcon } from '../../ui/icons/icons';
import { useNavigator } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import { ConfirmationResendBlock } from './confirmation/ConfirmationResendBlock';
import { AuthForm } from './controls/AuthForm';
import { AuthPasswordField } from './controls/AuthPasswordField';
import { AuthSecondaryButton } from './controls/AuthSecondaryButton';
import { AuthTextField } from './controls/AuthTextField';
import { FailureMessage } from './controls/FailureMessage';
import { useAuthFlow } from './controls/use-auth-flow';
import { validateEmail, validatePasswordPresent } from './controls/validators';
import { ForgotPasswordScreen } from './ForgotPasswordScreen';
import { AuthFormHeader } from './frame/AuthFormHeader';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import styles from './SignInScreen.module.css';
import { SignUpScreen } from './SignUpScreen';

/**
 * The pages that set a password use validateNewPassword instead. Used here, it would hold
 * passwords that already exist to the rules for new ones.
 */
const rules = { email: validateEmail, password: validatePasswordPresent };

/** Once the session is there, the app closes this screen by itself. */
export function SignInScreen() {
  const texts = useAppLocalizations();
  const navigator = useNavigator();
  // The result of run is not needed here: a failure arrives through the hook, and after a success
  // this page has nothing left to do.
  const { isBusy, failure, run } = useAuthFlow();
  // Lets ConfirmationResendBlock read the fields when its button is pressed. It thus gets what
  // stands there at that moment, even if the user has changed it since the failed try.
  const form = useRef<HTMLFormElement>(null);

  // The address is trimmed before it is sent, but the password goes out as typed, because spaces
  // can be part of it. The resend block is there only while the failure is 'emailNotConfirmed', so
  // it goes away when the failure does.
  return (
    <AuthPageFrame>
      <AuthFormHeader title={texts.signIn} subtitle={texts.signInWithEmail} />
      <AuthForm
        ref={form}
        rules={rules}
        submitLabel={texts.signIn}
        isBusy={isBusy}
        message={
          failure && (
            <>
              <FailureMessage failure={failure} />
              {failure.kind === 'invalidCredentials' && (
                <p className={`${styles.hint} ${hindiAdjusted}`}>{texts.justSignedUpSignedOut}</p>
              )}
              {failure.kind === 'emailNotConfirmed' && <ConfirmationResendBlock form={form} />}
            </>
          )
        }
        onSubmit={({ email, password }) =>
          void run((service) => service.signInWithPassword(email.trim(), password))
        }
      >
        <AuthTextField
          name="email"
          label={texts.email}
          icon={mailOutlineIcon}
          type="email"
          autoComplete="email"
        />
        <AuthPasswordField />
      </AuthForm>
      <button
        type="button"
        className={`text-button ${styles.forgot} ${hindiAdjusted}`}
        onClick={() => void navigator.push(<ForgotPasswordScreen />)}
      >
        {texts.forgotPassword}
      </button>
      <AuthSpacer least={12} />
      <AuthSecondaryButton
        label={texts.createAccount}
        onPress={() => void navigator.push(<SignUpScreen />)}
      />
    </AuthPageFrame>
  );
}
