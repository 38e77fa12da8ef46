/*
 * Has the user type a new password twice and saves it for the current session. save goes in a
 * fixed order: the password, then the mark on the profile, then the message and the closing of the
 * page. If the password is refused, the page stays open with the failure in the form; if only the
 * mark fails, the rest still happens.
 */
import { useContainer, useValue } from '../../core/state/react';
import { useAppLocalizations } from '../../l10n/localizations';
import { useRoute } from '../../ui/navigation/context';
import { snackBarsProvider } from '../../ui/navigation/snack-bars';
import { AuthForm } from './controls/AuthForm';
import { AuthPasswordField } from './controls/AuthPasswordField';
import { FailureMessage } from './controls/FailureMessage';
import { useAuthFlow } from './controls/use-auth-flow';
import { validateNewPassword, validateRepeatPassword } from './controls/validators';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthStepHeader } from './frame/AuthStepHeader';
import styles from './NewPasswordScreen.module.css';
import { profileServiceProvider } from './profile/profile-service';
import { sessionProvider } from './session/session';

/**
 * The keys are field names. The second password field is given the name 'repeatedPassword' for
 * this, while the first goes by its default name.
 */
const rules = { password: validateNewPassword, repeatedPassword: validateRepeatPassword };

/** For somebody who came in by the link of a recovery mail. They may also leave it as it is. */
export function NewPasswordScreen() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { navigator, route } = useRoute();
  const { isBusy, failure, run } = useAuthFlow();
  // Without a user this is undefined, and the hidden field below then gets an empty value.
  const email = useValue(sessionProvider, (user) => user?.email);

  async function save(password: string): Promise<void> {
    const isSaved = await run((service) => service.setNewPassword(password));
    // The hook already holds the failure and the form shows it, so there is nothing to do but let
    // the user try again.
    if (!isSaved) return;
    // The password has changed by now. If an error from here got through, the user would see no
    // message and the page would stay open, as if nothing had been saved.
    await container
      .read(profileServiceProvider)
      .markPasswordSet()
      .catch(() => {});
    // The user may have left while the calls were running. Then there is no page left to close,
    // and the message is left out too.
    if (!navigator.isOpen(route)) return;
    container.read(snackBarsProvider).show({ message: (current) => current.passwordUpdated });
    navigator.close(route);
  }

  return (
    <AuthPageFrame hasGlow={false}>
      <div className={styles.header}>
        <AuthStepHeader title={texts.accountNewPassword} subtitle={texts.enterNewPassword} />
      </div>
      <AuthForm
        rules={rules}
        submitLabel={texts.savePassword}
        isBusy={isBusy}
        message={failure && <FailureMessage failure={failure} />}
        onSubmit={({ password }) => void save(password)}
      >
        {/* Tells password managers whose password changes. */}
        <input
          type="email"
          name="email"
          autoComplete="username"
          value={email ?? ''}
          readOnly
          hidden
        />
        <AuthPasswordField isNew isLast={false} label={texts.accountNewPassword} />
        <AuthPasswordField isNew name="repeatedPassword" label={texts.accountRepeatPassword} />
      </AuthForm>
    </AuthPageFrame>
  );
}
