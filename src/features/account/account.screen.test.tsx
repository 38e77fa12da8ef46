/*
 * Drives the account pages in a real browser against a backend that is started for each test. open
 * seeds the accounts, renders a page with the backend and the link opener replaced, and returns
 * the handles the tests work with. Through turn a test steers or asks the backend, and with follow
 * it plays the browser that opens a link and leads back into the app. What open has set up is
 * closed again after the test.
 */
import type { ReactNode } from 'react';
import { afterEach, expect, test } from 'vitest';
import { commands, userEvent } from 'vitest/browser';
import { PASSWORD } from '../../../dev/data/accounts';
import { renderPage } from '../../../dev/testing/render';
import { backendProvider } from '../../backend/backend';
import { connectBackend, type ConnectedBackend } from '../../backend/connect';
import { override } from '../../core/state/provider';
import { linksProvider } from '../../platform/links';
import { rootNavigatorProvider } from '../../ui/navigation/context';
import { snackBarsProvider } from '../../ui/navigation/snack-bars';
import { AuthLandingScreen } from './AuthLandingScreen';
import { ChooseUsernameScreen } from './ChooseUsernameScreen';
import { NewPasswordScreen } from './NewPasswordScreen';
import { authFlowProvider } from './session/auth-flow';
import { sessionProvider } from './session/session';

/**
 * Filled by open and emptied after each test.
 */
const endings: (() => void)[] = [];
afterEach(() => {
  // splice(0) takes the endings out of the list as it hands them over, so a later test doesn't run
  // them a second time.
  for (const end of endings.splice(0)) end();
});

/** The page in an app with a backend of its own. */
async function open(page: ReactNode) {
  const url = await commands.startBackend({ seed: ['accounts'] });
  // Filled when backendProvider is first read, and kept from then on. If the page never reads it,
  // there is nothing to close at the end.
  let backend: ConnectedBackend | undefined;
  let openedUrl = '';
  const { screen, container } = await renderPage(page, {
    overrides: [
      override(
        backendProvider,
        () => (backend ??= connectBackend({ url, key: 'public-key', mode: 'app' })),
      ),
      override(linksProvider, () => ({
        // Keeps the address instead of leaving the page. A test hands it to follow later, when it
        // has decided how the visit ends.
        open: async (address) => {
          openedUrl = address;
          return true;
        },
        incoming: { listen: () => () => {} },
      })),
    ],
  });
  container.read(sessionProvider); // As the app does, which shows its first page by it.
  // The connection is closed before the container that handed it out is disposed of.
  endings.push(() => {
    backend?.close();
    container.dispose();
  });
  // Posts to the control paths of the started backend. Some names set up what it does next, such
  // as 'answer' and 'oauth'; others ask it for something, such as 'mails'.
  const turn = async (name: string, body?: unknown): Promise<unknown> => {
    const answer = await fetch(`${url}/_dev/${name}`, {
      method: 'POST',
      body: JSON.stringify(body ?? {}),
    });
    return answer.json();
  };
  // The backend opens the link and says where it leads to, and that location is given to the app
  // as a callback. The backend must be connected by then, as the exclamation mark assumes.
  const follow = async (address: string): Promise<void> => {
    const { location } = (await turn('open', { url: address })) as { readonly location: string };
    await backend!.auth.callbacks.receive(location);
  };
  // Takes the last match. The landing page and the sign-up page both have a button 'Create
  // account', and the one that was opened later is meant.
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).last().click();
  return {
    screen,
    container,
    auth: () => container.read(backendProvider).auth,
    readSession: () => container.read(sessionProvider),
    turn,
    follow,
    press,
    // A function, because the address is set only after open has returned; a plain value would
    // stay empty.
    readOpenedUrl: () => openedUrl,
  };
}

test('a newcomer is led to what is wrong, and signs up with the keyboard alone', async () => {
  const { screen, press, readSession, turn } = await open(<AuthLandingScreen />);
  await press('Create account');
  const username = screen.getByLabelText('Username');
  await username.click();
  // The field drops the accented letter, the space and the exclamation mark, which leaves
  // 'JosTomasGK'. Enter moves on to the address and doesn't submit the form.
  await userEvent.keyboard('José TomasGK!{Enter}');
  await expect.element(username).toHaveValue('JosTomasGK');
  await expect.element(screen.getByLabelText('Email')).toHaveFocus();
  // This name belongs to a seeded account. While it is typed, only the neutral note appears; the
  // error comes with the press on the button.
  await userEvent.fill(username, 'tomasGK');
  await expect.element(screen.getByText('Visible to your friends')).toBeVisible();
  await press('Create account');
  // Username and address are both wrong here, and the focus goes to the first of them.
  await expect.element(username).toHaveFocus();
  await expect.element(username).toHaveAccessibleDescription('That name is already taken.');
  await expect.element(screen.getByLabelText('Email')).toBeInvalid();

  await userEvent.fill(username, 'Newcomer');
  await expect.element(screen.getByText('Username available')).toBeVisible();
  // The browser then sends the call again, by itself.
  await turn('answer', { kind: 'auth', name: 'user', cut: 'after' });
  // The focus is still in the username field, so the first Enter leads to the address, the second
  // to the password, and the third submits.
  await userEvent.keyboard('{Enter}new@quorvel.example{Enter} long enough {Enter}');
  // The address isn't confirmed yet, so the session has it as newEmail and not as email.
  await expect.poll(readSession).toMatchObject({ newEmail: 'new@quorvel.example' });
  // If the browser submitted the form by itself, the fields could end up in the page's address,
  // and the password with them.
  expect(location.href).not.toContain('long');
});

test('who looks at the typed password goes on typing it', async () => {
  const { screen, press } = await open(<NewPasswordScreen />);
  const password = screen.getByLabelText('New password', { exact: true });
  await password.click();
  await userEvent.keyboard('quor');
  // Both password fields have such a button; the first belongs to the field being typed in.
  await screen.getByRole('button', { name: 'Show password' }).first().click();
  // Typed without another click, so the focus and the caret must both have survived the switch.
  // With the caret back at the start, the value would be 'velquor'.
  await userEvent.keyboard('vel');
  await expect.element(password).toHaveValue('quorvel');
  await press('Hide password');
  await expect.element(password).toHaveFocus();
});

test('somebody with an unconfirmed address gets the mail again, and gets in once it is opened', async () => {
  const { screen, press, turn, follow, readSession } = await open(<AuthLandingScreen />);
  await press('Continue with email');
  // The spaces around the address check that it is trimmed before it is sent.
  await userEvent.fill(screen.getByLabelText('Email'), ' brunalopes@quorvel.example ');
  // With a wrong password, even an unconfirmed address gets the plain refusal. The button for
  // another mail comes only with the right password.
  await userEvent.fill(screen.getByLabelText('Password', { exact: true }), 'wrong');
  await press('Sign in');
  await expect.element(screen.getByRole('alert')).toHaveTextContent('Wrong email or password.');
  await userEvent.fill(screen.getByLabelText('Password', { exact: true }), PASSWORD);
  await press('Sign in');
  await press('Resend verification');
  await expect.element(screen.getByRole('heading', { name: 'Check your email' })).toBeVisible();
  // The mail has just gone out, so the next one has to wait for the countdown.
  await expect.element(screen.getByText(/^Resend in \d+ s$/).last()).toBeDisabled();
  // Pressed before the link was opened, this must say so and leave the user on the page.
  await press("I've verified, sign in");
  await expect.element(screen.getByText("It doesn't show as verified yet.")).toBeVisible();

  const mails = (await turn('mails')) as { readonly link: string }[];
  // Takes the last mail in the list and opens its link, as the user would in a mail app.
  await follow(mails.at(-1)!.link);
  await press("I've verified, sign in");
  await expect.poll(readSession).toMatchObject({ email: 'brunalopes@quorvel.example' });
});

test('a refusal in the browser brings the user back to Discord’s screen, and only that far', async () => {
  const { screen, container, press, turn, follow, readOpenedUrl, readSession } = await open(
    <AuthLandingScreen />,
  );
  const navigator = container.read(rootNavigatorProvider);
  await press('Continue with Discord');
  await press('Authorize on Discord');
  await expect.element(screen.getByRole('progressbar', { name: 'Connecting' })).toBeVisible();
  // Set before follow opens the address, because the backend needs to know by then how the visit
  // should end.
  await turn('oauth', { provider: 'discord', error: 'provider_email_needs_verification' });
  await follow(readOpenedUrl());
  await expect
    .element(screen.getByRole('alert'))
    .toHaveTextContent('Discord didn’t provide a verified email.');
  // The list holds the pages pushed above the first one. One entry means that the connecting page
  // is gone and Discord's page is still there.
  await expect.poll(() => navigator.entries.length).toBe(1);

  await press('Authorize on Discord');
  // A new try takes the message of the last one away.
  await expect.element(screen.getByRole('alert')).not.toBeInTheDocument();
  await turn('oauth', { provider: 'discord', account: 'Nox' });
  // The second press has opened an address again, so it is read anew here.
  await follow(readOpenedUrl());
  await expect.poll(readSession).toMatchObject({ email: 'nox@quorvel.example' });
});

test('a link that comes when no screen waits for it says how it ended; nothing else follows the user out', async () => {
  const { screen, container, press, auth, turn } = await open(<AuthLandingScreen />);
  await press('Continue with email');
  await userEvent.fill(screen.getByLabelText('Email'), 'tomasgk@quorvel.example');
  await userEvent.fill(screen.getByLabelText('Password', { exact: true }), 'wrong');
  await press('Sign in');
  await expect.element(screen.getByText('Wrong email or password.')).toBeVisible();
  // Holds the next sign-in back for two seconds, so that the user can leave while it is still
  // running.
  await turn('answer', { kind: 'auth', name: 'token', delayMs: 2000 });
  await press('Sign in');
  await press('Back');
  // Waits until the flow is free again. Otherwise the link below would arrive in the middle of the
  // abandoned sign-in.
  await expect.poll(() => container.read(authFlowProvider).isBusy).toBe(false);
  const link = 'com.shardfall.quorvel://login-callback?error=access_denied&error_code=otp_expired';
  await expect.element(screen.getByRole('heading', { name: 'Sign in' })).not.toBeInTheDocument();
  // Goes straight to the auth service, with no page waiting for the result, so the message has to
  // appear outside a form.
  await auth().handleCallback(link);
  await expect.element(screen.getByText('The link expired or was already used.')).toBeVisible();
  // A higher id would mean that another message came before this one, such as the wrong password
  // of the sign-in that was left.
  expect(container.read(snackBarsProvider).current?.id, 'the first message of all').toBe(1);
});

test('only a name closes the screen that asks for one', async () => {
  const { screen, container, press, auth } = await open(<p>home</p>);
  await auth().signInWithPassword('nameless@quorvel.example', PASSWORD);
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push(<ChooseUsernameScreen />);
  // Also the name of an existing account, so the first 'Continue' below is refused.
  await userEvent.fill(screen.getByLabelText('Username'), 'ModMarta');
  // Going back must not close the page: the next step still needs its button.
  navigator.handleBack();
  await press('Continue');
  await expect
    .element(screen.getByRole('alert'))
    .toHaveTextContent('That name is already taken. Try another one.');
  await userEvent.fill(screen.getByLabelText('Username'), 'Nameful');
  await press('Continue');
  // The page underneath isn't an entry, so an empty list means that the name screen has closed.
  await expect.poll(() => navigator.entries).toEqual([]);
});

test('a new password is asked for twice, and then the screen is done', async () => {
  const { screen, container, press, auth } = await open(<p>home</p>);
  await auth().signInWithPassword('tomasgk@quorvel.example', PASSWORD);
  void container.read(rootNavigatorProvider).push(<NewPasswordScreen />);
  const [first, second] = ['New password', 'Repeat password'].map((name) =>
    screen.getByLabelText(name, { exact: true }),
  );
  await userEvent.fill(first!, 'another one');
  // Differs from the first by the space at the end alone, so the two are compared without
  // trimming.
  await userEvent.fill(second!, 'another one ');
  await press('Save password');
  await expect.element(second!).toHaveAccessibleDescription('Passwords don’t match.');
  await userEvent.fill(second!, 'another one');
  await press('Save password');
  await expect.element(screen.getByText('Password updated.')).toBeVisible();
  // Needs no expect: if the new password weren't accepted, the rejected call would fail the test.
  await auth().signInWithPassword('tomasgk@quorvel.example', 'another one');
});
