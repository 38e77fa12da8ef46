import type { ReactNode } from 'react';
import type { Container } from '../core/state/container';
import { provider } from '../core/state/provider';
import { rootNavigatorProvider } from '../ui/navigation/context';
import type { Route, RouteOptions } from '../ui/navigation/route';

const requiredRoutesProvider = provider('requiredRoutes', () => new Set<Route>(), {
  keepAlive: true,
});

/** Opens a page or a question over everything else, which only the user or the end of the session closes. */
export function pushRequired<Result>(
  container: Container,
  content: ReactNode,
  options?: RouteOptions,
): Promise<Result | undefined> {
  const navigator = container.read(rootNavigatorProvider);
  const result = navigator.push<Result>(content, options);
  const required = container.read(requiredRoutesProvider);
  const route = navigator.top;
  required.add(route);
  void result.finally(() => required.delete(route));
  return result;
}

/** For questions that can wait until the user has finished what is asked already. */
export async function waitForRequired(container: Container): Promise<void> {
  const required = container.read(requiredRoutesProvider);
  for (const route of required) await route.result;
}

/** Closes all that hides the home, but for what the user has to finish first. */
export function uncoverHome(container: Container): void {
  const navigator = container.read(rootNavigatorProvider);
  const required = container.read(requiredRoutesProvider);
  for (const { route } of navigator.entries) if (!required.has(route)) navigator.close(route);
}
