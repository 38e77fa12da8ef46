import { useEffect, useState, type ReactNode } from 'react';
import { State } from './piece';
import type { BackendUser } from '../../src/backend/auth/auth';
import { backendProvider, type Backend } from '../../src/backend/backend';
import { Container } from '../../src/core/state/container';
import { override } from '../../src/core/state/provider';
import { ContainerContext, useContainer } from '../../src/core/state/react';
import { Emitter } from '../../src/core/stream';
import { phoneSettingsProvider } from '../../src/platform/phone-settings';
import { Navigator } from '../../src/ui/navigation/navigator';
import { RouteStack } from '../../src/ui/navigation/RouteStack';
import { AuthFailure, type AuthFailureKind } from '../../src/features/account/session/auth-failure';
import { authFlowProvider } from '../../src/features/account/session/auth-flow';

interface AccountStageProps {
  readonly name: string;
  readonly height?: number;
  readonly user?: BackendUser;
  readonly failure?: AuthFailureKind;
  readonly children: ReactNode;
}

/** For the gallery: a phone of its own around a screen, with a backend that never answers. */
export function AccountStage({ name, height = 800, user, failure, children }: AccountStageProps) {
  const gallery = useContainer();
  const [navigator] = useState(() => new Navigator());
  // The initializer runs on mounting only, so a later change of `user` doesn't reach the backend.
  // A stage for another user needs a new mount.
  const [container] = useState(
    () =>
      new Container({
        overrides: [
          override(phoneSettingsProvider, () => gallery.read(phoneSettingsProvider)),
          override(backendProvider, () => createSilentBackend(user)),
        ],
      }),
  );
  // Failing changes shared state, which must not happen during rendering. Effects of children run
  // first, so the screen is already mounted when the failure arrives.
  useEffect(() => {
    if (failure !== undefined)
      container.read(authFlowProvider.notifier).fail(new AuthFailure(failure));
  }, [container, failure]);

  return (
    <State name={name} height={height}>
      <ContainerContext value={container}>
        <RouteStack navigator={navigator}>{children}</RouteStack>
      </ContainerContext>
    </State>
  );
}

function createSilentBackend(user: BackendUser | undefined): Backend {
  // It neither resolves nor rejects, which holds a screen in its waiting state for as long as it
  // is shown.
  const silence = (): Promise<never> => new Promise(() => {});
  // The test is for the name, not the value: without a user, `session` is still known and gives
  // undefined, where a test for the value would hand out the silent function.
  const auth = new Proxy(
    {
      session: user && { accessToken: '', sessionId: undefined, user },
      changes: new Emitter(),
      callbacks: new Emitter(),
    },
    { get: (known, name) => (name in known ? Reflect.get(known, name) : silence) },
  );
  return { auth, call: silence, query: silence } as unknown as Backend;
}
