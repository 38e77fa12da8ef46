import type { AppLocalizations } from '../../l10n/catalogs';
import { forumIcon, homeIcon, manageAccountsIcon, playCircleIcon } from '../../ui/icons/icons';

export type AppTab = 'lobby' | 'content' | 'community' | 'settings';

/** In the order of the tab bar. */
export const APP_TABS: readonly AppTab[] = ['lobby', 'content', 'community', 'settings'];

export const appTabIcons: Readonly<Record<AppTab, string>> = {
  lobby: homeIcon,
  content: playCircleIcon,
  community: forumIcon,
  settings: manageAccountsIcon,
};

export function appTabLabel(tab: AppTab, texts: AppLocalizations): string {
  return texts[tab];
}
