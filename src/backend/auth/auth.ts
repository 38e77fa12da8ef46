import type { Stream } from '../../core/stream';

export interface BackendIdentity {
  readonly identityId: string;
  readonly provider: string;
  readonly data: Readonly<Record<string, unknown>>;
}

export interface BackendUser {
  readonly id: string;
  /** Undefined when the account has none. */
  readonly email: string | undefined;
  readonly emailConfirmedAt: string | undefined;
  /** An address that still waits for its confirmation. */
  readonly newEmail: string | undefined;
  readonly isAnonymous: boolean;
  readonly identities: readonly BackendIdentity[];
  readonly metadata: Readonly<Record<string, unknown>>;
}

export interface BackendSession {
  readonly accessToken: string;
  /** Stays the same over refreshes, and is new after every sign-in. Undefined when the token doesn't tell it. */
  readonly sessionId: string | undefined;
  readonly user: BackendUser;
}

export type OAuthProvider = 'discord' | 'google';

/** An outside provider's own token, with the provider that gave it; only known right after its consent. */
export interface ProviderToken {
  readonly provider: OAuthProvider;
  readonly token: string;
}

export type AuthChange =
  /** Another user than before: a true sign-in, never a restored session or a return to the foreground. */
  | { readonly type: 'signedIn'; readonly session: BackendSession }
  | { readonly type: 'signedOut' }
  /** The same user with a new token, a new session or changed data. */
  | { readonly type: 'updated'; readonly session: BackendSession }
  | { readonly type: 'passwordRecovery'; readonly session: BackendSession };

export interface UserChange {
  readonly email?: string;
  readonly password?: string;
  readonly data?: Readonly<Record<string, unknown>>;
}

/** What became of a link that was opened into the app. */
export type CallbackOutcome =
  | { readonly type: 'ignored' }
  | { readonly type: 'exchanged'; readonly isRecovery: boolean }
  | { readonly type: 'refused'; readonly code: string };

/** Accounts and the session. Calls throw an AuthError, or an OfflineError when the phone is offline. */
export interface Auth {
  /** What is known right now, without waiting. */
  readonly session: BackendSession | undefined;
  readonly changes: Stream<AuthChange>;
  readonly providerToken: ProviderToken | undefined;
  /**
   * Outcomes of links that were opened into the app, and were ours. The last one waits for its first listener. An error
   * means that the backend could not be asked, and that the same link may work later.
   */
  readonly callbacks: Stream<CallbackOutcome>;
  signUpAnonymously(): Promise<BackendSession>;
  signInWithPassword(email: string, password: string): Promise<BackendSession>;
  /** The address of the provider's consent page. Its verifier is kept until the callback comes. */
  startOAuth(provider: OAuthProvider): Promise<string>;
  startLinking(
    provider: OAuthProvider,
    options?: { readonly scopes?: string; readonly query?: Readonly<Record<string, string>> },
  ): Promise<string>;
  /** Only a `code` in the link is used, with the verifier of this phone; tokens in it are ignored. */
  handleCallback(link: string): Promise<CallbackOutcome>;
  unlink(identityId: string): Promise<void>;
  updateUser(change: UserChange, options?: { readonly redirectTo?: string }): Promise<BackendUser>;
  resendConfirmation(
    type: 'signup' | 'email_change',
    email: string,
    options?: { readonly redirectTo?: string },
  ): Promise<void>;
  sendRecovery(email: string, redirectTo: string): Promise<void>;
  /** The user as the backend has it now. */
  fetchUser(): Promise<BackendUser>;
  /** Renews the token; the session stays when the backend can't be reached. */
  refresh(): Promise<BackendSession>;
  /** 'local' also works offline; 'others' ends the user's other sessions. */
  signOut(scope: 'local' | 'others'): Promise<void>;
}
