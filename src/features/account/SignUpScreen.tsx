/*
 * Creates an account from a username, an address and a password. While the name is typed,
 * useUsernameCheck follows it, and the availability it reports feeds both the helper text and the
 * rule for the field. On submit, signUp sends the values through useAuthFlow and then makes sure
 * that the profile exists. A failed sign-up is shown in the form, a failed profile call is not.
 */
import { useContainer } from '../../core/state/react';
import { effectiveLanguageTagProvider } from '../../l10n/language';
import { useAppLocalizations } from '../../l10n/localizations';
import { mailOutlineIcon } from '../../ui/icons/icons';
import { AuthForm } from './controls/AuthForm';
import { AuthPasswordField } from './controls/AuthPasswordField';
import { AuthTextField } from './controls/AuthTextField';
import { FailureMessage } from './controls/FailureMessage';
import { useAuthFlow } from './controls/use-auth-flow';
import { useUsernameCheck } from './controls/use-username-check';
import { UsernameField } from './controls/UsernameField';
import {
  validateEmail,
  validateNewPassword,
  validateUsername,
  type Validator,
} from './controls/validators';
import { AuthFormHeader } from './frame/AuthFormHeader';
import { AuthLegalNote } from './frame/AuthLegalNote';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthSpacer } from './frame/AuthSpacer';
import { profileServiceProvider } from './profile/profile-service';

/**
 * The names are those of the form's fields, since the submitted values are passed on to signUp as
 * they are.
 */
interface SignUpValues {
  readonly username: string;
  readonly email: string;
  readonly password: string;
}

/** Once the account is there, the app closes this screen by itself. The address may be confirmed later. */
export function SignUpScreen() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { isBusy, failure, run } = useAuthFlow();
  // follow hears of the changes in the username field, and availability is one of the four keys of
  // helperTexts.
  const { availability, follow } = useUsernameCheck();

  // The message of validateUsername goes first, and 'taken' counts only for a name that passes it.
  // 'checking' and 'unknown' don't hold the form back, so a taken name can still get as far as the
  // service. The rule reads the availability of the current render, which is why the rules are
  // built inside the component here and not outside it.
  const validateFreeUsername: Validator = (...values) =>
    validateUsername(...values) ?? (availability === 'taken' ? texts.nameAlreadyTaken : undefined);

  async function signUp({ username, email, password }: SignUpValues): Promise<void> {
    // Read at the moment of submitting, so the call carries the language in effect then.
    const language = container.read(effectiveLanguageTagProvider);
    // Trimmed once, so that the account and the profile get the same name. The password is not
    // trimmed.
    const name = username.trim();
    const hasSignedUp = await run((service) =>
      service.signUp({ email: email.trim(), password, username: name, language }),
    );
    // The sign-up goes on when this fails, so it gets a second chance.
    if (hasSignedUp)
      await container
        .read(profileServiceProvider)
        .ensureMyProfile(name)
        .catch(() => {});
  }

  // A taken name gets the same neutral note as an unknown one, because the error for it comes from
  // validateFreeUsername. The helper text alone therefore doesn't tell the user that a name is
  // taken.
  const helperTexts = {
    checking: texts.checkingAvailability,
    available: texts.usernameAvailable,
    unknown: texts.visibleFriendsCount,
    taken: texts.visibleFriendsCount,
  };
  // The rules are a new object on each render, so the form gets a username rule that knows the
  // newest availability.
  return (
    <AuthPageFrame>
      <AuthFormHeader title={texts.createAccount} subtitle={texts.joinQuorvelCommunity} />
      <AuthForm
        rules={{
          username: validateFreeUsername,
          email: validateEmail,
          password: validateNewPassword,
        }}
        submitLabel={texts.createAccount}
        isBusy={isBusy}
        message={failure && <FailureMessage failure={failure} />}
        onSubmit={(values) => void signUp(values)}
      >
        <UsernameField helperText={helperTexts[availability]} onChange={follow} />
        <AuthTextField
          name="email"
          label={texts.email}
          icon={mailOutlineIcon}
          type="email"
          autoComplete="email"
        />
        <AuthPasswordField isNew />
      </AuthForm>
      <AuthSpacer least={16} />
      <AuthLegalNote kind="signUp" />
    </AuthPageFrame>
  );
}
