import { useEffect, useState } from 'react';
import { useContainer, useValue } from '../../core/state/react';
import { sessionProvider } from '../../features/account/session/session';
import { runWhenIdle } from '../../ui/motion/when-idle';
import { pushRequired } from '../required-pages';
import { AuthGate } from './auth-gate';
import {
  AuthLandingScreen,
  ChooseUsernameScreen,
  HomeShellView,
  NewPasswordScreen,
} from './first-screens';

/** The first page of the app: the way in for those who are signed out, the home for all others. */
export function AuthGateView() {
  const container = useContainer();
  const userId = useValue(sessionProvider, (user) => user?.id);
  const [gate] = useState(
    () =>
      new AuthGate(container, {
        openChooseUsername: () => pushRequired(container, <ChooseUsernameScreen />),
        openNewPassword: () => pushRequired(container, <NewPasswordScreen />),
      }),
  );
  useEffect(() => gate.start(), [gate]);
  const isSignedOut = userId === undefined;
  useEffect(() => (isSignedOut ? runWhenIdle(loadHome) : undefined), [isSignedOut]);

  if (isSignedOut) return <AuthLandingScreen />;
  // Another user gets a home of their own.
  return <HomeShellView key={userId} />;
}

/** Ahead of the sign-in, which then ends on a page that is there. */
function loadHome(): void {
  HomeShellView.load().catch(() => {});
}
