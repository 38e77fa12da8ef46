import { useEffect, type ReactNode } from 'react';
import { useValue } from '../../core/state/react';
import { backButtonProvider } from '../../platform/back-button';
import { TooltipHost } from '../components/tooltips/TooltipHost';
import { rootNavigatorProvider } from './context';
import { RouteStack } from './RouteStack';
import { SnackBarHost } from './SnackBarHost';

/** The stack of the whole page with its snack bars and tooltips. It alone hears the phone's back button. */
export function RootNavigation({ children }: { readonly children: ReactNode }) {
  const navigator = useValue(rootNavigatorProvider);
  const backButton = useValue(backButtonProvider);

  useEffect(() => backButton.handle(() => navigator.handleBack()), [backButton, navigator]);
  useEffect(() => {
    // What the back button is on a phone, Escape is on a keyboard.
    function handleKey(event: KeyboardEvent): void {
      // Escape also ends the choice of a character in an input method.
      const isMeantForUs = !event.defaultPrevented && !event.isComposing;
      if (event.key === 'Escape' && isMeantForUs) navigator.handleBack();
    }
    document.addEventListener('keydown', handleKey);
    return () => document.removeEventListener('keydown', handleKey);
  }, [navigator]);

  return (
    <>
      <RouteStack navigator={navigator}>{children}</RouteStack>
      <SnackBarHost />
      <TooltipHost />
    </>
  );
}
