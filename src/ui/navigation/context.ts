import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import { provider } from '../../core/state/provider';
import { useContainer } from '../../core/state/react';
import { Navigator } from './navigator';
import type { Route } from './route';

/** The stack of the whole app, for code outside components too. */
export const rootNavigatorProvider = provider('rootNavigator', () => new Navigator(), {
  keepAlive: true,
});

export interface RouteScope {
  readonly navigator: Navigator;
  readonly route: Route;
  /** Whether nothing lies over the route, in its own stack or around it. */
  readonly isOnTop: boolean;
  /** False while the route is still moving in. */
  readonly hasArrived: boolean;
}

export const RouteContext = createContext<RouteScope | undefined>(undefined);

/** The route that the component stands in. */
export function useRoute(): RouteScope {
  const scope = useContext(RouteContext);
  if (scope === undefined) throw new Error('No route around this component');
  return scope;
}

/** The nearest stack: a tab's own, or the app's. */
export function useNavigator(): Navigator {
  return useRoute().navigator;
}

/** The stack that covers the whole app, tab bar included. */
export function useRootNavigator(): Navigator {
  return useContainer().read(rootNavigatorProvider);
}

/** While it is open, the next back closes it in place of the page. */
export function useHistoryEntry(isOpen: boolean, onBack: () => void): void {
  const { route } = useRoute();
  const handleBack = useEffectEvent(onBack);
  useEffect(() => {
    if (!isOpen) return;
    return route.addHistoryEntry(() => handleBack());
  }, [route, isOpen]);
}

/** While canPop is false, the page refuses the back button and hears of each press. */
export function useBackGuard(canPop: boolean, onRefused: () => void = () => {}): void {
  const { route } = useRoute();
  const isPopAllowed = useEffectEvent(() => canPop);
  const handleRefusal = useEffectEvent(onRefused);
  useEffect(
    () => route.addGuard({ canPop: () => isPopAllowed(), onRefused: () => handleRefusal() }),
    [route],
  );
}
