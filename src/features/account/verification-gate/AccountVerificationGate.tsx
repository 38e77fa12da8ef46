/*
 * Shows the locked card with two ways out: confirming the address, or linking Discord. The gate
 * takes its user from the parent and never unlocks anything itself. A quiet recheck refreshes the
 * user in the session, and the parent is expected to render something else once that changes. The
 * sections below the title run their own actions and share no state with the gate.
 */
import { useEffect } from 'react';
import { useContainer } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { lifeCycleProvider } from '../../../platform/life-cycle';
import { Icon } from '../../../ui/icons/Icon';
import { markEmailUnreadIcon } from '../../../ui/icons/icons';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { unconfirmedAddress, type AuthUser } from '../session/auth-user';
import { sessionProvider } from '../session/session';
import styles from './AccountVerificationGate.module.css';
import { DiscordSection } from './DiscordSection';
import { EmailSection } from './EmailSection';
import { VerificationStatusLine } from './VerificationStatusLine';

interface AccountVerificationGateProps {
  readonly user: AuthUser;
  /** Whether the user is looking: only then the backend is asked. */
  readonly isActive: boolean;
}

/** Stands in place of what only verified accounts may use, and goes away with the session's next state. */
export function AccountVerificationGate({ user, isActive }: AccountVerificationGateProps) {
  const texts = useAppLocalizations();
  // Undefined when there is no address to confirm. A plain line then takes the place of the mail
  // section, and Discord is still offered below.
  const address = unconfirmedAddress(user);
  useQuietRecheck(isActive);

  return (
    <section className={styles.card} data-testid="community-locked">
      <header className={styles.head}>
        <span className={styles.tile}>
          <Icon icon={markEmailUnreadIcon} size={22} color="var(--accent)" />
        </span>
        <h2 className={`${styles.title} ${hindiAdjusted}`}>{texts.verifyEmailEnterCommunity}</h2>
      </header>
      <p className={`${styles.text} ${hindiAdjusted}`}>{texts.communityVerifiedAccountsOnly}</p>
      {address === undefined ? (
        <VerificationStatusLine text={texts.accountNoEmailVerify} />
      ) : (
        <EmailSection address={address} />
      )}
      <hr className={`divider ${styles.divider}`} />
      <DiscordSection />
    </section>
  );
}

/** The address may have been confirmed in the browser while the user was away. */
function useQuietRecheck(isActive: boolean): void {
  const container = useContainer();
  // Asks once when the gate becomes active and again at each return to the foreground. When
  // `isActive` turns false the cleanup ends the listening, but a request under way still finishes.
  useEffect(() => {
    if (!isActive) return;
    // Shared by the calls of this one effect, so that a return to the foreground during a request
    // doesn't send a second.
    let isRunning = false;
    const recheck = async (): Promise<void> => {
      if (isRunning) return;
      isRunning = true;
      // A failure is swallowed, as the user hasn't asked for this check. It also lets the next
      // line run, without which no later recheck would start.
      await container
        .read(sessionProvider.notifier)
        .refreshUser()
        .catch(() => {});
      isRunning = false;
    };
    void recheck();
    // `listen` gives the function that ends the listening, and React gets it as the effect's
    // cleanup.
    return container.read(lifeCycleProvider).changes.listen((state) => {
      if (state === 'resumed') void recheck();
    });
  }, [container, isActive]);
}
