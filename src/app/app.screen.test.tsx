/*
 * Runs the whole app in a browser against a development backend and a simulated phone, and follows
 * a user through sign-in, tabs, messages and sign-out. Each test starts a backend, creates a phone
 * and then starts the app with both. What the app did is read from three places: the screen, the
 * phone's state and preferences, and the calls that the backend received. The phone outlives a
 * single run of the app, so a test can end the app and start it again on the same phone.
 */
import '../ui/theme/theme.css';
import { afterEach, expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { commands, userEvent } from 'vitest/browser';
import type { ReceivedCall } from '../../dev/backend/calls';
import { PASSWORD } from '../../dev/data/accounts';
import { newPhone } from '../../dev/phone/phone-state';
import { SimulatedPhone } from '../../dev/phone/simulated-phone';
import { backendProvider } from '../backend/backend';
import { provideBackend } from '../backend/connect';
import { environmentProvider } from '../core/environment';
import { communityChannelRequestProvider } from '../core/requests/shell-requests';
import { Container } from '../core/state/container';
import { override } from '../core/state/provider';
import { ContainerContext } from '../core/state/react';
import { prepareCatalog } from '../l10n/current-catalog';
import type { PushData } from '../platform/push-messages';
import { authFlowProvider } from '../features/account/session/auth-flow';
import { rootNavigatorProvider } from '../ui/navigation/context';
import { snackBarsProvider } from '../ui/navigation/snack-bars';
import { RootApp } from './RootApp';
import { registerSignOutSteps } from './register-sign-out-steps';

/**
 * Ends the app that is running now. `startApp` replaces it, and `afterEach` calls it through an
 * arrow function, so that it gets the current one and not this empty first one.
 */
let endApp = async (): Promise<void> => {};
afterEach(() => endApp());

/** Starts the whole app on the phone, as its user does by a tap on its icon. */
async function startApp(phone: SimulatedPhone, backendUrl: string) {
  const environment = { backendUrl, publishableKey: 'public-key' };
  const container = new Container({
    overrides: [
      ...phone.overrides(),
      override(environmentProvider, () => environment),
      provideBackend(() => ({ url: backendUrl, key: 'public-key', mode: 'app' })),
      registerSignOutSteps(),
    ],
  });
  // Comes before the first render, so that the test needn't wait for texts on the screen.
  await prepareCatalog(container);
  const screen = await render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <ContainerContext value={container}>
        <RootApp />
      </ContainerContext>
    </div>,
  );
  endApp = async () => {
    // Put back first, so that a second call does nothing. The last test ends the app itself, and
    // `afterEach` would otherwise unmount and dispose the same app again.
    endApp = async () => {};
    await screen.unmount();
    container.dispose();
  };
  return {
    container,
    screen,
    // Takes the last match, since a page further down in the stack may have a button of the same
    // name.
    press: (name: string | RegExp) =>
      screen.getByRole('button', { name, exact: true }).last().click(),
    tab: (name: string) => screen.getByRole('tab', { name }),
    expectTab: (name: string) =>
      expect.element(screen.getByRole('tab', { selected: true })).toHaveAccessibleName(name),
  };
}

function createPhone(): SimulatedPhone {
  localStorage.clear(); // Test files share the browser's storage, where the session is.
  // The language is fixed to English because the tests find buttons, fields and tabs by their
  // English names.
  return new SimulatedPhone({ state: { settings: { ...newPhone.settings, languages: ['en'] } } });
}

/**
 * Asks the backend itself what reached it, which the screen can't tell.
 */
async function readCalls(backendUrl: string): Promise<readonly ReceivedCall[]> {
  const answer = await fetch(`${backendUrl}/_dev/calls`, { method: 'POST', body: '{}' });
  return answer.json() as Promise<readonly ReceivedCall[]>;
}

// One long walk, in which each part relies on where the part before ended: the tabs visited before
// decide where the back button leads, and the sign-out needs the session from the beginning.
test('in, through the tabs and back, and out again', async () => {
  const url = await commands.startBackend();
  const phone = createPhone();
  const { screen, press, tab, expectTab, container } = await startApp(phone, url);
  const wasCalled = async (name: string): Promise<boolean> =>
    (await readCalls(url)).some((call) => call.name === name);

  await press('Continue with email');
  await userEvent.fill(screen.getByLabelText('Email'), 'tomasgk@quorvel.example');
  await userEvent.fill(screen.getByLabelText('Password', { exact: true }), PASSWORD);
  await press('Sign in');
  const question = screen.getByRole('dialog', { name: 'Usage analytics' });
  await expect.element(question).toBeVisible();

  // The question stays for its answer, while a tapped message changes the tab beneath it.
  await expect.poll(() => wasCalled('register_push_device')).toBe(true);
  // The message must switch the tab to Content without closing the question, so both are checked
  // before the answer is given.
  phone.tapNotification({ type: 'guide' });
  await expect.element(tab('Content')).toHaveAttribute('aria-selected', 'true');
  await expect.element(question).toBeVisible();
  await press('Allow');
  await expect.element(question).not.toBeInTheDocument();
  // Telemetry is expected at the backend once the question has been answered with Allow.
  await expect.poll(() => wasCalled('telemetry_ingest')).toBe(true);

  await tab('Settings').click();
  await press(/^Language/);
  // Four steps back undo the way here: from the language page to Settings, then to Content, then
  // to Lobby, and from there out of the app.
  phone.pressBack();
  await expectTab('Settings');
  phone.pressBack();
  await expectTab('Content');
  phone.pressBack();
  await expectTab('Lobby');
  // Arriving at Lobby must not end the app yet. It takes one more step back, which leads to
  // `detached`.
  expect(phone.state.lifeCycle).toBe('resumed');
  phone.pressBack();
  await expect.poll(() => phone.state.lifeCycle).toBe('detached');
  // Brings the app back to the front without a new start, so the rest of the test goes on with the
  // same container and session.
  phone.change({ lifeCycle: 'resumed' });

  // Not awaited, as the test goes on while the page is open. The page lies over the tabs, so the
  // mention below has to close it before its tab can be seen.
  void container.read(rootNavigatorProvider).push(<p>a room</p>);
  await expect.element(screen.getByText('a room')).toBeVisible();
  phone.tapNotification({ type: 'mention', room_slug: 'torneos' });
  await expectTab('Community');
  await expect.element(screen.getByText('a room')).not.toBeInTheDocument();
  // Choosing the tab isn't enough: the room from the message must also wait as a request for the
  // community page.
  expect(container.read(communityChannelRequestProvider)).toBe('torneos');

  await tab('Settings').click();
  // Makes the backend break off the logout call, to show that the user gets out on the phone even
  // when the server can't be told.
  const rule = JSON.stringify({ kind: 'auth', name: 'logout', cut: 'before', times: 9 });
  await fetch(`${url}/_dev/answer`, { method: 'POST', body: rule });
  await press('Sign out');
  await expect.element(screen.getByRole('button', { name: 'Continue with email' })).toBeVisible();
  // Who is out needs no word of a backend that couldn't be told.
  await expect.poll(() => container.read(authFlowProvider).failure?.kind).toBe('network');
  // The failure is kept in the sign-in flow, but must not appear as a snack bar.
  expect(container.read(snackBarsProvider).current).toBeUndefined();
  expect(await wasCalled('unregister_push_device')).toBe(true);
  // Checked last, so that it covers all that the app asked of the phone during the walk.
  expect(phone.breaches).toEqual([]);
});

test('who has no name yet chooses one, and is still asked about telemetry', async () => {
  const url = await commands.startBackend({ seed: ['accounts'] });
  const phone = createPhone();
  const { container, screen, press } = await startApp(phone, url);
  // Signs in through the backend's client instead of the form, since this test is about what
  // follows the sign-in.
  await container
    .read(backendProvider)
    .auth.signInWithPassword('nameless@quorvel.example', PASSWORD);
  await userEvent.fill(screen.getByLabelText('Username'), 'Somebody');
  // Neither the back button nor a tapped message may take the username page away: the next line
  // still has to find its button.
  phone.pressBack();
  phone.tapNotification({ type: 'guide' });
  await press('Continue');
  await expect.element(screen.getByLabelText('Username')).not.toBeInTheDocument();
  phone.pressBack();
  // Going back from the telemetry question counts as a refusal, which is stored as false and not
  // left open.
  await expect.poll(() => phone.preferences.get('telemetry_consent')).toBe(false);
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument();
  // Shows that the home is there. Whether this tab is the selected one isn't checked.
  await expect.element(screen.getByRole('tab', { name: 'Content' })).toBeVisible();
});

test('a tap on a message that starts the app ends on its tab', async () => {
  const url = await commands.startBackend({ seed: ['accounts'] });
  const phone = createPhone();
  // Answered beforehand, so that the telemetry question doesn't open and the queue can fill.
  phone.preferences.set('telemetry_consent', true);
  const { container } = await startApp(phone, url);
  const { auth } = container.read(backendProvider);
  // One sign-in serves all the runs below, as the session stays in the browser's storage.
  await auth.signInWithPassword('tomasgk@quorvel.example', PASSWORD);
  // No two neighbours share a tab, and no target appears twice. So neither a tab kept from the run
  // before nor an older entry in the queue can satisfy a later check. The last message has no type
  // and is placed by its channel.
  const messages: readonly [PushData, tab: string, target: string][] = [
    [{ type: 'live', channel_id: 'nightshard' }, 'Content', 'live'],
    [{ type: 'mention' }, 'Community', 'mention'],
    [{ type: 'app_update' }, 'Lobby', 'update'],
    [{ type: 'guide' }, 'Content', 'guides'],
    [{ channel: 'events' }, 'Community', 'novedades'],
  ];
  for (const [data, tab, target] of messages) {
    await endApp();
    // Tapped while no app is running, so the phone has to keep the message until the next start
    // reads it.
    phone.tapNotification(data);
    const { expectTab } = await startApp(phone, url);
    await expect
      .poll(() => phone.preferences.get('telemetry_queue'))
      .toContain(`"target":"${target}"`);
    await expectTab(tab);
  }
});
