import { lazyScreen } from '../../ui/navigation/lazy-screen';
import { fetchAuthPictures } from './frame/auth-pictures';

/** Where the landing screen leads. It opens faster without them. */
export const SignInScreen = lazyScreen(async () => (await import('./SignInScreen')).SignInScreen);
export const SignUpScreen = lazyScreen(async () => (await import('./SignUpScreen')).SignUpScreen);
export const DiscordSignInScreen = lazyScreen(
  async () => (await import('./DiscordSignInScreen')).DiscordSignInScreen,
);

/** Ahead of the first tap, which then has its answer at once. A failure shows only when a screen is opened without it. */
export function loadFollowUpScreens(): void {
  for (const screen of [SignInScreen, SignUpScreen, DiscordSignInScreen])
    screen.load().catch(() => {});
  fetchAuthPictures('form', 'discord');
}
