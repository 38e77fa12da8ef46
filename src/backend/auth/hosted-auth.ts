/*
 * Carries out the account calls as HTTP requests and leaves the session to the SessionKeeper,
 * which saves, renews and clears it. Requests on behalf of the user go through `#withToken`, which
 * gets the token from the keeper and reports refusals back to it. Ways through the browser or a
 * recovery mail first store a verifier in Consents; Callbacks later uses it to exchange the code
 * that the link brings.
 */
import { asRecord } from '../../core/json';
import { AuthError } from '../errors';
import type { BackendSite, JsonRequest } from '../http';
import type {
  Auth,
  BackendSession,
  BackendUser,
  OAuthProvider,
  ProviderToken,
  UserChange,
} from './auth';
import {
  createMissingSession,
  REFRESH_PATH,
  requestAuth,
  requestTokens,
  requestUser,
  type Tokens,
} from './auth-requests';
import { LOGIN_CALLBACK } from './callback-link';
import { Callbacks } from './callbacks';
import { Consents, createChallenge, createVerifier, type Consent } from './consents';
import {
  isEndOfSession,
  type SessionKeeper,
  type SessionStorage,
  type StoredSession,
} from './session-keeper';

/**
 * Accounts by the backend's own HTTP interface. The client library's part for them is left out: it makes every call
 * wait for up to half a minute when the phone starts offline, tells of sign-ins that are none, and drops verifiers that
 * are still needed; it is also the largest part of the library.
 */
export class HostedAuth implements Auth {
  readonly callbacks: Callbacks;
  readonly #site: BackendSite;
  readonly #keeper: SessionKeeper;
  readonly #consents: Consents;

  constructor(site: BackendSite, keeper: SessionKeeper, storage: SessionStorage) {
    this.#site = site;
    this.#keeper = keeper;
    this.#consents = new Consents(storage);
    // Must be given the same Consents object: when the storage is full, new verifiers exist only
    // in that object's memory.
    this.callbacks = new Callbacks(site, keeper, this.#consents);
  }

  get session(): BackendSession | undefined {
    return this.#keeper.session;
  }

  get changes(): SessionKeeper['changes'] {
    return this.#keeper.changes;
  }

  get providerToken(): ProviderToken | undefined {
    // Read from the stored session, since BackendSession doesn't carry it.
    return this.#keeper.stored?.providerToken;
  }

  async signUpAnonymously(): Promise<BackendSession> {
    // Without an email and a password the backend creates an anonymous user.
    return this.#signIn(await requestTokens(this.#site, 'signup', { data: {} }));
  }

  async signInWithPassword(email: string, password: string): Promise<BackendSession> {
    const path = 'token?grant_type=password';
    return this.#signIn(await requestTokens(this.#site, path, { email, password }));
  }

  async startOAuth(provider: OAuthProvider): Promise<string> {
    // No request is made here; the browser opens the address, and the verifier is already kept by
    // then.
    const query = await this.#startConsent({ purpose: 'signIn', provider });
    return `${this.#site.url}/auth/v1/authorize?${new URLSearchParams({ provider, ...query })}`;
  }

  async startLinking(
    provider: OAuthProvider,
    {
      scopes,
      query = {},
    }: { readonly scopes?: string; readonly query?: Readonly<Record<string, string>> } = {},
  ): Promise<string> {
    // Kept in the consent, so that Callbacks skips it when somebody else has signed in before the
    // link comes back.
    const userId = this.session?.user.id;
    if (userId === undefined) throw createMissingSession();
    // Later entries win, so `query` can add to or replace those before it, but not
    // `skip_http_redirect`. That one makes the backend answer with the address instead of
    // redirecting, which is needed because the request carries the user's token.
    const values = new URLSearchParams({
      provider,
      ...(await this.#startConsent({ purpose: 'link', provider, userId })),
      ...(scopes === undefined ? undefined : { scopes }),
      ...query,
      skip_http_redirect: 'true',
    });
    const answer = await this.#request({
      method: 'GET',
      path: `user/identities/authorize?${values}`,
    });
    return String(asRecord(answer)['url']);
  }

  handleCallback(link: string): ReturnType<Auth['handleCallback']> {
    return this.callbacks.handle(link);
  }

  async unlink(identityId: string): Promise<void> {
    // Encoded, so that the id stays a single segment of the path.
    const path = `user/identities/${encodeURIComponent(identityId)}`;
    await this.#request({ method: 'DELETE', path });
  }

  async updateUser(
    change: UserChange,
    { redirectTo }: { readonly redirectTo?: string } = {},
  ): Promise<BackendUser> {
    // Only a new email causes a confirmation mail, so a change of password or data goes without a
    // challenge.
    const challenge = change.email === undefined ? undefined : await createUnusedChallenge();
    const path = `user${describeRedirect(redirectTo)}`;
    const user = await this.#withToken((token) =>
      requestUser(this.#site, { method: 'PUT', path, token, body: { ...change, ...challenge } }),
    );
    // Read after the answer, because the tokens may have been renewed meanwhile and the newer ones
    // must stay. If another user has signed in by now, the answer must not be joined to that
    // user's tokens.
    const { stored } = this.#keeper;
    if (stored?.user.id === user.id) this.#keeper.save({ ...stored, user });
    return user;
  }

  async resendConfirmation(
    type: 'signup' | 'email_change',
    email: string,
    { redirectTo }: { readonly redirectTo?: string } = {},
  ): Promise<void> {
    const body = { type, email, ...(await createUnusedChallenge()) };
    const path = `resend${describeRedirect(redirectTo)}`;
    // Sent without a token, so it also works when nobody is signed in.
    await requestAuth(this.#site, { method: 'POST', path, body });
  }

  async sendRecovery(email: string, redirectTo: string): Promise<void> {
    // Unlike the challenge for a confirmation mail, this one's verifier is kept, since the link
    // leads back into the app.
    const verifier = createVerifier();
    const body = { email, ...(await createChallenge(verifier)) };
    const path = `recover${describeRedirect(redirectTo)}`;
    // Kept first: the mail may be sent although the answer gets lost.
    this.#consents.add({ verifier, purpose: 'recovery' });
    await requestAuth(this.#site, { method: 'POST', path, body });
  }

  fetchUser(): Promise<BackendUser> {
    // The answer is only handed on; the user in the kept session doesn't change by it.
    return this.#withToken((token) =>
      requestUser(this.#site, { method: 'GET', path: 'user', token }),
    );
  }

  async refresh(): Promise<BackendSession> {
    await this.#keeper.renew();
    // A sign-out during the renewal leaves no session, and the caller must not get the old one.
    if (this.session === undefined) throw createMissingSession();
    return this.session;
  }

  async signOut(scope: 'local' | 'others'): Promise<void> {
    if (scope === 'others') {
      // This session goes on, so its token may come from the keeper, renewed if necessary.
      await this.#endSessions(scope, () => this.#keeper.freshToken());
      return;
    }
    // Taken before the clearing, because the logout request still needs these tokens. If it fails,
    // the caller gets the error although the phone is already signed out.
    const { stored } = this.#keeper;
    if (stored === undefined) return;
    // First, so that signing out works offline, too.
    this.#keeper.clear();
    await this.#endSessions(scope, () => this.#findWorkingToken(stored));
  }

  /**
   * Takes the bare provider token out, as the keeper stores it only together with its provider.
   */
  #signIn({ providerToken: _none, ...tokens }: Tokens): BackendSession {
    return this.#keeper.save(tokens);
  }

  async #startConsent(consent: Omit<Consent, 'verifier'>): Promise<Record<string, string>> {
    const verifier = createVerifier();
    // Stored before the address is handed out, so the link can be finished even if the app is
    // killed while the browser is open.
    this.#consents.add({ ...consent, verifier });
    return { redirect_to: LOGIN_CALLBACK, ...(await createChallenge(verifier)) };
  }

  async #endSessions(
    scope: 'local' | 'others',
    findToken: () => Promise<string | undefined>,
  ): Promise<void> {
    try {
      // Inside the try, since finding the token may need a renewal, and one refused because the
      // session has ended also means that nothing is left to do.
      const token = await findToken();
      await requestAuth(this.#site, { method: 'POST', path: `logout?scope=${scope}`, token });
    } catch (error) {
      // The backend doesn't know the session or its user any more, so there is nothing left to end.
      const isOver = error instanceof AuthError && [401, 403, 404].includes(error.status ?? 0);
      // A 403 thus ends quietly, while an OfflineError or a 503 reaches the caller.
      if (!isOver && !isEndOfSession(error)) throw error;
    }
  }

  /** For a session that is no longer kept, since the backend ends it only for a token that still works. */
  async #findWorkingToken({
    accessToken,
    refreshToken,
    expiresAt,
  }: StoredSession): Promise<string> {
    // Both sides are milliseconds since 1970. A token that ends exactly now already counts as
    // expired.
    if (expiresAt > Date.now()) return accessToken;
    const body = { refresh_token: refreshToken };
    // The renewed tokens serve this one logout and are not saved, which would bring the cleared
    // session back.
    return (await requestTokens(this.#site, REFRESH_PATH, body)).accessToken;
  }

  #request(request: JsonRequest): Promise<unknown> {
    return this.#withToken((token) => requestAuth(this.#site, { ...request, token }));
  }

  #withToken<Answer>(call: (token: string) => Promise<Answer>): Promise<Answer> {
    return this.#keeper.askWithToken(async (token) => {
      if (token === undefined) throw createMissingSession();
      try {
        return await call(token);
      } catch (error) {
        // Names the token that was refused, since the keeper may hold a newer one by now. The
        // error is still thrown, so the caller learns of it as well.
        this.#keeper.noteRefusal(error, token);
        throw error;
      }
    });
  }
}

/** With a challenge the links in mails carry no tokens. The web page that they lead to needs no session. */
function createUnusedChallenge(): ReturnType<typeof createChallenge> {
  // The verifier is thrown away, so no code from such a mail can be exchanged by this phone.
  return createChallenge(createVerifier());
}

/**
 * Starts the query itself, so the path before it must not have one. Encoding keeps any `?` or `&`
 * of the address inside the value.
 */
function describeRedirect(redirectTo: string | undefined): string {
  return redirectTo === undefined ? '' : `?redirect_to=${encodeURIComponent(redirectTo)}`;
}
