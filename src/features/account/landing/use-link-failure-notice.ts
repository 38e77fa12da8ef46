import { useEffect } from 'react';
import { useContainer, useValue } from '../../../core/state/react';
import { runAfterFrame } from '../../../ui/motion/after-frame';
import { useRoute } from '../../../ui/navigation/context';
import { snackBarsProvider } from '../../../ui/navigation/snack-bars';
import { authFailureMessage } from '../session/auth-failure';
import { authFlowProvider } from '../session/auth-flow';

/**
 * A link may start the app, or come when the screen that waited for it was left. Its failure is then told here, since no
 * other screen does.
 */
export function useLinkFailureNotice(): void {
  const container = useContainer();
  const { isOnTop } = useRoute();
  const failure = useValue(authFlowProvider, (flow) => flow.failure);
  useEffect(() => {
    // A sign-out without a network leaves a failure, too, although it has worked.
    if (!isOnTop || failure === undefined || failure.kind === 'network') return;
    // A screen that was just left takes its own failure with it.
    return runAfterFrame(() => {
      container
        .read(snackBarsProvider)
        .show({ message: (texts) => authFailureMessage(texts, failure) });
      container.read(authFlowProvider.notifier).clearFailure();
    });
  }, [container, isOnTop, failure]);
}
