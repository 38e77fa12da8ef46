/*
 * Turns a raised confirmation signal into one snack bar. The signal is read and then used up, and
 * only after that does the tab decide whether anything is shown.
 */
import type { Container } from '../../core/state/container';
import { emailConfirmedSignalProvider } from '../../features/account/confirmation/confirmed-signal';
import { Icon } from '../../ui/icons/Icon';
import { verifiedOutlineIcon } from '../../ui/icons/icons';
import { snackBarsProvider } from '../../ui/navigation/snack-bars';
import type { AppTab } from './app-tab';

/** Tells of a confirmed address, once. The community tab tells it in its own way. */
export function showEmailConfirmedNotice(container: Container, tab: AppTab): void {
  if (!container.read(emailConfirmedSignalProvider).isConfirmed) return;
  // Comes before the tab check, so a call on the community tab takes the signal too and leaves no
  // notice to turn up later on another tab.
  container.read(emailConfirmedSignalProvider.notifier).consume();
  if (tab === 'community') return;
  container.read(snackBarsProvider).show({
    message: (texts) => (
      <span style={{ display: 'flex', alignItems: 'center', gap: 12 }}>
        <Icon icon={verifiedOutlineIcon} size={24} color="#2fd28a" />
        {texts.emailVerified}
      </span>
    ),
  });
}
