/*
 * Checks accounts and sessions by driving the real Supabase client against a backend that each
 * test starts for itself, so no test sees another's users or mails. Time moves only by
 * backend.clock.advance, which lets the tests cross lifetimes without waiting. The backend's
 * switches stand in for the world outside: they list the mails, choose what a sign-in provider
 * answers, and open links as a browser would. A typical flow starts with a client call, opens the
 * resulting link, and takes a code or an error from the address it leads to.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, test } from 'vitest';
import { accounts, PASSWORD } from '../../data/accounts.ts';
import type { Backend } from '../server.ts';
import { CALLBACK, createTestClient, signIn, startTestBackend } from '../test-client.ts';

const VERIFIED_PAGE = 'https://quorvel.example/verificado?lang=es';

interface Mail {
  readonly type: string;
  readonly to: string;
  readonly link: string;
}

/**
 * The newest mail is the last in the list. A test must have caused one first, as an empty list
 * would give undefined here.
 */
function lastMail(backend: Backend): Mail {
  return (backend.switch('mails') as Mail[]).at(-1)!;
}

/** Opens an address as the browser does, and gives the values with which it comes back. */
async function open(backend: Backend, url: string): Promise<URLSearchParams> {
  const { location } = (await backend.switch('open', { url })) as { location: string };
  return new URL(location).searchParams;
}

/**
 * getUser asks the server instead of reading the session kept in the client, so changes made by
 * opening a link show up at once.
 */
async function readUser(client: SupabaseClient) {
  return (await client.auth.getUser()).data.user;
}

test('an anonymous user becomes a full one by confirming the first address', async () => {
  const backend = await startTestBackend();
  const client = createTestClient(backend);
  const { data } = await client.auth.signInAnonymously();
  // The capital letter is on purpose: the address must come back in lower case, and signing in
  // with this spelling must still work.
  const login = { email: 'New@quorvel.example', password: 'long enough' };
  const change = { ...login, data: { username: 'Newcomer', lang: 'es' } };
  const { error } = await client.auth.updateUser(change, { emailRedirectTo: VERIFIED_PAGE });
  expect(error).toBeNull();
  // Until the link is opened the address is only a wish: it stands in new_email, and the user
  // stays anonymous.
  expect(await readUser(client)).toMatchObject({
    email: '',
    new_email: 'new@quorvel.example',
    is_anonymous: true,
  });

  // A second client has no session of its own, so it shows whether the password alone gets in: not
  // before the address is confirmed, but afterwards.
  const other = createTestClient(backend);
  expect((await other.auth.signInWithPassword(login)).error?.code).toBe('invalid_credentials');

  const mail = lastMail(backend);
  expect(mail).toMatchObject({ type: 'email_change', to: 'new@quorvel.example' });
  expect((await open(backend, mail.link)).get('code')).toBeTruthy();
  // The first opening used the link up, so the second brings an error instead of a code.
  expect((await open(backend, mail.link)).get('error_code')).toBe('otp_expired');

  // The id must be the one from the anonymous sign-in, so that whatever belongs to that user stays
  // theirs.
  const user = await readUser(client);
  expect(user).toMatchObject({
    id: data.user!.id,
    email: 'new@quorvel.example',
    is_anonymous: false,
  });
  expect(user?.new_email).toBeUndefined();
  expect(user?.identities?.map((identity) => identity.provider)).toEqual(['email']);
  expect((await other.auth.signInWithPassword(login)).error).toBeNull();
});

test('a refresh token works once, but a lost answer signs nobody out', async () => {
  const backend = await startTestBackend();
  const client = await signIn(backend, 'TomasGK');
  const { session } = (await client.auth.getSession()).data;
  // Each refresh runs in a new client, so the outcome depends on the token passed in and not on
  // what a client remembers. Without an argument it repeats the very first token.
  const refresh = async (refresh_token = session!.refresh_token) =>
    createTestClient(backend).auth.refreshSession({ refresh_token });
  const next = (await refresh()).data.session?.refresh_token;
  backend.clock.advance(3_600_000);
  // The phone may never have received the first answer. As long as the successor is unused, the
  // old token gives that same successor again, even an hour later.
  expect((await refresh()).data.session?.refresh_token).toBe(next);
  // Using the successor shows that the phone did receive it, and from then on the old token is
  // refused.
  await refresh(next);
  expect((await refresh()).error?.code).toBe('refresh_token_already_used');
});

test('signing out elsewhere ends the other sessions, whose tokens still work for data', async () => {
  const backend = await startTestBackend();
  const [old, current] = [await signIn(backend, 'TomasGK'), await signIn(backend, 'TomasGK')];
  await current.auth.signOut({ scope: 'others' });
  // The access token of the ended session still passes for data calls until it expires. Only its
  // refresh, below, finds that the session is gone.
  const active = await old.rpc('my_active_session_id');
  expect(active.error).toBeNull();
  expect(active.data).toBeTruthy();
  expect((await old.auth.refreshSession()).error?.code).toBe('refresh_token_not_found');
  expect((await current.auth.refreshSession()).error).toBeNull();
});

test('an expired token is refused everywhere', async () => {
  const backend = await startTestBackend({ tokenLifetimeSeconds: 600 });
  const client = await signIn(backend, 'TomasGK');
  // One second past the lifetime of 600 seconds.
  backend.clock.advance(601_000);
  const { error, status } = await client.from('profiles').select();
  // Data calls answer with the code and message that PostgREST uses, while the auth call below has
  // its own wording.
  expect([status, error?.code, error?.message]).toEqual([401, 'PGRST301', 'JWT expired']);
  expect((await client.auth.getUser()).error?.message).toMatch(/jwt/i);
});

test('the recovery mail signs in for a new password, and tells nobody who has an account', async () => {
  const backend = await startTestBackend();
  const client = createTestClient(backend);
  const recover = async (email: string) =>
    client.auth.resetPasswordForEmail(email, { redirectTo: CALLBACK });
  expect((await recover('nobody@quorvel.example')).error).toBeNull();
  // The pause between mails also holds for an address that nobody has. Without that, the missing
  // refusal would tell which addresses have accounts.
  expect((await recover('nobody@quorvel.example')).error?.code).toBe('over_email_send_rate_limit');
  expect(backend.switch('mails')).toEqual([]);
  expect((await recover('tomasgk@quorvel.example')).error).toBeNull();

  const events: string[] = [];
  // The listener has to be there before the code is exchanged, since the client announces
  // PASSWORD_RECOVERY during the exchange.
  client.auth.onAuthStateChange((event) => void events.push(event));
  const code = (await open(backend, lastMail(backend).link)).get('code')!;
  expect((await client.auth.exchangeCodeForSession(code)).error).toBeNull();
  expect(events).toContain('PASSWORD_RECOVERY');
  const change = async (password: string) =>
    (await client.auth.updateUser({ password })).error?.code;
  expect(await change('short')).toBe('weak_password');
  // PASSWORD is what the account has now, so it is long enough but not new.
  expect(await change(PASSWORD)).toBe('same_password');
  expect(await change('another-one')).toBeUndefined();
});

test('a code is for the phone that asked for it, once and for five minutes', async () => {
  const backend = await startTestBackend();
  // The client keeps the verifier that belongs to its code, so both are returned together.
  const startSignIn = async () => {
    const client = createTestClient(backend);
    const options = { redirectTo: CALLBACK, skipBrowserRedirect: true };
    const { data } = await client.auth.signInWithOAuth({ provider: 'discord', options });
    // The provider's answer must be chosen before the address is opened, because opening it
    // completes the sign-in.
    backend.switch('oauth', { provider: 'discord', account: 'Nox' });
    return { client, code: (await open(backend, data.url!)).get('code')! };
  };
  const [mine, other] = [await startSignIn(), await startSignIn()];
  const exchange = async (client: SupabaseClient, code: string) =>
    (await client.auth.exchangeCodeForSession(code)).error?.code;
  // A wrong verifier doesn't use the code up: the next line redeems the same one from the right
  // client.
  expect(await exchange(other.client, mine.code)).toBe('bad_code_verifier');
  expect(await exchange(mine.client, mine.code)).toBeUndefined();
  const { user, provider_token } = (await mine.client.auth.getSession()).data.session!;
  const headers = { authorization: `Bearer ${provider_token}` };
  // The provider token has to work at the provider too, here at the backend's own imitation of
  // Discord.
  const profile = await fetch(`${backend.url}/outside/discord/api/v10/users/@me`, { headers });
  expect(await profile.json()).toMatchObject({
    global_name: 'Nox',
    primary_guild: { tag: 'SHRD' },
  });
  // The name at Discord differs from the one in the app, so the match must come through the linked
  // identity.
  expect(user.id).toBe(accounts.find((account) => account.name === 'NoxRider')!.id);

  const late = await startSignIn();
  // Exactly five minutes is already too late, because a code ends at the moment of its expiry.
  backend.clock.advance(5 * 60_000);
  expect(await exchange(late.client, late.code)).toBe('flow_state_expired');
});

test('linking adds an identity with its provider token, unless it is another user’s', async () => {
  const backend = await startTestBackend();
  const client = await signIn(backend, 'TomasGK');
  // Goes through one linking round, with the provider's outcome set beforehand, and gives the
  // values that the browser brings back.
  const link = async (provider: 'discord' | 'google', outcome: Record<string, unknown>) => {
    backend.switch('oauth', { provider, ...outcome });
    const options = {
      redirectTo: CALLBACK,
      skipBrowserRedirect: true,
      scopes: 'x/auth/youtube.readonly',
    };
    const { data, error } = await client.auth.linkIdentity({ provider, options });
    if (error !== null) throw error;
    return open(backend, data.url);
  };
  // The Discord account Nox already belongs to NoxRider, so TomasGK can't have it.
  expect((await link('discord', { account: 'Nox' })).get('error_code')).toBe(
    'identity_already_exists',
  );
  expect((await link('discord', { error: 'access_denied' })).get('error')).toBe('access_denied');
  const code = (await link('google', { account: 'Marta sin canal' })).get('code')!;
  const { data } = await client.auth.exchangeCodeForSession(code);
  expect(data.session?.provider_token).toBeTruthy();

  const { identities } = (await client.auth.getUserIdentities()).data!;
  expect(identities.map((identity) => identity.provider)).toEqual(['email', 'google']);
  // The order matters: Google can go while the email identity remains, and then the email identity
  // is the last one and has to stay.
  expect((await client.auth.unlinkIdentity(identities[1]!)).error).toBeNull();
  expect((await client.auth.unlinkIdentity(identities[0]!)).error?.code).toBe(
    'single_identity_not_deletable',
  );
});

// The first row has the right password but an unconfirmed address, and the second a wrong password
// for a confirmed user. The two must get different codes.
test.each([
  ['brunalopes@quorvel.example', PASSWORD, 'email_not_confirmed'],
  ['tomasgk@quorvel.example', 'wrong password', 'invalid_credentials'],
])('signing in as %s with %s: %s', async (email, password, code) => {
  const client = createTestClient(await startTestBackend());
  expect((await client.auth.signInWithPassword({ email, password })).error?.code).toBe(code);
});
