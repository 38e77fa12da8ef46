import type { Container } from '../../core/state/container';
import { fetchAuthPictures } from '../../features/account/frame/auth-pictures';
import { sessionProvider } from '../../features/account/session/session';
import { lazyScreen } from '../../ui/navigation/lazy-screen';

/** Nobody needs all of them at a start: each start loads the one that it shows. */
export const AuthLandingScreen = lazyScreen(async () => {
  fetchAuthPictures('cover', 'logo');
  return (await import('../../features/account/AuthLandingScreen')).AuthLandingScreen;
});
export const HomeShellView = lazyScreen(
  async () => (await import('../shell/HomeShellView')).HomeShellView,
);
export const ChooseUsernameScreen = lazyScreen(
  async () => (await import('../../features/account/ChooseUsernameScreen')).ChooseUsernameScreen,
);
export const NewPasswordScreen = lazyScreen(
  async () => (await import('../../features/account/NewPasswordScreen')).NewPasswordScreen,
);

/** To wait for before the first rendering, which then has no gap. */
export async function prepareFirstScreen(container: Container): Promise<void> {
  await (container.read(sessionProvider) === undefined ? AuthLandingScreen : HomeShellView).load();
}
