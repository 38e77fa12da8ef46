import { Component, useContext, useEffect, useEffectEvent, type ReactNode } from 'react';
import { useValue } from '../../core/state/react';
import { lifeCycleProvider } from '../../platform/life-cycle';
import { RouteContext } from '../navigation/context';
import { BuildFailureView } from './BuildFailureView';

interface BuildFailureBoundaryProps {
  readonly children: ReactNode;
}

/** Keeps a view that fails to build from taking the rest of the app with it. The error is logged by the root's hook. */
export class BuildFailureBoundary extends Component<
  BuildFailureBoundaryProps,
  { readonly hasFailed: boolean }
> {
  override state = { hasFailed: false };

  static getDerivedStateFromError(): { readonly hasFailed: boolean } {
    return { hasFailed: true };
  }

  readonly #retry = (): void => this.setState({ hasFailed: false });

  override render(): ReactNode {
    return this.state.hasFailed ? <FailedView onReturn={this.#retry} /> : this.props.children;
  }
}

/** The user is told to go back or to reopen the app. Neither starts the page anew, so a return has to try the view again. */
function FailedView({ onReturn }: { readonly onReturn: () => void }) {
  const lifeCycle = useValue(lifeCycleProvider);
  const isOnTop = useContext(RouteContext)?.isOnTop ?? true;
  const retry = useEffectEvent(onReturn);
  useEffect(
    () =>
      lifeCycle.changes.listen((state) => {
        if (state === 'resumed') retry();
      }),
    [lifeCycle],
  );
  useEffect(() => {
    if (!isOnTop) return () => retry(); // Once nothing covers it any more.
  }, [isOnTop]);
  return <BuildFailureView />;
}
