/*
 * Draws one route and tells everything inside it where it stands. The frame passes navigator and
 * route down through RouteContext, from which Overlay takes them again to close a sheet or dialog.
 * Taps and pulls both go through handleBack, so guards and history entries have their say first.
 */
import { useContext, useMemo, type ReactNode } from 'react';
import { BuildFailureBoundary } from '../components/BuildFailureBoundary';
import { RouteContext, useRoute } from './context';
import type { Navigator } from './navigator';
import type { Route, RoutePhase } from './route';
import styles from './RouteStack.module.css';
import { useFocusKeeper } from './use-focus-keeper';
import { usePullToClose } from './use-pull-to-close';

interface RouteFrameProps {
  readonly navigator: Navigator;
  readonly route: Route;
  readonly phase: RoutePhase;
  readonly hasArrived: boolean;
  readonly isTop: boolean;
  /**
   * True once a page above has come to rest; a sheet, or a page still entering, covers nothing.
   */
  readonly isCovered: boolean;
  readonly children: ReactNode;
}

/** One route of a stack: a page that fills it, or a sheet or dialog over a dimmed ground. */
export function RouteFrame({
  navigator,
  route,
  phase,
  hasArrived,
  isTop,
  isCovered,
  children,
}: RouteFrameProps) {
  const outer = useContext(RouteContext);
  // A tab's stack sits inside a route of an outer one: its top route is not on top while something
  // lies over that outer route.
  const isOnTop = isTop && outer?.isOnTop !== false;
  const scope = useMemo(
    () => ({ navigator, route, isOnTop, hasArrived }),
    [navigator, route, isOnTop, hasArrived],
  );
  const frame = useFocusKeeper(isTop, route !== navigator.first);
  const isPage = route.kind === 'page';

  return (
    <div
      ref={frame}
      className={styles[route.kind]}
      data-phase={phase}
      data-covered={isCovered}
      inert={!isTop}
      tabIndex={-1}
      {...(!isPage && { role: 'dialog', 'aria-modal': true, 'aria-label': route.label })}
    >
      <RouteContext value={scope}>
        <BuildFailureBoundary>
          {isPage ? children : <Overlay>{children}</Overlay>}
        </BuildFailureBoundary>
      </RouteContext>
    </div>
  );
}

function Overlay({ children }: { readonly children: ReactNode }) {
  const { navigator, route } = useRoute();
  const isPullable = route.kind === 'sheet' && route.isDismissible;
  const panel = usePullToClose(isPullable, () => {
    navigator.handleBack();
    // The result of handleBack won't do here, as it is true for a refused press too. Only a route
    // that has left the top was really closed.
    return !navigator.isOnTop(route);
  });
  const closeByTap = (): void => {
    if (route.isDismissible) navigator.handleBack();
  };
  return (
    <>
      <div className={styles.scrim} onClick={closeByTap} />
      <div ref={panel} className={styles.panel}>
        {children}
      </div>
    </>
  );
}
