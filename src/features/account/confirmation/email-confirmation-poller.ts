import { isInBackground, type LifeCycle } from '../../../platform/life-cycle';
import { asAuthFailure, type AuthFailure } from '../session/auth-failure';

export interface EmailConfirmationState {
  /** Whether a try that the user asked for is under way. */
  readonly isChecking: boolean;
  /** Whether such a try found that the address is still not confirmed. */
  readonly isStillWaiting: boolean;
  /** What ended the waiting. */
  readonly failure: AuthFailure | undefined;
}

interface EmailConfirmationOptions {
  readonly signIn: (password: string) => Promise<void>;
  /** Without it nothing is tried. */
  readonly password: string | undefined;
  readonly lifeCycle: LifeCycle;
  readonly onSignedIn: () => void;
  readonly onChange: (state: EmailConfirmationState) => void;
}

/** The user comes back from the mail and expects to be in. */
const BASE_DELAY_MS = 4000;
/** Somebody who hasn't opened the mail within half a minute may take long. */
const SLOW_DELAY_MS = 10_000;
const QUICK_ATTEMPTS = 6;
/** After failures in a row, each of which doubles the delay. */
const MAX_DELAY_MS = 60_000;

/**
 * Tries to sign in until the address is confirmed: before that the backend refuses, and nothing else tells this phone.
 * The password lives in here alone, and only for as long as it is needed.
 */
export class EmailConfirmationPoller {
  readonly #options: Omit<EmailConfirmationOptions, 'password'>;
  #password: string | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #stopListening: (() => void) | undefined;
  #isTrying = false;
  #attempts = 0;
  #failures = 0;
  #state: EmailConfirmationState = {
    isChecking: false,
    isStillWaiting: false,
    failure: undefined,
  };

  constructor({ password, ...options }: EmailConfirmationOptions) {
    this.#options = options;
    this.#password = password;
    const { lifeCycle } = options;
    let wasActive = this.#isActive;
    this.#stopListening = lifeCycle.changes.listen(() => {
      if (this.#isActive === wasActive) return;
      wasActive = this.#isActive;
      clearTimeout(this.#timer);
      if (wasActive) void this.#try(false);
    });
    if (wasActive) this.#schedule();
  }

  /** Whether there is anything left to try. */
  get isWaiting(): boolean {
    return this.#password !== undefined;
  }

  checkNow(): void {
    void this.#try(true);
  }

  stop(): void {
    this.#password = undefined;
    clearTimeout(this.#timer);
    this.#stopListening?.();
    this.#stopListening = undefined;
  }

  get #isActive(): boolean {
    return !isInBackground(this.#options.lifeCycle.current);
  }

  #schedule(): void {
    clearTimeout(this.#timer);
    if (!this.isWaiting || !this.#isActive) return;
    const base = this.#attempts >= QUICK_ATTEMPTS ? SLOW_DELAY_MS : BASE_DELAY_MS;
    const delay = Math.min(MAX_DELAY_MS, base * 2 ** Math.min(this.#failures, 6));
    this.#timer = setTimeout(() => void this.#try(false), delay);
  }

  async #try(isAskedFor: boolean): Promise<void> {
    clearTimeout(this.#timer);
    const password = this.#password;
    if (password === undefined || this.#isTrying) return;
    this.#isTrying = true;
    if (isAskedFor) this.#change({ isChecking: true, isStillWaiting: false });
    this.#attempts++;
    let isUnconfirmed = false;
    let failure: AuthFailure | undefined;
    try {
      await this.#options.signIn(password);
      this.stop();
      this.#options.onSignedIn();
    } catch (error) {
      failure = asAuthFailure(error);
      isUnconfirmed = failure.kind === 'emailNotConfirmed';
      const mayPass = failure.kind === 'network' || failure.kind === 'rateLimited';
      if (isUnconfirmed) this.#failures = 0;
      else if (mayPass) this.#failures++;
      else this.stop();
    }
    this.#isTrying = false;
    this.#change({
      isChecking: false,
      isStillWaiting: isAskedFor && isUnconfirmed,
      failure: this.isWaiting ? undefined : failure,
    });
    this.#schedule();
  }

  #change(change: Partial<EmailConfirmationState>): void {
    this.#state = { ...this.#state, ...change };
    this.#options.onChange(this.#state);
  }
}
