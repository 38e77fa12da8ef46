import { Notifier, notifierProvider } from '../../../core/state/notifier';
import { asAuthFailure, type AuthFailure } from './auth-failure';
import { authServiceProvider, type AuthService } from './auth-service';
import { runSignOutSteps, signOutStepsProvider } from './sign-out-steps';

export interface AuthFlowState {
  readonly isBusy: boolean;
  readonly failure: AuthFailure | undefined;
}

const IDLE: AuthFlowState = { isBusy: false, failure: undefined };

/** The one account operation that runs at a time, and what became of the last one. All account screens share it. */
export class AuthFlowNotifier extends Notifier<AuthFlowState> {
  /** Whose end counts. The user may have left the screen of an older one. */
  #newest: object | undefined;

  protected build(): AuthFlowState {
    return IDLE;
  }

  /** Never throws: a failure stays in the state, for the screen to show. */
  async runAction(action: (service: AuthService) => Promise<void>): Promise<boolean> {
    this.#newest = action;
    this.state = { isBusy: true, failure: undefined };
    try {
      await action(this.ref.read(authServiceProvider));
      if (this.#newest === action) this.state = IDLE;
      return true;
    } catch (error) {
      if (this.#newest === action) this.fail(asAuthFailure(error));
      return false;
    }
  }

  /** Also for what goes wrong on the way back from the browser, where no screen waits for an answer. */
  fail(failure: AuthFailure): void {
    this.state = { isBusy: false, failure };
  }

  clearFailure(): void {
    this.#newest = undefined;
    if (this.state.isBusy || this.state.failure !== undefined) this.state = IDLE;
  }

  /** The app's one way to sign out, also offline. */
  async logout(): Promise<boolean> {
    return this.runAction(async (service) => {
      await runSignOutSteps(this.ref.read(signOutStepsProvider));
      await service.signOut();
    });
  }
}

export const authFlowProvider = notifierProvider('authFlow', () => new AuthFlowNotifier(), {
  keepAlive: true,
});
