import { useEffect, useState } from 'react';
import { useContainer, useValue } from '../../core/state/react';
import { AuthLandingScreen } from '../../features/account/AuthLandingScreen';
import { ChooseUsernameScreen } from '../../features/account/ChooseUsernameScreen';
import { NewPasswordScreen } from '../../features/account/NewPasswordScreen';
import { sessionProvider } from '../../features/account/session/session';
import { useRootNavigator } from '../../ui/navigation/context';
import { HomeShellView } from '../shell/HomeShellView';
import { AuthGate } from './auth-gate';

/** The first page of the app: the way in for those who are signed out, the home for all others. */
export function AuthGateView() {
  const container = useContainer();
  const navigator = useRootNavigator();
  const userId = useValue(sessionProvider, (user) => user?.id);
  const [gate] = useState(
    () =>
      new AuthGate(container, {
        openChooseUsername: () => navigator.push(<ChooseUsernameScreen />),
        openNewPassword: () => navigator.push(<NewPasswordScreen />),
      }),
  );
  useEffect(() => gate.start(), [gate]);

  if (userId === undefined) return <AuthLandingScreen />;
  // Another user gets a home of their own.
  return <HomeShellView key={userId} isRequiredPageOpen={() => gate.isRequiredPageOpen} />;
}
