import { backendProvider } from '../../backend/backend';
import { clearDeviceSecretReady } from '../../core/device/device-secret-sync';
import { deviceNickServiceProvider, deviceSecretSyncProvider } from '../../core/device/providers';
import { passwordRecoveryRequestProvider } from '../../core/requests/shell-requests';
import type { Container } from '../../core/state/container';
import { ProfileCheck } from '../../features/account/gate/profile-check';
import { SingleSessionCheck } from '../../features/account/gate/single-session-check';
import { authServiceProvider } from '../../features/account/session/auth-service';
import { sessionProvider, type SessionState } from '../../features/account/session/session';
import { refreshLobbyStreams } from '../../features/rooms/live/room-streams';
import { lifeCycleProvider, type LifeCycleState } from '../../platform/life-cycle';
import { preferencesProvider } from '../../platform/preferences';
import { rootNavigatorProvider } from '../../ui/navigation/context';
import { startNativeServices } from './native-services';

const SESSION_CHECK_MS = 20_000;

/** Pages that the gate opens over everything else. */
export interface GatePages {
  openChooseUsername(): Promise<unknown>;
  openNewPassword(): Promise<unknown>;
}

/** What belongs to the one user who is signed in, and ends with them. */
interface SignedIn {
  readonly userId: string;
  readonly profile: ProfileCheck;
  readonly session: SingleSessionCheck;
}

/**
 * Runs the steps that belong to a signed-in user, from the start of the app to its end. None of them is waited for: a
 * failure is logged or tried again later, and the app goes on.
 */
export class AuthGate {
  readonly #container: Container;
  readonly #pages: GatePages;
  readonly #endings: (() => void)[] = [];
  #signedIn: SignedIn | undefined;
  #sessionTimer: ReturnType<typeof setInterval> | undefined;
  #isUsernamePageOpen = false;
  #isPasswordPageOpen = false;

  constructor(container: Container, pages: GatePages) {
    this.#container = container;
    this.#pages = pages;
  }

  /** Whether a page is open that the user has to finish before anything may cover or close it. */
  get isRequiredPageOpen(): boolean {
    return this.#isUsernamePageOpen || this.#isPasswordPageOpen;
  }

  /** Gives the function that ends it. */
  start(): () => void {
    const container = this.#container;
    void startNativeServices(container);
    void this.#signOutBareAnonymous();
    this.#enter(container.read(sessionProvider));
    this.#endings.push(
      container.listen(sessionProvider, (session) => this.#onSessionChanged(session)),
      container.listen(passwordRecoveryRequestProvider, () => this.#openPasswordPageOnce()),
      container.read(lifeCycleProvider).changes.listen((state) => this.#onLifeCycleChanged(state)),
      () => clearInterval(this.#sessionTimer),
    );
    return () => {
      for (const end of this.#endings.splice(0)) end();
    };
  }

  #onSessionChanged(session: SessionState): void {
    if (session?.id === this.#signedIn?.userId) return;
    this.#container.read(rootNavigatorProvider).popToFirst();
    this.#signedIn = undefined;
    clearInterval(this.#sessionTimer);
    if (session === undefined) {
      void clearDeviceSecretReady(this.#container.read(preferencesProvider));
      return;
    }
    refreshLobbyStreams(this.#container);
    this.#enter(session);
  }

  #enter(session: SessionState): void {
    if (session === undefined) return;
    const { id: userId } = session;
    this.#signedIn = {
      userId,
      profile: new ProfileCheck(this.#container, userId, () => this.#openUsernamePageOnce()),
      session: new SingleSessionCheck(this.#container, userId),
    };
    void this.#signedIn.profile.run();
    // The secret first: the backend takes no name for a device that still is the last user's.
    void this.#container.read(deviceSecretSyncProvider).sync();
    void this.#container.read(deviceNickServiceProvider).syncRoomNickGuarded();
    this.#startSessionChecks();
  }

  #startSessionChecks(): void {
    clearInterval(this.#sessionTimer);
    const check = (): void => void this.#signedIn?.session.run();
    check();
    this.#sessionTimer = setInterval(check, SESSION_CHECK_MS);
  }

  #onLifeCycleChanged(state: LifeCycleState): void {
    clearInterval(this.#sessionTimer);
    if (state !== 'resumed' || this.#signedIn === undefined) return;
    this.#startSessionChecks();
    void this.#signedIn.profile.retryIfFailed();
  }

  #openUsernamePageOnce(): void {
    if (this.#isUsernamePageOpen) return;
    this.#isUsernamePageOpen = true;
    void this.#pages.openChooseUsername().finally(() => (this.#isUsernamePageOpen = false));
  }

  #openPasswordPageOnce(): void {
    if (this.#isPasswordPageOpen) return;
    this.#isPasswordPageOpen = true;
    void this.#pages.openNewPassword().finally(() => (this.#isPasswordPageOpen = false));
  }

  /** What is left of a sign-up that went no further than its first step. */
  async #signOutBareAnonymous(): Promise<void> {
    if (this.#container.read(backendProvider).auth.session === undefined) return;
    const service = this.#container.read(authServiceProvider);
    if (service.currentUser?.isBareAnonymous === true) await service.signOut().catch(() => {});
  }
}
