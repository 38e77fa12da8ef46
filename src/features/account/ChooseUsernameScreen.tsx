/*
 * Asks for a username and claims it at the profile service. A submitted name goes through the
 * form's rules to claim, which either shows a problem and unlocks the form, or marks the stored
 * profile as outdated and closes the route. Signing out runs through the shared auth flow instead,
 * whose busy state is watched here to lock that button.
 */
import { useState } from 'react';
import { useContainer, useValue } from '../../core/state/react';
import { pendingTelemetryEventsProvider } from '../../core/telemetry/pending-events';
import type { AppLocalizations } from '../../l10n/catalogs';
import { useAppLocalizations } from '../../l10n/localizations';
import { useBackGuard, useRoute } from '../../ui/navigation/context';
import { hindiAdjusted } from '../../ui/text/hindi';
import styles from './ChooseUsernameScreen.module.css';
import { AuthForm } from './controls/AuthForm';
import { AuthMessageBox } from './controls/AuthMessageBox';
import { UsernameField } from './controls/UsernameField';
import { validateUsername } from './controls/validators';
import { AuthPageFrame } from './frame/AuthPageFrame';
import { AuthStepHeader } from './frame/AuthStepHeader';
import { accountProfileProvider } from './profile/account-providers';
import { profileServiceProvider, type ProfileResult } from './profile/profile-service';
import { asAuthFailure, AuthFailure, authFailureMessage } from './session/auth-failure';
import { authFlowProvider } from './session/auth-flow';

/**
 * Kept outside the component so that the form gets the same object at each render.
 */
const rules = { username: validateUsername };

/** Nobody plays without a name, so only a name or a sign-out closes this screen. */
export function ChooseUsernameScreen() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { navigator, route } = useRoute();
  const [isBusy, setIsBusy] = useState(false);
  const isSigningOut = useValue(authFlowProvider, (flow) => flow.isBusy);
  const [problem, setProblem] = useState<ProfileResult | AuthFailure>();
  useBackGuard(false);

  // Stays busy after a success, as the screen then closes; only a problem unlocks the form for
  // another try.
  async function claim(username: string): Promise<void> {
    setIsBusy(true);
    setProblem(undefined);
    // A rejected call is turned into a value here, so refusals and failures take the same path
    // below.
    const outcome = await container
      .read(profileServiceProvider)
      .ensureMyProfile(username)
      .catch(asAuthFailure);
    // The route may have been closed during the call; its late answer then records no event and
    // closes nothing.
    if (!navigator.isOpen(route)) return;
    // A profile that exists already lets the user through just like a new one, but only a new one
    // is recorded as an event.
    if (outcome !== 'created' && outcome !== 'exists') {
      setIsBusy(false);
      setProblem(outcome);
      return;
    }
    if (outcome === 'created')
      void container
        .read(pendingTelemetryEventsProvider.notifier)
        .append('profile_updated', { field: 'username' });
    // Without this, readers of the provider could keep the profile from before the claim.
    container.invalidate(accountProfileProvider);
    navigator.close(route);
  }

  return (
    <AuthPageFrame hasBackButton={false} hasGlow={false}>
      <div className={styles.header}>
        <AuthStepHeader title={texts.pickName} subtitle={texts.howFriendsSeeQuorvel} />
      </div>
      <AuthForm
        rules={rules}
        submitLabel={texts.accountContinue}
        isBusy={isBusy}
        message={problem && <AuthMessageBox isError text={describeProblem(texts, problem)} />}
        onSubmit={({ username }) => void claim(username.trim())}
      >
        <UsernameField isLast />
      </AuthForm>
      <button
        type="button"
        className={`text-button ${styles.signOut} ${hindiAdjusted}`}
        disabled={isBusy || isSigningOut}
        onClick={() => void container.read(authFlowProvider.notifier).logout()}
      >
        {texts.signOut}
      </button>
    </AuthPageFrame>
  );
}

/**
 * The class is tested first, which leaves only the plain results to compare. Whatever is neither
 * taken nor unauthenticated is reported as an invalid name.
 */
function describeProblem(texts: AppLocalizations, problem: ProfileResult | AuthFailure): string {
  if (problem instanceof AuthFailure) return authFailureMessage(texts, problem);
  if (problem === 'taken') return texts.nameAlreadyTakenTryAnother;
  if (problem === 'unauthenticated') return texts.sessionExpiredSignOut;
  return texts.nameIsntValidCount;
}
