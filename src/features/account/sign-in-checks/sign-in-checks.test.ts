import { expect, test, vi } from 'vitest';
import type { ReceivedCall } from '../../../../dev/backend/calls';
import { PASSWORD } from '../../../../dev/data/accounts';
import { eventually } from '../../../../dev/testing/eventually';
import { startStandIn } from '../../../backend/testing';
import { loadCatalog } from '../../../l10n/catalogs';
import { snackBarsProvider } from '../../../ui/navigation/snack-bars';
import { startApp, type TestApp } from '../testing';
import { ProfileCheck } from './profile-check';
import { SingleSessionCheck } from './single-session-check';

const TOMAS = 'tomasgk@quorvel.example';
const MARTA = 'modmarta@quorvel.example';

/**
 * Signs in through the app's own flow and gives the user's id, which the checks are built with.
 * The expectation comes first, so that a refused sign-in fails here and not at the `!` below.
 */
async function signIn(app: TestApp, email: string): Promise<string> {
  expect(await app.flow.runAction((service) => service.signInWithPassword(email, PASSWORD))).toBe(
    true,
  );
  return app.session!.id;
}

test('a second phone takes over the account, and the first one says so and signs out', async () => {
  const { standIn, createPhone } = await startStandIn();
  const [first, second] = [startApp(createPhone()), startApp(createPhone())];
  const firstCheck = new SingleSessionCheck(first.container, await signIn(first, TOMAS));
  await firstCheck.run();
  expect(first.session).toBeDefined();

  const secondCheck = new SingleSessionCheck(second.container, await signIn(second, TOMAS));
  // Both calls start before either has an answer. The first sets `#isRunning` before it waits, so
  // the second returns at once, and the phone gives way a single time.
  await Promise.all([firstCheck.run(), firstCheck.run()]);
  expect(first.session).toBeUndefined();
  const snackBars = first.container.read(snackBarsProvider);
  expect(snackBars.current?.message(await loadCatalog('en'))).toBe(
    'Your account was signed in on another device. This session was closed.',
  );
  // With the message hidden nothing may follow it: a second one from the doubled run would show up
  // here.
  snackBars.hideCurrent();
  expect(snackBars.current).toBeUndefined();

  // The second run asks for the active session again, but `#hasEndedOthers` is set by then, so it
  // ends no sessions a second time.
  await secondCheck.run();
  await secondCheck.run();
  expect(second.session).toBeDefined();
  const endings = (standIn.switch('calls') as ReceivedCall[]).filter(
    ({ name, query }) => name === 'logout' && query['scope'] === 'others',
  );
  // One for each sign-in, and one for the first agreeing check of each phone.
  await eventually(() => expect(endings).toHaveLength(4));
});

test('what was asked for one user counts for no other, nor for a later session', async () => {
  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  const askForUsername = vi.fn();
  const tomas = await signIn(app, TOMAS);
  const answerLate = (name: string, body: unknown): unknown =>
    standIn.switch('answer', { kind: 'rpc', name, delayMs: 50, body });

  // Held back for 50 ms, both answers arrive while the sign-ins below go on. Each would have an
  // effect if it still counted: a foreign session id leads to the sign-out, and 'need_username' to
  // the question for a name.
  answerLate('my_active_session_id', 'another session');
  answerLate('ensure_my_profile', { result: 'need_username' });
  // Started but not awaited, so that both checks still run for the first user when the second one
  // signs in.
  const checks = [
    new SingleSessionCheck(app.container, tomas).run(),
    new ProfileCheck(app.container, tomas, askForUsername).run(),
  ];
  const marta = await signIn(app, MARTA);
  await Promise.all(checks);
  expect(app.session?.id).toBe(marta);
  expect(askForUsername).not.toHaveBeenCalled();

  // Now the same user signs in twice, so the user's id still matches. What keeps the new session
  // alive is the comparison of the session ids from before and after the request.
  answerLate('my_active_session_id', 'another session');
  const check = new SingleSessionCheck(app.container, marta).run();
  await signIn(app, MARTA);
  await check;
  expect(app.session?.id).toBe(marta);
});

// The answer may be an object or a list with one in it. An empty list or a bare string leads to
// the question as well, as does 'taken', while 'created', 'exists' and 'unauthenticated' don't,
// even where the name is null.
test.each<[unknown, boolean]>([
  [{ result: 'need_username' }, true],
  [[{ result: 'taken' }], true],
  [[], true],
  ['exists', true],
  [{ result: 'exists', profile_username: null }, false],
  [[{ result: 'created' }], false],
  [{ result: 'unauthenticated' }, false],
])('the answer %j asks for a name: %s', async (body, isAsked) => {
  const { standIn, createPhone } = await startStandIn();
  const app = startApp(createPhone());
  const askForUsername = vi.fn();
  const check = new ProfileCheck(app.container, await signIn(app, TOMAS), askForUsername);
  // The cut connection makes the first run fail. That asks for nothing, but sets `#hasFailed`,
  // without which the retries below would do nothing.
  standIn.switch('answer', { kind: 'rpc', name: 'ensure_my_profile', cut: true });
  await check.run();
  expect(askForUsername).not.toHaveBeenCalled();

  standIn.switch('answer', { kind: 'rpc', name: 'ensure_my_profile', body });
  // The first retry gets the answer and clears the failure, so the second one sends nothing. For
  // 'need_username' the question is thus asked once, not twice.
  await check.retryIfFailed();
  await check.retryIfFailed();
  expect(askForUsername).toHaveBeenCalledTimes(isAsked ? 1 : 0);
});
