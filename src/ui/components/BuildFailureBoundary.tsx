import { Component, type ReactNode } from 'react';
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

  override render(): ReactNode {
    return this.state.hasFailed ? <BuildFailureView /> : this.props.children;
  }
}
