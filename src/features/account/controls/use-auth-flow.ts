import { useLayoutEffect } from 'react';
import { useContainer, useValue } from '../../../core/state/react';
import { useRoute } from '../../../ui/navigation/context';
import { authFlowProvider, type AuthFlowState } from '../session/auth-flow';
import type { AuthService } from '../session/auth-service';

export interface AuthFlow extends AuthFlowState {
  /** Says whether it went well; what went wrong is in `failure`. */
  readonly run: (action: (service: AuthService) => Promise<void>) => Promise<boolean>;
}

/** The account operation that runs for this screen. What went wrong on one screen is told on no other. */
export function useAuthFlow(): AuthFlow {
  const container = useContainer();
  const { route } = useRoute();
  const state = useValue(authFlowProvider);
  useLayoutEffect(() => {
    const clear = (): void => container.read(authFlowProvider.notifier).clearFailure();
    clear();
    // What still runs goes on without its screen, and nobody hears how it ends.
    void route.result.then(clear);
  }, [container, route]);
  return { ...state, run: (action) => container.read(authFlowProvider.notifier).runAction(action) };
}
