import { expect, test, vi } from 'vitest';
import type { Backend as StandIn } from '../../../dev/backend/server';
import { eventually } from '../../../dev/testing/eventually';
import { Emitter } from '../../core/stream';
import type { LifeCycleState } from '../../platform/life-cycle';
import type { ConnectedBackend } from '../connect';
import { AuthError, OfflineError } from '../errors';
import { startStandIn } from '../testing';
import type { AuthChange, CallbackOutcome } from './auth';
import { readCallbackLink } from './callback-link';

/**
 * Spelled out rather than taken from LOGIN_CALLBACK, so changing that constant alone makes the
 * link tests fail.
 */
const CALLBACK = 'com.shardfall.quorvel://login-callback';
/**
 * Serves both to arrange the answer to a renewal and to count renewals, so it must stay equal to
 * the path that the client requests.
 */
const REFRESH = 'token?grant_type=refresh_token';

/** The client takes a token that ends so soon for expired. */
const EXPIRED = { lifetimeSeconds: 0 };
/**
 * Switched back on after an expired sign-in, so that the next renewal brings a token that lasts an
 * hour and needs no further renewal.
 */
const VALID = { lifetimeSeconds: 3600 };

test('only another user than before is a sign-in', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const app = phone.start();
  const changes = record(app);
  await app.auth.signUpAnonymously();
  await app.auth.updateUser({
    email: 'ann@example.com',
    password: 'long enough',
    data: { lang: 'es' },
  });
  await app.auth.refresh();
  await app.auth.signOut('local');
  // One entry per call: the anonymous user keeps its id when it gets an email and when its token
  // is renewed, so both count as 'updated'.
  expect(changes).toEqual(['signedIn', 'updated', 'updated', 'signedOut']);
  // Opening the link confirms the new address, which the sign-in by password below relies on.
  await openMail(standIn, 'email_change');
  await app.auth.signInWithPassword('ann@example.com', 'long enough');

  // A second start on the same storage, as after the app was killed.
  const restarted = phone.start();
  const laterChanges = record(restarted);
  expect(restarted.auth.session).toEqual(app.auth.session);
  expect(restarted.auth.session?.user).toMatchObject({
    email: 'ann@example.com',
    isAnonymous: false,
  });
  await restarted.auth.fetchUser();
  // Neither restoring a session nor fetching its user counts as a change.
  expect(laterChanges).toEqual([]);
});

// Text cut off in the middle, an object without any fields, and one that looks plausible but has
// no access token.
test.each(['{', '{}', '{"refreshToken":"r","user":{"id":"u"}}'])(
  'a stored session that is damaged (%s) leaves a signed-out user, not a dead app',
  async (text) => {
    const phone = (await startStandIn()).createPhone();
    // Must be the key that the app reads its session from; under another one the test would pass
    // without meeting the damaged text.
    phone.storage.setItem('quorvel.session', text);
    expect(phone.start().auth.session).toBeUndefined();
  },
);

test('many calls with an expired token share one renewal', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  await signInExpired(standIn, app);
  // All twenty calls start before any renewal can be answered, so each of them finds the token
  // expired.
  const answers = await Promise.all(
    Array.from({ length: 20 }, () => app.call('my_active_session_id')),
  );
  // A set with one member shows that all twenty answers are the same and belong to the current
  // session.
  expect(new Set(answers)).toEqual(new Set([app.auth.session?.sessionId]));
  expect(countRenewals(standIn)).toBe(1);
});

/**
 * Each row holds the end of the test's title, the fields that spoil the answer, and the expected
 * error class. The class depends on whether an answer arrived: none gives an OfflineError, an
 * unusable one an AuthError. Neither may cost the user the session.
 */
const troubles: [string, Record<string, unknown>, unknown][] = [
  ['can not be reached', { cut: 'before' }, OfflineError],
  ['answers, but the answer is lost', { cut: 'after' }, OfflineError],
  ['is out of order', { status: 503, body: '<html>Bad gateway</html>' }, AuthError],
  ['is behind the sign-in page of a public network', { body: '<html>Welcome</html>' }, AuthError],
  ['asks to wait', { status: 429, error: 'over_request_rate_limit' }, AuthError],
];

test.each(troubles)(
  'an expired session outlives a backend that %s',
  async (_name, trouble, error) => {
    const { standIn, createPhone } = await startStandIn();
    const phone = createPhone();
    const app = phone.start();
    await signInExpired(standIn, app);
    const { sessionId } = app.auth.session!;
    // From here on only the restarted app should ask for a renewal.
    app.close();

    // A hundred spoiled answers, so that repeated attempts can't get through to a good one and the
    // call has to fail.
    standIn.switch('answer', { kind: 'auth', name: REFRESH, times: 100, ...trouble });
    const restarted = phone.start();
    await expect(restarted.call('my_active_session_id')).rejects.toBeInstanceOf(error);
    expect(restarted.auth.session?.sessionId).toBe(sessionId);

    // Zero takes back the spoiled answers that are left. The same running app must then recover,
    // without a new start or sign-in.
    standIn.switch('answer', { kind: 'auth', name: REFRESH, times: 0 });
    expect(await restarted.call('my_active_session_id')).toBe(sessionId);
  },
);

test('a renewal whose answer got lost can be made up for much later', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  await signInExpired(standIn, app);
  // Cut after the backend has done its work: it has renewed the session, while the phone still
  // holds the old refresh token.
  standIn.switch('answer', { kind: 'auth', name: REFRESH, cut: 'after' });
  await expect(app.auth.refresh()).rejects.toBeInstanceOf(OfflineError);
  // A day later, 86,400,000 ms, the old refresh token must still be accepted, as the phone has
  // nothing else to renew with.
  standIn.switch('clock', { advanceMs: 24 * 3_600_000 });
  expect(await app.call('my_active_session_id')).toBe(app.auth.session?.sessionId);
});

test('the app renews its token ahead of time, above all on its return, and the room panel never by itself', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const changes = new Emitter<LifeCycleState>();
  // `current` and the emitted events are separate here, so the test has to keep them in step; it
  // sets `current` before it emits.
  const lifeCycle = { current: 'paused' as LifeCycleState, changes };
  const app = phone.start({ lifeCycle });
  // Shares the life cycle and the storage with the app, so a renewal by the panel itself would
  // show up in the same count.
  phone.start({ mode: 'panel', lifeCycle });
  // Short enough to be due for renewal when the app returns, yet not expired, so no call has to
  // force it.
  standIn.switch('tokens', { lifetimeSeconds: 100 });
  await app.auth.signUpAnonymously();
  changes.emit('paused');
  expect(countRenewals(standIn)).toBe(0);
  lifeCycle.current = 'resumed';
  changes.emit('resumed');
  // The event only sets the renewal going and gives no promise to await, hence the polling.
  await eventually(() => expect(countRenewals(standIn)).toBe(1));
});

test('a session that the backend ended is kept until its token expires', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  const changes = record(app);
  const { user } = await app.auth.signUpAnonymously();
  standIn.switch('session', { user: user.id, do: 'end' });
  // A refused renewal alone doesn't sign the user out, since the access token has not run out yet.
  await expect(app.auth.refresh()).rejects.toMatchObject({ code: 'refresh_token_not_found' });
  // The call still goes out with the old token; the backend answers it, but finds no active
  // session.
  expect(await app.call('my_active_session_id')).toBeUndefined();
  expect(changes).toEqual(['signedIn']);

  // The backend finds the token expired, whatever the phone's clock says.
  const refusal = { code: 'PGRST301', message: 'JWT expired', details: null, hint: null };
  standIn.switch('answer', { kind: 'rpc', status: 401, body: refusal });
  const call = (): Promise<unknown> => app.call('my_active_session_id');
  // The refused token makes the client try a renewal, and that fails for good because the session
  // has ended. With neither token usable, the session is given up.
  await expect(call()).rejects.toMatchObject({ code: 'refresh_token_not_found' });
  expect(changes).toEqual(['signedIn', 'signedOut']);
});

test('asking for the user of an ended session signs out at once', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  const { user } = await app.auth.signUpAnonymously();
  standIn.switch('session', { user: user.id, do: 'end' });
  // No expiry is needed here: the backend itself says that the session is gone, and HostedAuth
  // passes this refusal on to the keeper.
  await expect(app.auth.fetchUser()).rejects.toMatchObject({ code: 'session_not_found' });
  expect(app.auth.session).toBeUndefined();
});

test('signing out works offline, and a renewal under way does not bring the session back', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const app = phone.start();
  await app.auth.signUpAnonymously();
  // The delay keeps the renewal under way while the sign-out runs.
  standIn.switch('answer', { kind: 'auth', name: REFRESH, delayMs: 50 });
  standIn.switch('answer', { kind: 'auth', name: 'logout', cut: 'before' });
  const renewal = app.auth.refresh();
  const signOut = app.auth.signOut('local');
  // Checked before anything is awaited: signOut clears the session in its synchronous part, ahead
  // of the request that is going to fail.
  expect(app.auth.session).toBeUndefined();
  await expect(signOut).rejects.toBeInstanceOf(OfflineError);
  // The renewal ends after the sign-out, so its tokens must be dropped and the caller told that
  // there is no session.
  await expect(renewal).rejects.toMatchObject({ message: 'Auth session missing!' });
  // A new start shows that the late renewal didn't write the session back to storage either.
  expect(phone.start().auth.session).toBeUndefined();
});

test('signing out ends the session on the backend, even when its token has expired', async () => {
  const { standIn, createPhone } = await startStandIn();
  const other = createPhone().start();
  const app = createPhone().start();
  await signUp(standIn, other);
  const { sessionId } = other.auth.session!;
  standIn.switch('tokens', EXPIRED);
  await app.auth.signInWithPassword('ann@example.com', 'long enough');
  // Signing out has to renew the expired token first, and the token it gets must work for the
  // logout request.
  standIn.switch('tokens', VALID);
  await app.auth.signOut('local');
  // The scope 'local' ends one session only; the same user's session on the other phone goes on.
  expect(await other.call('my_active_session_id')).toBe(sessionId);
});

test('the room panel follows the session that the app stores', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const app = phone.start();
  const panel = phone.start({ mode: 'panel' });
  const changes = record(panel);
  await signInExpired(standIn, app);
  await app.auth.refresh();
  expect(await panel.call('my_active_session_id')).toBe(app.auth.session?.sessionId);
  expect(panel.auth.session).toEqual(app.auth.session);
  // The panel's call used the token that the app had renewed, and didn't renew it a second time.
  expect(countRenewals(standIn)).toBe(1);
  // The pages take turns, so each has to pick up the refresh token that the other stored last
  // instead of the one it used itself.
  for (const page of [app, app, panel, panel, app]) await page.auth.refresh();
  await app.auth.signOut('local');
  await expect(panel.auth.fetchUser()).rejects.toBeInstanceOf(AuthError);
  // Only the first and last change are fixed; how many updates the panel sees in between is left
  // open.
  expect([changes[0], changes.at(-1)]).toEqual(['signedIn', 'signedOut']);
});

test('a browser sign-in outlives renewals, checks, wrong links and a killed app', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const app = phone.start();
  await app.auth.signUpAnonymously();
  // The verifier is stored from here on. Everything up to the restart happens while this link is
  // still unused.
  const link = await consent(standIn, await app.auth.startOAuth('discord'));
  await app.auth.refresh();
  await app.auth.fetchUser();
  await app.auth.sendRecovery('someone@example.com', CALLBACK);
  await app.auth.signOut('local');
  // A refusal marks only this code as used and closes no consent, so the verifier for the real
  // link stays.
  expect(await app.auth.handleCallback(`${CALLBACK}?code=wrong`)).toEqual({
    type: 'refused',
    code: 'flow_state_not_found',
  });
  app.close();

  const restarted = phone.start();
  const changes = record(restarted);
  // No answer means that the code isn't marked as used, so the same link may be tried again below.
  standIn.switch('answer', { kind: 'auth', name: 'token?grant_type=pkce', cut: 'before' });
  await expect(restarted.auth.handleCallback(link)).rejects.toBeInstanceOf(OfflineError);
  const outcomes = await Promise.all(
    [link, link].map((each) => restarted.auth.handleCallback(each)),
  );
  // Two consents are open, the recovery being the newer. Its verifier is tried first and doesn't
  // fit, then the sign-in's does, hence `isRecovery: false`. The second call finds the code under
  // way and is ignored.
  expect(outcomes).toEqual([{ type: 'exchanged', isRecovery: false }, { type: 'ignored' }]);
  expect(restarted.auth.providerToken).toMatchObject({ provider: 'discord' });
  expect(changes).toEqual(['signedIn']);

  // The phone starts the app with the same link again.
  const later = phone.start();
  // Used codes are stored with the consents, so even a new run of the app recognizes the link.
  expect(await later.auth.handleCallback(link)).toEqual({ type: 'ignored' });
  expect(later.auth.session).toEqual(restarted.auth.session);
});

test('a phone whose storage is full can still sign in by the browser', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  // Every write fails, so the consents, their used codes and the session have to live in memory
  // while the app runs.
  vi.spyOn(phone.storage, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  const app = phone.start();
  const link = await consent(standIn, await app.auth.startOAuth('discord'));
  expect(await app.auth.handleCallback(link)).toEqual({ type: 'exchanged', isRecovery: false });
  expect(await app.auth.handleCallback(link)).toEqual({ type: 'ignored' });
  await app.auth.refresh();
  expect(await app.call('my_active_session_id')).toBe(app.auth.session?.sessionId);
});

test('a link is worth nothing on another phone, and linking nothing to another user', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  const link = await consent(standIn, await app.auth.startOAuth('discord'));
  const refused = { type: 'refused', code: 'bad_code_verifier' };
  // The other phone has no open consent, so the link is refused without asking the backend.
  expect(await createPhone().start().auth.handleCallback(link)).toEqual(refused);

  await app.auth.signUpAnonymously();
  const linking = await consent(standIn, await app.auth.startLinking('google', { scopes: 'x' }));
  await app.auth.signOut('local');
  const { user } = await app.auth.signUpAnonymously();
  // The linking consent is skipped because it names the earlier user. The Discord consent is still
  // open and is tried, but its verifier doesn't fit this code.
  expect(await app.auth.handleCallback(linking)).toEqual(refused);
  expect(app.auth.session?.user.id).toBe(user.id);
});

test('a recovery mail asks for a new password only on the phone that asked for it', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = createPhone().start();
  await signUp(standIn, app);
  await app.auth.signOut('local');
  await app.auth.sendRecovery('ann@example.com', CALLBACK);
  const link = await openMail(standIn, 'recovery');
  const elsewhere = createPhone().start();
  // This refusal must not use up the code, because the phone that asked exchanges it below.
  expect(await elsewhere.auth.handleCallback(link)).toMatchObject({ type: 'refused' });
  const changes = record(app);
  expect(await app.auth.handleCallback(link)).toEqual({ type: 'exchanged', isRecovery: true });
  // Nobody was signed in before, yet the recovery is reported instead of a 'signedIn', not in
  // addition to it.
  expect(changes).toEqual(['passwordRecovery']);
});

test('the outcome of the link that started the app waits for who listens', async () => {
  const { createPhone } = await startStandIn();
  const { auth } = createPhone().start();
  // Finished before anybody listens, so the outcome is held back and handed to the first listener.
  await auth.callbacks.receive(`${CALLBACK}?error=access_denied`);
  const outcome = await new Promise<CallbackOutcome>((resolve) => auth.callbacks.listen(resolve));
  expect(outcome).toEqual({ type: 'refused', code: 'access_denied' });
});

/**
 * Undefined stands for a link that is not ours or brings nothing usable, such as one with tokens
 * in its fragment. In the others, `a%2Fb` is decoded to `a/b`, the numeric error code 403 gives
 * way to the word in `error`, and a text with spaces is replaced by a fixed word.
 */
const links: [string, ReturnType<typeof readCallbackLink>][] = [
  ['https://quorvel.example/login-callback?code=a', undefined],
  [`${CALLBACK}.evil?code=a`, undefined],
  [`${CALLBACK}#access_token=a&refresh_token=b`, undefined],
  [`${CALLBACK}?code=a%2Fb#x`, { type: 'code', code: 'a/b' }],
  [`${CALLBACK}?error=access_denied&error_code=403`, { type: 'refusal', code: 'access_denied' }],
  [
    `${CALLBACK}?error=server_error&error_code=identity_already_exists&error_description=No`,
    { type: 'refusal', code: 'identity_already_exists' },
  ],
  [
    `${CALLBACK}?error=server_error&error_code=unexpected_failure&error_description=Error+getting+user+email+from+external+provider`,
    { type: 'refusal', code: 'provider_email_needs_verification' },
  ],
  [`${CALLBACK}?error=Call+0800+to+unlock`, { type: 'refusal', code: 'bad_oauth_callback' }],
];

test.each(links)('of the link %s only its code or word counts', (link, callback) => {
  expect(readCallbackLink(link)).toEqual(callback);
});

/**
 * Returns a live array that keeps growing, so call it before the changes of interest and read it
 * afterwards.
 */
function record({ auth }: ConnectedBackend): AuthChange['type'][] {
  const types: AuthChange['type'][] = [];
  auth.changes.listen(({ type }) => types.push(type));
  return types;
}

/**
 * Only the token of this sign-in is expired; later ones are valid again.
 */
async function signInExpired(standIn: StandIn, app: ConnectedBackend): Promise<void> {
  standIn.switch('tokens', EXPIRED);
  await app.auth.signUpAnonymously();
  standIn.switch('tokens', VALID);
}

/**
 * Leaves the app signed in, with an address and password that another phone can sign in with.
 */
async function signUp(standIn: StandIn, app: ConnectedBackend): Promise<void> {
  await app.auth.signUpAnonymously();
  await app.auth.updateUser({ email: 'ann@example.com', password: 'long enough' });
  await openMail(standIn, 'email_change');
}

/**
 * Counts the renewals of all phones and pages on this backend together.
 */
function countRenewals(standIn: StandIn): number {
  const calls = standIn.switch('calls') as { readonly name: string }[];
  return calls.filter(({ name }) => name === REFRESH).length;
}

/**
 * Takes the provider from the address, so it serves sign-in and linking alike. The account must be
 * set before the page is opened.
 */
async function consent(standIn: StandIn, address: string): Promise<string> {
  const provider = new URL(address).searchParams.get('provider');
  standIn.switch('oauth', {
    provider,
    account: { name: 'Ann', email: 'ann@discord.example', id: '7' },
  });
  return open(standIn, address);
}

async function openMail(standIn: StandIn, type: string): Promise<string> {
  // The newest mail of the type counts, as a test may have caused several. Without any, this
  // throws.
  const mails = standIn.switch('mails') as { readonly type: string; readonly link: string }[];
  return open(standIn, mails.findLast((mail) => mail.type === type)!.link);
}

/** Where the phone's browser ends up. */
async function open(standIn: StandIn, url: string): Promise<string> {
  const { location } = (await standIn.switch('open', { url })) as { readonly location: string };
  return location;
}
