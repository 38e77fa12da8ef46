import type { UserChange } from '../../../backend/auth/auth';
import { LOGIN_CALLBACK } from '../../../backend/auth/callback-link';
import { backendProvider, type Backend } from '../../../backend/backend';
import { buildSettings } from '../../../core/build-settings';
import { provider } from '../../../core/state/provider';
import { linksProvider, type Links } from '../../../platform/links';
import {
  ACCOUNT_CALL,
  profileServiceProvider,
  type ProfileService,
} from '../profile/profile-service';
import { AuthFailure, classifyAuthError, runAuthCall } from './auth-failure';
import {
  isSameUser,
  toAuthUser,
  unconfirmedAddress,
  type AuthUser,
  type LinkedIdentity,
} from './auth-user';

const MAIL_LANGUAGES = ['es', 'pt-BR', 'en', 'hi', 'ru'];

export interface SignUp {
  readonly email: string;
  readonly password: string;
  readonly username: string;
  readonly language: string;
}

/** The app's one door to accounts and sessions. It keeps nothing itself, and only throws AuthFailures. */
export class AuthService {
  readonly #backend: Backend;
  readonly #profiles: ProfileService;
  readonly #links: Links;

  constructor(backend: Backend, profiles: ProfileService, links: Links) {
    this.#backend = backend;
    this.#profiles = profiles;
    this.#links = links;
  }

  /** Known without asking anybody. */
  get currentUser(): AuthUser | undefined {
    const { session } = this.#backend.auth;
    return session && toAuthUser(session.user);
  }

  /** Names this phone's session, which is only one of the user's. */
  get sessionId(): string | undefined {
    return this.#backend.auth.session?.sessionId;
  }

  signInWithPassword(email: string, password: string): Promise<void> {
    return runAuthCall(async () => {
      await this.#backend.auth.signInWithPassword(email, password);
    });
  }

  /** Opens the browser. The sign-in itself comes back by a link. */
  signInWithDiscord(): Promise<void> {
    return runAuthCall(async () =>
      this.#openConsent(await this.#backend.auth.startOAuth('discord')),
    );
  }

  linkDiscordIdentity(): Promise<void> {
    return runAuthCall(async () =>
      this.#openConsent(await this.#backend.auth.startLinking('discord')),
    );
  }

  /** An anonymous user is made first and then gets the address, so that the app can be used before the mail is opened. */
  signUp({ email, password, username, language }: SignUp): Promise<void> {
    return runAuthCall(async () => {
      if (!(await this.#profiles.isUsernameAvailable(username)))
        throw new AuthFailure('usernameTaken');
      const { auth } = this.#backend;
      await auth.signUpAnonymously();
      const change: UserChange = { email, password, data: { username, lang: language } };
      try {
        await auth
          .updateUser(change, { redirectTo: webVerificationRedirect(language) })
          .catch((error: unknown) => {
            // Browsers repeat a call whose answer got lost, and this new user has the password already.
            if (classifyAuthError(error).kind === 'samePassword') return auth.refresh();
            throw error;
          });
      } catch (error) {
        await auth.signOut('local').catch(() => {});
        throw error;
      }
      // The account stands; a missing profile is made up for at the next start.
      await this.#profiles
        .ensureMyProfile(username)
        .then(() => this.#profiles.markPasswordSet())
        .catch(() => {});
    });
  }

  /** This phone only. */
  signOut(): Promise<void> {
    return runAuthCall(() => this.#backend.auth.signOut('local'));
  }

  signOutOtherSessions(): Promise<void> {
    return runAuthCall(() => this.#backend.auth.signOut('others'));
  }

  fetchActiveSessionId(): Promise<string | undefined> {
    return runAuthCall(async () => {
      const id = await this.#backend.call('my_active_session_id', {}, ACCOUNT_CALL);
      return typeof id === 'string' && id !== '' ? id : undefined;
    });
  }

  /** Asks the backend, and renews the session when the user has changed there. */
  fetchCurrentUser(): Promise<AuthUser | undefined> {
    return runAuthCall(async () => {
      const { auth } = this.#backend;
      const user = toAuthUser(await auth.fetchUser());
      if (!isSameUser(user, this.currentUser)) await auth.refresh().catch(() => {});
      return user;
    });
  }

  listLinkedIdentities(): Promise<readonly LinkedIdentity[]> {
    return runAuthCall(async () => toAuthUser(await this.#backend.auth.fetchUser()).identities);
  }

  sendPasswordReset(email: string): Promise<void> {
    return runAuthCall(() => this.#backend.auth.sendRecovery(email, LOGIN_CALLBACK));
  }

  setNewPassword(password: string): Promise<void> {
    return runAuthCall(async () => {
      await this.#backend.auth.updateUser({ password });
    });
  }

  /** Without an address, to the one that the signed-in user still has to confirm. */
  resendVerification(email: string | undefined, language: string): Promise<void> {
    return runAuthCall(async () => {
      const options = { redirectTo: webVerificationRedirect(language) };
      const { auth } = this.#backend;
      if (email !== undefined) return auth.resendConfirmation('signup', email, options);
      const user = this.currentUser;
      const type = user?.newEmail === undefined ? 'signup' : 'email_change';
      const address = user && unconfirmedAddress(user);
      if (address === undefined) throw new AuthFailure('unknown');
      await auth.updateUser({ data: { lang: language } }).catch(() => {});
      return auth.resendConfirmation(type, address, options);
    });
  }

  /** For the mails that the backend sends. */
  updateUserLanguage(language: string): Promise<void> {
    return runAuthCall(async () => {
      const { auth } = this.#backend;
      if (auth.session !== undefined) await auth.updateUser({ data: { lang: language } });
    });
  }

  async #openConsent(url: string): Promise<void> {
    if (!(await this.#links.open(url))) throw new AuthFailure('unknown');
  }
}

export const authServiceProvider = provider(
  'authService',
  (ref) =>
    new AuthService(
      ref.watch(backendProvider),
      ref.watch(profileServiceProvider),
      ref.watch(linksProvider),
    ),
  { keepAlive: true },
);

/** Where confirmation mails lead to: a page that says so in the user's language. */
export function webVerificationRedirect(language: string): string {
  const known = MAIL_LANGUAGES.includes(language) ? language : 'es';
  return `https://${buildSettings.strategySiteHosts[0]}/verificado?lang=${known}`;
}
