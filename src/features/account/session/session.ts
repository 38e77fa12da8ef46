import type { AuthChange } from '../../../backend/auth/auth';
import { backendProvider } from '../../../backend/backend';
import { panelModeProvider } from '../../../core/panel-mode';
import { passwordRecoveryRequestProvider } from '../../../core/requests/shell-requests';
import { Notifier, notifierProvider } from '../../../core/state/notifier';
import type { Ref } from '../../../core/state/provider';
import { pendingTelemetryEventsProvider } from '../../../core/telemetry/pending-events';
import { AuthFailure, authFailureKindFromCode, classifyAuthError } from './auth-failure';
import { authFlowProvider } from './auth-flow';
import { authServiceProvider } from './auth-service';
import { isSameUser, toAuthUser, type AuthUser } from './auth-user';

/** The signed-in user; undefined when there is none. An unfinished sign-up counts as none. */
export type SessionState = AuthUser | undefined;

/** Tells signed in from signed out, for the whole app. */
export class SessionNotifier extends Notifier<SessionState> {
  protected build(ref: Ref): SessionState {
    const user = ref.watch(authServiceProvider).currentUser;
    const { auth } = ref.watch(backendProvider);
    ref.onDispose(auth.changes.listen((change) => this.#follow(change)));
    // Nobody waits for the way back from the browser, so its failures go where the account screens look.
    const fail = (failure: AuthFailure): void => ref.read(authFlowProvider.notifier).fail(failure);
    ref.onDispose(
      auth.callbacks.listen(
        (outcome) => {
          if (outcome.type === 'refused')
            fail(new AuthFailure(authFailureKindFromCode(outcome.code, ''), outcome.code));
        },
        (error) => fail(classifyAuthError(error)),
      ),
    );
    return user?.isBareAnonymous === true ? undefined : user;
  }

  /** Asks the backend, which hears of a confirmed address first. */
  async refreshUser(): Promise<AuthUser | undefined> {
    const user = await this.ref.read(authServiceProvider).fetchCurrentUser();
    if (user !== undefined && this.state?.id === user.id) this.#show(user);
    return user;
  }

  #follow(change: AuthChange): void {
    if (change.type === 'signedOut') {
      this.state = undefined;
      return;
    }
    const user = toAuthUser(change.session.user);
    if (user.isBareAnonymous) return;
    if (change.type === 'passwordRecovery') {
      // The session comes first: whoever hears of the request then finds the user signed in.
      this.#show(user);
      this.ref.read(passwordRecoveryRequestProvider.notifier).request();
      return;
    }
    // The room panel only follows the session of the app, where the sign-in was made.
    const isSignIn = this.state?.id !== user.id && !this.ref.read(panelModeProvider);
    if (isSignIn) void this.ref.read(pendingTelemetryEventsProvider.notifier).append('login');
    this.#show(user);
    // An account is used on one phone at a time, and the newest sign-in wins.
    if (isSignIn && change.type === 'signedIn')
      void this.ref
        .read(authServiceProvider)
        .signOutOtherSessions()
        .catch(() => {});
  }

  #show(user: AuthUser): void {
    if (!isSameUser(user, this.state)) this.state = user;
  }
}

export const sessionProvider = notifierProvider('session', () => new SessionNotifier(), {
  keepAlive: true,
});
