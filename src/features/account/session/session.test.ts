import { expect, test, vi } from 'vitest';
import { PASSWORD } from '../../../../dev/data/accounts';
import { eventually } from '../../../../dev/testing/eventually';
import { startStandIn } from '../../../backend/testing';
import { passwordRecoveryRequestProvider } from '../../../core/requests/shell-requests';
import { override } from '../../../core/state/provider';
import { pendingTelemetryEventsProvider } from '../../../core/telemetry/pending-events';
import { loadCatalog } from '../../../l10n/catalogs';
import { emailConfirmedSignalProvider } from '../confirmation/confirmed-signal';
import { verificationSendProvider } from '../confirmation/verification-send';
import {
  verificationPollBaseDelayProvider,
  verificationWatcherProvider,
} from '../confirmation/verification-watcher';
import { accountProfileProvider } from '../profile/account-providers';
import { openInBrowser, openMail, startApp } from '../testing';
import { authFailureMessage } from './auth-failure';
import type { AuthService } from './auth-service';
import { runSignOutSteps } from './sign-out-steps';

/**
 * Tests spread this and replace one field, so that only that field can be the cause of a refusal.
 * The language comes back in the link of the confirmation mail.
 */
const newcomer = {
  email: 'new@quorvel.example',
  password: 'long enough',
  username: 'Newcomer',
  language: 'pt-BR',
};
const signUp = (service: AuthService): Promise<void> => service.signUp(newcomer);
/**
 * Returns an action for runAction and signs nobody in by itself. The name is only the part of the
 * address before the @.
 */
const signInAs =
  (name: string, password = PASSWORD) =>
  (service: AuthService): Promise<void> =>
    service.signInWithPassword(`${name}@quorvel.example`, password);

test('a sign-up lets the user in at once, and notices the confirmation by itself', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  // A short base delay lets the watcher ask again within the time that eventually waits.
  const app = startApp(phone, [override(verificationPollBaseDelayProvider, () => 10)]);
  const readStatus = (): string => app.container.read(verificationWatcherProvider);
  expect(readStatus()).toBe('idle');
  expect(await app.flow.runAction(signUp)).toBe(true);
  // The address stays in newEmail and the user anonymous until the mail is confirmed; only then
  // does it move to email.
  expect(app.session).toMatchObject({ newEmail: newcomer.email, isAnonymous: true });
  expect(readStatus()).toBe('polling');
  const loginEvents = app.container.read(pendingTelemetryEventsProvider);
  expect(loginEvents.map(({ name }) => name)).toEqual(['login']);

  // The link is opened outside the app and never handed to its callbacks, so polling alone has to
  // find the confirmation.
  expect(await openMail(standIn, 'email_change')).toMatch(/\/verificado\?lang=pt-BR/);
  await eventually(() => expect(readStatus()).toBe('idle'));
  expect(app.session).toMatchObject({ email: newcomer.email, isEmailConfirmed: true });
  expect(app.container.read(emailConfirmedSignalProvider)).toEqual({
    count: 1,
    isConfirmed: true,
  });

  // A restored session is no sign-in.
  const restarted = startApp(phone);
  // The restarted app takes its user from the stored session while it is built. The id is then
  // already known, and no second login event is due.
  expect(restarted.session).toEqual(app.session);
  expect(restarted.container.read(pendingTelemetryEventsProvider)).toEqual([]);
});

test('a sign-up that was refused half-way leaves nobody signed in', async () => {
  const { standIn, createPhone } = await startStandIn();
  const phone = createPhone();
  const app = startApp(phone);
  // Refuses the step that gives the new user an address and a password, after an anonymous user
  // has been made.
  standIn.switch('answer', { kind: 'auth', name: 'user', status: 422, error: 'weak_password' });
  expect(await app.flow.runAction(signUp)).toBe(false);
  expect(app.flow.state.failure?.kind).toBe('weakPassword');
  expect(app.session).toBeUndefined();
  // The check above isn't enough: the session provider also shows undefined for a bare anonymous
  // user. This one proves that the backend client holds no session either.
  expect(app.backend.auth.session).toBeUndefined();
});

test('a network that swallows everything holds up a sign-up only for a while', async () => {
  const { standIn, createPhone } = await startStandIn();
  const { flow } = startApp(createPhone());
  // The answer would take ten minutes, far beyond the 15 seconds that pass below, so only a time
  // limit of the app can end the wait.
  standIn.switch('answer', { kind: 'rpc', name: 'is_username_available', delayMs: 600_000 });
  vi.useFakeTimers();
  // Not awaited, since under fake timers it can't end before the time is moved on.
  void flow.runAction(signUp);
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  expect(flow.state).toMatchObject({ isBusy: false, failure: { kind: 'network' } });
});

/**
 * Each row holds the name of the case, the action that has to fail, and the English text for the
 * user. The taken name differs from the existing one in its case only, so names are compared
 * without regard to it.
 */
const failures: [string, (service: AuthService) => Promise<void>, string][] = [
  ['a wrong password', signInAs('tomasgk', 'wrong'), 'Wrong email or password.'],
  [
    'an unconfirmed address',
    signInAs('brunalopes'),
    'You haven’t confirmed your email yet. Check your inbox and tap the link.',
  ],
  [
    'a taken name',
    (service) => service.signUp({ ...newcomer, username: 'TOMASgk' }),
    'That name is already taken. Try another one.',
  ],
  [
    'a taken address',
    (service) => service.signUp({ ...newcomer, email: 'tomasgk@quorvel.example' }),
    'That email already has an account. Sign in or reset your password.',
  ],
  [
    'a second mail within a minute',
    async (service) => {
      // The first request has to pass, as it starts the minute in which the second is refused.
      await service.sendPasswordReset('anybody@quorvel.example');
      await service.sendPasswordReset('anybody@quorvel.example');
    },
    'We just sent an email. Wait a minute and ask again.',
  ],
  [
    'a check of an account without an open address',
    async (service) => {
      // The sign-in makes sure that the failure comes from the missing address and not from a
      // missing session.
      await signInAs('tomasgk')(service);
      await service.resendVerification(undefined, 'en');
    },
    'Something went wrong. Try again in a moment.',
  ],
];

test.each(failures)('%s is told in words of our own', async (_name, action, message) => {
  const { createPhone } = await startStandIn();
  const app = startApp(createPhone());
  expect(await app.flow.runAction(action)).toBe(false);
  expect(authFailureMessage(await loadCatalog('en'), app.flow.state.failure!)).toBe(message);
});

test('only the newest operation tells how it ended, as the others belong to screens that were left', async () => {
  const { createPhone } = await startStandIn();
  const { flow } = startApp(createPhone());
  const left = flow.runAction(signInAs('tomasgk', 'wrong'));
  flow.clearFailure();
  // The newest action ends only after the left one has settled, which fixes the order: the old
  // failure arrives while the new action is still busy.
  const newest = flow.runAction(() => new Promise((resolve) => void left.then(() => resolve())));
  expect(await left).toBe(false);
  // No other await may come before this check, because the newest action ends shortly after the
  // left one. The caller of the left action still gets its false, but the shared state shows
  // nothing of it.
  expect(flow.state).toEqual({ isBusy: true, failure: undefined });
  await newest;
  expect(flow.state).toEqual({ isBusy: false, failure: undefined });
});

test('Discord signs in through the browser, and what a link says never reaches the user', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  // The words in the link are a stranger's text. The failure carries a kind, and the message is
  // chosen by that kind.
  const link = 'com.shardfall.quorvel://login-callback?error=Call+us&error_description=Call+us';
  await app.backend.auth.callbacks.receive(link);
  expect(app.flow.state.failure?.kind).toBe('oauthCallbackExpired');

  standIn.switch('oauth', { provider: 'discord', account: 'Nox' });
  await app.flow.runAction((service) => service.signInWithDiscord());
  // The action only opens the browser. The session begins when the link that leads back is
  // received.
  expect(app.session).toBeUndefined();
  await app.backend.auth.callbacks.receive(await openInBrowser(standIn, app.openedUrl!));
  expect(app.session?.identities).toMatchObject([{ provider: 'discord', displayName: 'Nox' }]);
  // The failure of the first link must be gone after a sign-in that worked.
  expect(app.flow.state).toEqual({ isBusy: false, failure: undefined });
});

test('a recovery link signs in and asks for a new password', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  await app.flow.runAction((service) => service.sendPasswordReset('tomasgk@quorvel.example'));
  await app.backend.auth.callbacks.receive(await openMail(standIn, 'recovery'));
  expect(app.session?.email).toBe('tomasgk@quorvel.example');
  // A counter, raised once by the recovery link after the session was set.
  expect(app.container.read(passwordRecoveryRequestProvider)).toBe(1);
  const change = (password: string) => (service: AuthService) => service.setNewPassword(password);
  // PASSWORD is what the account already has, so the first change is refused and leaves the
  // recovery session usable for the second.
  expect(await app.flow.runAction(change(PASSWORD))).toBe(false);
  expect(app.flow.state.failure?.kind).toBe('samePassword');
  expect(await app.flow.runAction(change('another one'))).toBe(true);
});

test('signing out waits for no step for ever, and works offline', async () => {
  vi.useFakeTimers();
  const done: string[] = [];
  const steps = runSignOutSteps([
    { run: () => new Promise(() => {}) },
    { limitMs: 3000, run: () => new Promise(() => {}) },
    { run: () => Promise.reject(new Error('refused')) },
    { run: async () => done.push('last') },
  ]);
  // The steps run one after the other: the first is given up after the default 5000 ms, the second
  // after its own 3000 ms, 8000 in all. The third fails at once, and the last still gets its turn.
  await vi.advanceTimersByTimeAsync(8000);
  await steps;
  expect(done).toEqual(['last']);
  vi.useRealTimers();

  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  await app.flow.runAction(signInAs('tomasgk'));
  // Cuts the call repeatedly, so that another try would fail as well. The logout reports the
  // network failure, yet the session on the phone ends.
  standIn.switch('answer', { kind: 'auth', name: 'logout', times: 9, cut: 'before' });
  expect(await app.flow.logout()).toBe(false);
  expect(app.session).toBeUndefined();
  expect(app.flow.state.failure?.kind).toBe('network');
});

test('the mail can be sent once a minute, and the next user starts anew', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  const read = () => app.container.read(verificationSendProvider);
  const send = () => app.container.read(verificationSendProvider.notifier).send();
  await app.flow.runAction(signUp);
  // The sign-up has just sent a mail itself, so this one falls within its minute and is refused.
  await send();
  expect(read()).toMatchObject({
    phase: 'failed',
    cooldownSeconds: 60,
    email: newcomer.email,
    failure: { kind: 'emailSendRateLimited' },
  });
  await app.flow.logout();
  const other = { ...newcomer, email: 'other@quorvel.example', username: 'Other' };
  await app.flow.runAction((service) => service.signUp(other));
  // Neither the failure nor the countdown of the first user may pass to the second.
  expect(read()).toMatchObject({ phase: 'idle', cooldownSeconds: 0 });
  standIn.clock.advance(61_000);
  // Two taps at once must lead to one mail: a second request would be refused by the rate limit
  // and end in the phase failed.
  await Promise.all([send(), send()]);
  expect(read()).toMatchObject({ phase: 'sent', cooldownSeconds: 60, wasSentOnce: true });
});

test('the profile is that of the user who is signed in', async () => {
  const { createPhone } = await startStandIn();
  const app = startApp(createPhone());
  // The listener keeps the profile provider in use between the reads, so that it has to follow
  // each change of user by itself.
  const stop = app.container.listen(accountProfileProvider, () => {});
  const expectProfile = (value: unknown) =>
    eventually(() =>
      expect(app.container.read(accountProfileProvider)).toEqual({ state: 'ready', value }),
    );
  await expectProfile(undefined);
  await app.flow.runAction(signInAs('tomasgk'));
  await expectProfile({ hasPassword: true });
  // Changes the user without a sign-out between. This account has no profile, so a value left over
  // from the one before would show here.
  await app.flow.runAction(signInAs('nameless'));
  await expectProfile(undefined);
  stop();
});
