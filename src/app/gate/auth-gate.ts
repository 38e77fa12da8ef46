import { deviceNickServiceProvider, deviceSecretSyncProvider } from '../../core/device/providers';
import { passwordRecoveryRequestProvider } from '../../core/requests/shell-requests';
import type { Container } from '../../core/state/container';
import { authServiceProvider } from '../../features/account/session/auth-service';
import { sessionProvider, type SessionState } from '../../features/account/session/session';
import { ProfileCheck } from '../../features/account/sign-in-checks/profile-check';
import { SingleSessionCheck } from '../../features/account/sign-in-checks/single-session-check';
import { refreshLobbyStreams } from '../../features/rooms/live/room-streams';
import { lifeCycleProvider, type LifeCycleState } from '../../platform/life-cycle';
import { rootNavigatorProvider } from '../../ui/navigation/context';
import { startNativeServices } from './native-services';

/** How long two phones can use one account side by side before the older one gives way. */
const SESSION_CHECK_MS = 20_000;

/** Open the pages that the gate shows over everything else. Their promises end with the pages. */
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
  readonly #openPages = new Map<keyof GatePages, Promise<unknown>>();

  constructor(container: Container, pages: GatePages) {
    this.#container = container;
    this.#pages = pages;
  }

  /** Gives the function that ends it. */
  start(): () => void {
    const container = this.#container;
    void startNativeServices(container);
    void this.#signOutBareAnonymous();
    this.#enter(container.read(sessionProvider));
    // The link that started the app may have been quicker than its first page.
    if (container.read(passwordRecoveryRequestProvider) > 0) this.#openOnce('openNewPassword');
    this.#endings.push(
      container.listen(sessionProvider, (session) => this.#onSessionChanged(session)),
      container.listen(passwordRecoveryRequestProvider, () => this.#openOnce('openNewPassword')),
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
    this.#openPages.clear();
    this.#signedIn = undefined;
    clearInterval(this.#sessionTimer);
    if (session === undefined) {
      void this.#container.read(deviceSecretSyncProvider).clear();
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
      profile: new ProfileCheck(this.#container, userId, () =>
        this.#openOnce('openChooseUsername'),
      ),
      session: new SingleSessionCheck(this.#container, userId),
    };
    void this.#signedIn.profile.run();
    // The secret first: the backend takes no name for a device that still is the last user's.
    void this.#container.read(deviceSecretSyncProvider).sync();
    void this.#container.read(deviceNickServiceProvider).syncRoomNickGuarded();
    this.#startSessionChecks();
  }

  /** Only in the foreground; the next return begins them otherwise. */
  #startSessionChecks(): void {
    clearInterval(this.#sessionTimer);
    if (this.#container.read(lifeCycleProvider).current !== 'resumed') return;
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

  #openOnce(name: keyof GatePages): void {
    if (this.#openPages.has(name)) return;
    const page = this.#pages[name]();
    this.#openPages.set(name, page);
    void page.finally(() => {
      // By now it may be the page of the next user.
      if (this.#openPages.get(name) === page) this.#openPages.delete(name);
    });
  }

  /** What is left of a sign-up that went no further than its first step. */
  async #signOutBareAnonymous(): Promise<void> {
    const service = this.#container.read(authServiceProvider);
    if (service.currentUser?.isBareAnonymous === true) await service.signOut().catch(() => {});
  }
}
