/*
 * Answers the account requests by matching method and path to a handler and handing the work to
 * the modules for codes, mails, providers, sessions and users. A handler that needs a signed-in
 * user gets one in two steps: the token names the caller, then the sessions find the user.
 * Refusals are thrown as AuthRefusal from wherever they arise and become answers in one place, so
 * handlers only return what succeeds.
 */
import type { Caller, Context } from '../area.ts';
import { readJson, type BackendAnswer, type BackendRequest } from '../http.ts';
import type { Row } from '../store.ts';
import type { Tokens } from '../tokens.ts';
import { redeemCode } from './codes.ts';
import { openMailLink, refuseMailTooSoon, sendMail, type MailType } from './mails.ts';
import { authorize, startLinking } from './providers.ts';
import { describeUser, findUserByEmail, users } from './records.ts';
import { AuthRefusal } from './refusal.ts';
import { Sessions } from './sessions.ts';
import { changeUser, checkAddress, checkPassword, unlinkIdentity } from './users.ts';

/** Accounts and sessions, under /auth/v1/. */
export class Auth {
  readonly sessions: Sessions;
  readonly #context: Context;
  readonly #tokens: Tokens;

  constructor(context: Context, tokens: Tokens) {
    this.#context = context;
    this.#tokens = tokens;
    this.sessions = new Sessions(context, tokens);
  }

  answer(request: BackendRequest): BackendAnswer {
    try {
      return this.#route(request);
    } catch (error) {
      if (error instanceof AuthRefusal) return error.toAnswer();
      // Other errors are left to whoever called answer().
      throw error;
    }
  }

  #route(request: BackendRequest): BackendAnswer {
    // The path user/identities/abc-1 gives 'abc-1'. The word 'authorize' matches as well, but its
    // GET has a case of its own, and the id is only used for DELETE.
    const identityId = /^user\/identities\/([\w-]+)$/.exec(request.path)?.[1];
    switch (`${request.method} ${request.path}`) {
      case 'POST token':
        return { body: this.#createSession(request) };
      case 'POST signup':
        return this.#signUp(request);
      case 'GET user':
        return { body: describeUser(this.#readUser(request)) };
      case 'PUT user':
        return { body: changeUser(this.#context, request, this.#readUser(request)) };
      case 'POST logout':
        return this.#signOut(request);
      case 'POST recover':
      case 'POST resend':
        return this.#sendMailAgain(request);
      case 'GET verify':
        return openMailLink(this.#context, request);
      case 'GET authorize':
        return authorize(this.#context, request);
      case 'GET user/identities/authorize':
        return startLinking(this.#context, request, this.#readUser(request));
      default:
        if (request.method !== 'DELETE' || identityId === undefined)
          throw new AuthRefusal(404, 'not_found', `No ${request.path} here`);
        unlinkIdentity(this.#context, this.#readUser(request), identityId);
        return { body: {} };
    }
  }

  #createSession(request: BackendRequest): Row {
    const body = readJson(request) as Row;
    // A missing grant_type becomes an empty text and ends in the default refusal.
    switch (request.query.get('grant_type') ?? '') {
      case 'password':
        return this.#signIn(String(body['email']), String(body['password']));
      case 'refresh_token':
        return this.sessions.refresh(String(body['refresh_token']));
      case 'pkce': {
        const { auth_code: code, code_verifier: verifier } = body;
        // This removes the code as it redeems it, so a second exchange with the same code fails.
        const { user_id, provider_token } = redeemCode(
          this.#context,
          String(code),
          String(verifier),
        );
        const user = this.#context.store.find(users, { id: user_id })!;
        // The provider's token is added only if there is one, so the key is absent otherwise, not
        // null.
        return { ...this.sessions.open(user), ...(provider_token !== null && { provider_token }) };
      }
      default:
        throw new AuthRefusal(400, 'validation_failed', 'unsupported_grant_type');
    }
  }

  #signIn(email: string, password: string): Row {
    const user = findUserByEmail(this.#context.store, email);
    // An unknown address, a user without a password and a wrong password get the same refusal, so
    // the answer doesn't tell which addresses exist.
    if (user === undefined || user.password === null || user.password !== password)
      throw new AuthRefusal(400, 'invalid_credentials', 'Invalid login credentials');
    // This comes after the password check, so only somebody who knows the password learns that the
    // address is unconfirmed.
    if (user.email_confirmed_at === null)
      throw new AuthRefusal(400, 'email_not_confirmed', 'Email not confirmed');
    return this.sessions.open(user);
  }

  /** Without an address the user is anonymous, and signed in at once. */
  #signUp(request: BackendRequest): BackendAnswer {
    const { store } = this.#context;
    // What remains in `challenge` are the other fields of the body, among them the code challenge
    // that sendMail stores with the mail.
    const { email, password, data, ...challenge } = readJson(request) as Row;
    const user_metadata = (data ?? {}) as Row;
    if (email === undefined)
      return {
        body: this.sessions.open(store.insert(users, { is_anonymous: true, user_metadata })),
      };
    const address = checkAddress(email);
    if (findUserByEmail(store, address) !== undefined)
      throw new AuthRefusal(422, 'user_already_exists', 'User already registered');
    // Address and password are checked before the insert, so a refused sign-up leaves no user
    // behind.
    const values = { email: address, password: checkPassword(password), user_metadata };
    const user = store.insert(users, values);
    sendMail(this.#context, request, 'signup', address, user, challenge);
    // No session is opened here: the user has to confirm the address by the mail first.
    return { body: describeUser(user) };
  }

  #signOut(request: BackendRequest): BackendAnswer {
    const { id } = this.#readUser(request);
    const { sessionId } = this.#readCaller(request);
    const scope = request.query.get('scope') ?? 'global';
    // 'global' ends all of the user's sessions, 'local' only the one that asks, and 'others' the
    // rest. For 'local' the right side is true, so the asking session matches; for 'others' it is
    // false, so those with a different id match.
    this.sessions.endAll(
      id,
      (session) => scope === 'global' || (session.id === sessionId) === (scope === 'local'),
    );
    return { status: 204 };
  }

  #sendMailAgain(request: BackendRequest): BackendAnswer {
    const { store } = this.#context;
    const body = readJson(request) as Row;
    // A recover request implies its type, while resend names it in the body.
    const type = (request.path === 'recover' ? 'recovery' : body['type']) as MailType;
    const email = checkAddress(body['email']);
    // The pause is checked before the user is looked up, so it holds for known and unknown
    // addresses alike.
    refuseMailTooSoon(this.#context, type, email);
    // An address that is waiting for confirmation stands in new_email, where findUserByEmail isn't
    // asked to look.
    const user =
      type === 'email_change'
        ? store.find(users, { new_email: email })
        : findUserByEmail(store, email);
    // Somebody who has already confirmed needs no sign-up mail. Passing no user records the
    // request without sending anything, and the answer stays the same.
    const isConfirmed = type === 'signup' && (user?.email_confirmed_at ?? null) !== null;
    sendMail(this.#context, request, type, email, isConfirmed ? undefined : user, body);
    return { body: {} };
  }

  #readUser(request: BackendRequest) {
    return this.sessions.readUser(this.#readCaller(request));
  }

  #readCaller(request: BackendRequest): Caller {
    try {
      return this.#tokens.readCallerOf(request);
    } catch (error) {
      // A missing, broken or expired token gets the same code here, and the message keeps the
      // reason that the token check gave.
      const message = `invalid JWT: unable to parse or verify signature, ${(error as Error).message}`;
      throw new AuthRefusal(403, 'bad_jwt', message);
    }
  }
}
