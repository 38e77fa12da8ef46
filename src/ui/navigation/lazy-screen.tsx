import { lazy, Suspense, type ComponentType } from 'react';

export interface LazyScreen<Props> {
  (props: Props): React.ReactNode;
  /** Fetches the code ahead of its first use. */
  load(): Promise<unknown>;
}

/** A screen whose code comes with its first use. Until it is there its page stays empty, which is a moment at most. */
export function lazyScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): LazyScreen<Props> {
  let loading: Promise<{ readonly default: ComponentType<Props> }> | undefined;
  const loadOnce = () => (loading ??= load().then((screen) => ({ default: screen })));
  const Screen = lazy(loadOnce) as unknown as ComponentType<Props>;

  function LoadedScreen(props: Props) {
    return (
      <Suspense fallback={null}>
        <Screen {...props} />
      </Suspense>
    );
  }
  return Object.assign(LoadedScreen, { load: loadOnce });
}
