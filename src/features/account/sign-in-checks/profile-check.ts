import type { Container } from '../../../core/state/container';
import { profileServiceProvider, type ProfileResult } from '../profile/profile-service';
import { sessionProvider } from '../session/session';

/** The profile has no name, or the one that came with the sign-up can't be used. */
const RESULTS_WITHOUT_NAME: ReadonlySet<ProfileResult> = new Set([
  'needUsername',
  'taken',
  'invalid',
]);

/**
 * Makes sure that a signed-in user has a profile with a name. It is made anew for each user who signs in, so that neither
 * a late answer nor a failure of one counts for the next.
 */
export class ProfileCheck {
  readonly #container: Container;
  readonly #userId: string;
  readonly #askForUsername: () => void;
  #isRunning = false;
  #hasFailed = false;

  constructor(container: Container, userId: string, askForUsername: () => void) {
    this.#container = container;
    this.#userId = userId;
    this.#askForUsername = askForUsername;
  }

  /** Never throws. */
  async run(): Promise<void> {
    if (this.#isRunning || !this.#isSignedIn) return;
    this.#isRunning = true;
    this.#hasFailed = false;
    try {
      const result = await this.#container.read(profileServiceProvider).ensureMyProfile();
      if (this.#isSignedIn && RESULTS_WITHOUT_NAME.has(result)) this.#askForUsername();
    } catch {
      this.#hasFailed = true;
    } finally {
      this.#isRunning = false;
    }
  }

  /** For the return to the foreground. */
  async retryIfFailed(): Promise<void> {
    if (this.#hasFailed) await this.run();
  }

  get #isSignedIn(): boolean {
    return this.#container.read(sessionProvider)?.id === this.#userId;
  }
}
