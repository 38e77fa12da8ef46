import type { Container } from '../../../core/state/container';
import { unconfirmedAddress } from '../session/auth-user';
import { sessionProvider } from '../session/session';
import { accountProfileProvider, linkedIdentitiesProvider } from './account-providers';

/** For the return to the foreground while the account is shown: it may have changed in the browser. */
export async function refreshAccount(container: Container): Promise<void> {
  container.invalidate(linkedIdentitiesProvider);
  container.invalidate(accountProfileProvider);
  const user = container.read(sessionProvider);
  if (user === undefined || unconfirmedAddress(user) === undefined) return;
  await container
    .read(sessionProvider.notifier)
    .refreshUser()
    .catch(() => {});
}
