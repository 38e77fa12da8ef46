import { onTestFinished } from 'vitest';
import type { Backend as StandIn } from '../../../dev/backend/server';
import { backendProvider } from '../../backend/backend';
import type { ConnectedBackend } from '../../backend/connect';
import type { TestPhone } from '../../backend/testing';
import { Container } from '../../core/state/container';
import { override, type Override } from '../../core/state/provider';
import { linksProvider } from '../../platform/links';
import { authFlowProvider, type AuthFlowNotifier } from './session/auth-flow';
import { sessionProvider, type SessionState } from './session/session';

export interface TestApp {
  readonly container: Container;
  readonly backend: ConnectedBackend;
  readonly session: SessionState;
  readonly flow: AuthFlowNotifier;
  /** The address that the app has opened in the browser last. */
  readonly openedUrl: string | undefined;
}

/** Starts the app on a phone, without its views. */
export function startApp(phone: TestPhone, overrides: readonly Override[] = []): TestApp {
  const backend = phone.start();
  let openedUrl: string | undefined;
  const container = new Container({
    overrides: [
      ...overrides,
      override(backendProvider, () => backend),
      override(linksProvider, () => ({
        // Keeps the address instead of opening it, and answers true as if a browser had come up.
        open: async (url) => {
          openedUrl = url;
          return true;
        },
        incoming: { listen: () => () => {} },
      })),
    ],
  });
  // Registered with the running test, so the container is disposed of even when an expectation
  // fails.
  onTestFinished(() => container.dispose());
  container.read(sessionProvider);
  return {
    container,
    backend,
    // Getters, since the values change while the test runs: a plain property would still show the
    // session from the start after a sign-in.
    get session() {
      return container.read(sessionProvider);
    },
    get flow() {
      return container.read(authFlowProvider.notifier);
    },
    get openedUrl() {
      return openedUrl;
    },
  };
}

/** Opens the newest mail of this type as the phone's browser does, and gives the link on which that ends. */
export function openMail(standIn: StandIn, type: string): Promise<string> {
  // The search goes from the end of the list, where the newest mail stands. Without a mail of this
  // type the `!` gives way to a TypeError, which is thrown at once and not through the promise.
  const mails = standIn.switch('mails') as { readonly type: string; readonly link: string }[];
  return openInBrowser(standIn, mails.findLast((mail) => mail.type === type)!.link);
}

export async function openInBrowser(standIn: StandIn, url: string): Promise<string> {
  const { location } = (await standIn.switch('open', { url })) as { readonly location: string };
  return location;
}
