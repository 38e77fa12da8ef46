import { useContainer } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { askToConfirm } from '../../../ui/components/dialogs/ask-to-confirm';
import { useRootNavigator } from '../../../ui/navigation/context';
import { authFlowProvider } from './auth-flow';

/**
 * For a Discord account that belongs to another user of the app: after a question it signs out here, and goes on as that
 * other user.
 */
export function useSwitchToDiscordAccount(): () => Promise<void> {
  const texts = useAppLocalizations();
  const container = useContainer();
  const navigator = useRootNavigator();
  return async () => {
    const isConfirmed = await askToConfirm(navigator, {
      title: texts.thatDiscordAlreadyHas,
      text: texts.thisDiscordAccountIs,
      confirmLabel: texts.signOutAndSign,
    });
    if (!isConfirmed) return;
    const readFlow = () => container.read(authFlowProvider.notifier);
    if (await readFlow().logout())
      await readFlow().runAction((service) => service.signInWithDiscord());
  };
}
