/*
 * Simulates signing in with Discord or Google, and linking such an account to a user who is
 * already signed in. Without a decided outcome, authorize shows a consent page whose links lead
 * back to it with the choice in the query; with one it finds the account, connects it to a user,
 * stores a provider token and redirects with a code. Linking begins in startLinking, which leaves
 * a one-time row that connectAccount looks up by the link_request parameter. Refusals after the
 * consent travel back in the redirect, while an unsupported provider is thrown.
 */
import { randomUUID } from 'node:crypto';
import {
  providerAccounts,
  toPictureAddress,
  type ProviderAccount,
} from '../../data/provider-accounts.ts';
import type { Context, Table } from '../area.ts';
import type { BackendAnswer, BackendRequest } from '../http.ts';
import { createCode, readChallenge } from './codes.ts';
import { answerPage, escapeHtml } from './pages.ts';
import { createIdentity, findUserByEmail, users, type Identity, type User } from './records.ts';
import { readRedirect, redirect } from './redirects.ts';
import { AuthRefusal } from './refusal.ts';

/** What the next consent at a provider answers, set by a test. */
export type ConsentOutcome = {
  readonly provider: string;
  /** Id or name of one of the provider accounts, or an account of the test's own. */
  readonly account?: string | Partial<ProviderAccount>;
  /**
   * Goes before account: authorize refuses as soon as this is set and looks for no account.
   */
  readonly error?: string;
};

type LinkRequest = { readonly token: string; readonly user_id: string };

type ProviderToken = {
  readonly token: string;
  readonly provider: string;
  /**
   * Held whole and not by id, since a test's own account need not be among providerAccounts.
   */
  readonly account: ProviderAccount;
  readonly scopes: string;
};

export const consentOutcomes: Table<ConsentOutcome> = {
  name: 'auth.consent_outcomes',
  key: ['provider'],
  blank: () => ({ provider: '' }),
};

const linkRequests: Table<LinkRequest> = {
  name: 'auth.link_requests',
  key: ['token'],
  // startLinking inserts just the user_id and takes the token from here.
  blank: () => ({ token: randomUUID(), user_id: '' }),
};

/** The provider's own tokens, by which edge functions read the caller's account there. */
export const providerTokens: Table<ProviderToken> = {
  name: 'auth.provider_tokens',
  key: ['token'],
  blank: () => ({ token: randomUUID(), provider: '', account: providerAccounts[0]!, scopes: '' }),
};

/** The address at which a signed-in user agrees to link a provider account. */
export function startLinking(
  { store }: Context,
  request: BackendRequest,
  user: User,
): BackendAnswer {
  // A copy, so the request's own query stays as it came. The other parameters, such as provider
  // and redirect_to, pass on unchecked to authorize.
  const query = new URLSearchParams(request.query);
  query.delete('skip_http_redirect');
  query.set('link_request', store.insert(linkRequests, { user_id: user.id }).token);
  return { body: { url: `${request.origin}/auth/v1/authorize?${query}` } };
}

/** The provider's consent page. Tests set its outcome beforehand, a person chooses. */
export function authorize(context: Context, request: BackendRequest): BackendAnswer {
  const provider = request.query.get('provider') ?? '';
  // Also narrows provider to the two literals that findAccount accepts.
  if (provider !== 'discord' && provider !== 'google')
    throw new AuthRefusal(400, 'validation_failed', 'Unsupported provider');
  const outcome = takeOutcome(context, request, provider);
  if (outcome === undefined) return answerConsentPage(request, provider);
  // identity_already_exists, for example, goes back as error=server_error with the word itself in
  // error_code; access_denied stands in both.
  const refuse = (word: string, description: string): BackendAnswer =>
    redirect(request, readRedirect(request), {
      error: word === 'access_denied' ? word : 'server_error',
      error_code: word,
      error_description: description,
    });
  if (outcome.error !== undefined) return refuse(outcome.error, 'The provider refused');
  const account = findAccount(provider, outcome.account);
  const user = connectAccount(context, request, account);
  // connectAccount returns a user or the word of a refusal, and the type tells them apart.
  if (typeof user === 'string') return refuse(user, describeRefusal(user));
  // Stored before the code is made, because createCode is given this token. answerDiscordProfile
  // later finds the account by it.
  const { token } = context.store.insert(providerTokens, {
    token: `${provider}.${randomUUID()}`,
    provider,
    account,
    scopes: request.query.get('scopes') ?? '',
  });
  const challenge = readChallenge(Object.fromEntries(request.query));
  const code = createCode(context, user.id, challenge, token);
  return redirect(request, readRedirect(request), { code });
}

function takeOutcome(
  { store }: Context,
  { query }: BackendRequest,
  provider: string,
): ConsentOutcome | undefined {
  // The query goes first, as it holds what a person clicked on the consent page; a stored outcome
  // then stays for a later consent.
  const chosen = query.get('account');
  if (chosen !== null) return { provider, account: chosen };
  const error = query.get('refusal');
  if (error !== null) return { provider, error };
  const outcome = store.find(consentOutcomes, { provider });
  // Good for one consent. With nothing left to find, the result is undefined and authorize shows
  // the page.
  if (outcome !== undefined) store.remove(consentOutcomes, outcome);
  return outcome;
}

function findAccount(
  provider: 'discord' | 'google',
  wanted: ConsentOutcome['account'],
): ProviderAccount {
  const own = providerAccounts.filter((account) => account.provider === provider);
  // The order of the spread matters: the test's fields replace the defaults, and provider comes
  // last so that it can't differ from the one in the request.
  if (typeof wanted === 'object')
    return { id: randomUUID(), name: 'Player', email: null, ...wanted, provider };
  const found = own.find((account) =>
    [account.id, account.name, account.email].includes(wanted ?? ''),
  );
  // A text that matches nothing gives the provider's first account, as a missing one does, so each
  // provider needs at least one entry in providerAccounts.
  return found ?? own[0]!;
}

/** Whose account this is now, or the word for why it can't be anybody's. */
function connectAccount(
  { store, clock }: Context,
  { query }: BackendRequest,
  account: ProviderAccount,
): User | string {
  const identity = describeAccount(account);
  const owner = store
    .rows(users)
    .find((user) =>
      user.identities.some((own) => own.provider === account.provider && own.id === account.id),
    );
  const request = store.find(linkRequests, { token: query.get('link_request') ?? '' });
  // The parameter decides between linking and signing in, not the row: a spent or unknown token is
  // refused and doesn't turn into a plain sign-in.
  if (query.has('link_request')) {
    const user = request && store.find(users, { id: request.user_id });
    if (request === undefined || user === undefined) return 'flow_state_not_found';
    // Spent even when the next line refuses, so another try has to begin at startLinking.
    store.remove(linkRequests, request);
    if (owner !== undefined) return 'identity_already_exists';
    return addIdentity({ store, clock }, user, identity, account.email);
  }
  // A returning account signs in as its owner, and the user's row stays as it is.
  if (owner !== undefined) return owner;
  // Linking above does without an address, but here it is what finds or makes the user.
  if (account.email === null) return 'provider_email_needs_verification';
  // A user who already has this address gets the identity; otherwise a blank user is made for it.
  const user = findUserByEmail(store, account.email) ?? store.insert(users, {});
  return addIdentity({ store, clock }, user, identity, account.email);
}

function addIdentity(
  { store, clock }: Pick<Context, 'store' | 'clock'>,
  user: User,
  identity: Identity,
  email: string | null,
): User {
  // True when the address belongs to nobody or to this very user. If another user has it, the
  // identity is still added but the address is left out, since users.email is unique.
  const isProved =
    email !== null && [undefined, user.id].includes(findUserByEmail(store, email)?.id);
  // An anonymous user who links an account with a free address gets that address as confirmed; a
  // user with a confirmed address keeps it. In user_metadata the values already there win: a
  // full_name from Discord stays when Google is linked later.
  return store.update(users, user, {
    identities: [...user.identities, identity],
    is_anonymous: false,
    user_metadata: { ...identity.identity_data, ...user.user_metadata },
    ...(isProved &&
      user.email_confirmed_at === null && { email, email_confirmed_at: clock.timestamp() }),
  });
}

/** The identity as the provider describes it. */
export function describeAccount({ provider, id, name, email, avatar }: ProviderAccount): Identity {
  // A null email leaves its keys out altogether, which unlinkIdentity reads as an identity without
  // an address.
  return createIdentity(provider, id, {
    provider_id: id,
    full_name: name,
    name,
    ...(email !== null && { email, email_verified: true }),
    ...(provider === 'discord' && { custom_claims: { global_name: name } }),
    ...(avatar !== undefined && { avatar_url: toPictureAddress(`avatars/${id}`, avatar) }),
  });
}

/**
 * The last text answers for flow_state_not_found, so a new word in connectAccount needs a branch
 * of its own here.
 */
function describeRefusal(word: string): string {
  return word === 'identity_already_exists'
    ? 'Identity is already linked to another user'
    : word === 'provider_email_needs_verification'
      ? 'Error getting user email from external provider'
      : 'The link request is over';
}

function answerConsentPage({ query }: BackendRequest, provider: string): BackendAnswer {
  // Adds one pair to the query at hand, so redirect_to, link_request and the rest survive the
  // click.
  const address = (name: string, value: string): string =>
    escapeHtml(`?${new URLSearchParams([...query, [name, value]])}`);
  const accounts = providerAccounts
    .filter((account) => account.provider === provider)
    .map(
      ({ id, name, email }) =>
        `<a href="${address('account', id)}">${escapeHtml(name)}<small>${escapeHtml(email ?? 'no confirmed address')}</small></a>`,
    );
  const title = provider === 'discord' ? 'Continue with Discord' : 'Continue with Google';
  const refusal = `<a href="${address('refusal', 'access_denied')}">Refuse</a>`;
  return answerPage(title, `<h1>${title}</h1>\n${[...accounts, refusal].join('\n')}`);
}
