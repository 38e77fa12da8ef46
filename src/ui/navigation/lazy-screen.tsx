import { useEffect, useState, type ComponentType } from 'react';

export interface LazyScreen<Props> {
  (props: Props): React.ReactNode;
  /** Fetches the code ahead of its first use. */
  load(): Promise<unknown>;
}

/**
 * A screen whose code comes with its first use. Code that is there already is shown in the same frame, which React's own
 * `lazy` doesn't do: it shows an empty page first and keeps that for 300 ms.
 */
export function lazyScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): LazyScreen<Props> {
  let loaded: ComponentType<Props> | undefined;
  let loading: Promise<ComponentType<Props>> | undefined;
  const loadOnce = (): Promise<ComponentType<Props>> =>
    (loading ??= load().then(
      (screen) => (loaded = screen),
      (error: unknown) => {
        loading = undefined;
        throw error;
      },
    ));

  function LoadedScreen(props: Props) {
    const [Screen, setScreen] = useState(() => loaded);
    useEffect(() => {
      if (Screen !== undefined) return;
      loadOnce().then(
        (screen) => setScreen(() => screen),
        (error: unknown) =>
          // Where the error boundary sees it. Whoever opens the screen anew tries again.
          setScreen(() => {
            throw error;
          }),
      );
    }, [Screen]);
    return Screen && <Screen {...props} />;
  }
  return Object.assign(LoadedScreen, { load: loadOnce });
}
