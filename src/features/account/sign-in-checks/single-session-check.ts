import type { Container } from '../../../core/state/container';
import { snackBarsProvider } from '../../../ui/navigation/snack-bars';
import { authFlowProvider } from '../session/auth-flow';
import { authServiceProvider } from '../session/auth-service';
import { sessionProvider } from '../session/session';

/**
 * Keeps an account on one phone at a time: the newest sign-in wins, and the phone that lost tells its user and signs out.
 * It is made anew for each user who signs in, so that what it has asked and told counts for nobody else.
 */
export class SingleSessionCheck {
  readonly #container: Container;
  readonly #userId: string;
  #isRunning = false;
  #hasEndedOthers = false;
  #hasToldUser = false;

  constructor(container: Container, userId: string) {
    this.#container = container;
    this.#userId = userId;
  }

  /** Never throws: without an answer the next turn tries again. */
  async run(): Promise<void> {
    const sessionId = this.#sessionId;
    if (this.#isRunning || sessionId === undefined) return;
    this.#isRunning = true;
    try {
      const activeId = await this.#container.read(authServiceProvider).fetchActiveSessionId();
      // A session that was replaced meanwhile has nothing to do with the answer.
      if (activeId === undefined || this.#sessionId !== sessionId) return;
      if (activeId === sessionId) this.#endOthersOnce();
      else await this.#giveWay();
    } catch {
      // No network, most of the time.
    } finally {
      this.#isRunning = false;
    }
  }

  /** Undefined also once this user is no longer the one who is signed in. */
  get #sessionId(): string | undefined {
    const isSignedIn = this.#container.read(sessionProvider)?.id === this.#userId;
    return isSignedIn ? this.#container.read(authServiceProvider).sessionId : undefined;
  }

  #endOthersOnce(): void {
    if (this.#hasEndedOthers) return;
    this.#hasEndedOthers = true;
    void this.#container
      .read(authServiceProvider)
      .signOutOtherSessions()
      .catch(() => {});
  }

  async #giveWay(): Promise<void> {
    if (!this.#hasToldUser) {
      this.#hasToldUser = true;
      this.#container
        .read(snackBarsProvider)
        .show({ message: (texts) => texts.yourAccountWasSigned });
    }
    await this.#container.read(authFlowProvider.notifier).logout();
  }
}
