/*
 * Tests the gate that watches over a session: its regular check, the profile check, the pages it
 * demands and what it clears at sign-out. A simulated phone and real navigation surround the gate,
 * while a fake sign-in and a table of answers stand in for the backend. Tests set up the phone and
 * the answers, start the gate, then move the fake clock and count calls or look at the open pages.
 * Nothing runs on real time, so the number of checks after a given wait is exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SimulatedPhone } from '../../../dev/phone/simulated-phone';
import type { AuthChange, BackendSession, BackendUser } from '../../backend/auth/auth';
import { backendProvider, type Backend } from '../../backend/backend';
import { environmentProvider } from '../../core/environment';
import { passwordRecoveryRequestProvider } from '../../core/requests/shell-requests';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { Emitter } from '../../core/stream';
import { lifeCycleProvider } from '../../platform/life-cycle';
import { rootNavigatorProvider } from '../../ui/navigation/context';
import { AuthGate } from './auth-gate';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * Plain strings serve as page content, so a test can compare the stack of pages without rendering
 * anything.
 */
const USERNAME_PAGE = 'choose a name';
const PASSWORD_PAGE = 'new password';

/**
 * Holds the session and announces its changes, as far as the gate needs that here. `enter` and
 * `leave` set the session before they emit, so a listener that reads `session` finds the new
 * state.
 */
class FakeAuth {
  session: BackendSession | undefined;
  readonly changes = new Emitter<AuthChange>();
  readonly callbacks = new Emitter<never>();

  readonly signOut = vi.fn(async (scope: string) => {
    // Only a local sign-out ends the session here. Other scopes are recorded by the mock and
    // change nothing.
    if (scope === 'local') this.leave();
  });

  enter(id: string, type: 'signedIn' | 'passwordRecovery' = 'signedIn'): void {
    this.session = createSession(id);
    this.changes.emit({ type, session: this.session });
  }

  leave(): void {
    this.session = undefined;
    this.changes.emit({ type: 'signedOut' });
  }
}

/**
 * The session id follows from the user id, so a repeated sign-in of `ana` gives the same session,
 * and `bea` gets another. Fields in `user` are spread last and replace the defaults, even with
 * undefined, as with the missing email of the unfinished sign-up.
 */
function createSession(id: string, user: Partial<BackendUser> = {}): BackendSession {
  const blank = { emailConfirmedAt: undefined, newEmail: undefined, identities: [], metadata: {} };
  const whole = { id, email: `${id}@quorvel.example`, isAnonymous: false, ...blank, ...user };
  return { accessToken: id, sessionId: `session of ${id}`, user: whole };
}

/** The gate on a simulated phone. The backend only answers, so that everything happens in an exact order. */
function createGate({ session }: { readonly session?: BackendSession } = {}) {
  const phone = new SimulatedPhone();
  const auth = new FakeAuth();
  auth.session = session;
  // Looked up at the time of each call, so a test can replace an answer while the gate is running.
  // By default the active session is the one on the phone, so no check finds a foreign one.
  const answers: Record<string, () => Promise<unknown>> = {
    ensure_my_profile: async () => ({ result: 'exists' }),
    my_active_session_id: async () => auth.session?.sessionId,
  };
  const calls: string[] = [];
  const call = async (name: string): Promise<unknown> => {
    calls.push(name);
    // A call without an entry, such as `register_device_secret`, is still counted and succeeds
    // with undefined.
    return answers[name]?.();
  };
  const container = new Container({
    overrides: [
      ...phone.overrides(),
      override(
        backendProvider,
        () => ({ auth, call, query: async () => [] }) as unknown as Backend,
      ),
      override(environmentProvider, () => ({ backendUrl: 'https://b', publishableKey: 'key' })),
    ],
  });
  container.read(lifeCycleProvider); // Follows the phone from here on.
  const navigator = container.read(rootNavigatorProvider);
  // Without motion, pages come and go without timers that the tests would have to wait for.
  navigator.setMotion(false);
  const gate = new AuthGate(container, {
    openChooseUsername: () => navigator.push(USERNAME_PAGE),
    openNewPassword: () => navigator.push(PASSWORD_PAGE),
  });
  return {
    phone,
    auth,
    answers,
    container,
    gate,
    navigator,
    countCalls: (name: string) => calls.filter((called) => called === name).length,
    // A getter, so it shows the pages of the moment. Tests read it as `app.pages`, because
    // destructuring it would keep the list from the start.
    get pages() {
      return navigator.entries.map(({ route }) => route.content);
    },
  };
}

/**
 * With 0 it moves no time, but lets promises and timers that are already due finish. With more, it
 * also runs the timers that fall within that span.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

test('looks after the session every 20 seconds, from the sign-in to the sign-out', async () => {
  const { gate, auth, phone, navigator, countCalls } = createGate();
  const end = gate.start();
  await pass(60_000);
  // Nobody is signed in, so a whole minute passes without a check.
  expect(countCalls('my_active_session_id')).toBe(0);
  // Stands for the page on which the user signs in. The sign-in must clear it away, which `canPop`
  // shows.
  void navigator.push('sign in');
  auth.enter('ana');
  await pass();
  expect(navigator.canPop).toBe(false);
  expect(countCalls('register_device_secret')).toBe(1);
  expect(phone.preferences.has('device_secret_ready')).toBe(true);
  await pass(40_000);
  // One check at the sign-in, one after 20 seconds and one after 40 make three.
  expect(countCalls('my_active_session_id')).toBe(3);

  void navigator.push('a room');
  auth.leave();
  await pass(60_000);
  expect(navigator.canPop).toBe(false);
  expect(phone.preferences.has('device_secret_ready')).toBe(false);
  // The sign-out closes the room, forgets the device secret's mark and stops the timer: still
  // three after another minute.
  expect(countCalls('my_active_session_id')).toBe(3);
  auth.enter('ana');
  end();
  await pass(60_000);
  // The new sign-in checks once at once, which makes four. `end` then stops the gate, so the
  // minute after it adds none.
  expect(countCalls('my_active_session_id')).toBe(4);
});

test('a registration that ends after the sign-out leaves no trace', async () => {
  const { gate, auth, answers, phone } = createGate({ session: createSession('ana') });
  // The answer takes 2 seconds and the sign-out comes after 1. By the end, at 3 seconds, the late
  // answer has arrived and must not have set the mark for a user who is gone.
  answers['register_device_secret'] = () => new Promise((resolve) => setTimeout(resolve, 2000));
  gate.start();
  await pass(1000);
  auth.leave();
  await pass(2000);
  expect(phone.preferences.has('device_secret_ready')).toBe(false);
});

test('rests in the background, and looks at once on the return', async () => {
  const { gate, auth, phone, countCalls } = createGate({ session: createSession('ana') });
  // In the background before the gate starts, so that even the first check has to wait.
  phone.goToBackground();
  gate.start();
  await pass(60_000);
  expect(countCalls('my_active_session_id')).toBe(0);
  phone.change({ lifeCycle: 'resumed' });
  await pass(20_000);
  // One check at the return and one 20 seconds later.
  expect(countCalls('my_active_session_id')).toBe(2);
  phone.goToBackground();
  auth.enter('bea');
  await pass(60_000);
  // Even a new user doesn't start the checks while the app is in the background.
  expect(countCalls('my_active_session_id')).toBe(2);
});

test('tries a failed profile check again on the next return, and not before', async () => {
  const app = createGate({ session: createSession('ana') });
  const { gate, answers, phone, countCalls } = app;
  answers['ensure_my_profile'] = () => Promise.reject(new TypeError('Failed to fetch'));
  gate.start();
  await pass(60_000);
  // The failed check isn't repeated by the clock: one call after a full minute.
  expect(countCalls('ensure_my_profile')).toBe(1);
  answers['ensure_my_profile'] = async () => ({ result: 'need_username' });
  phone.goToBackground();
  phone.change({ lifeCycle: 'resumed' });
  await pass();
  expect(app.pages).toEqual([USERNAME_PAGE]);
  phone.goToBackground();
  phone.change({ lifeCycle: 'resumed' });
  await pass();
  // The second return asks no more, since the check before it got an answer. Only the failure was
  // worth another try.
  expect(countCalls('ensure_my_profile')).toBe(2);
});

test('another user is asked for a name of their own', async () => {
  const app = createGate({ session: createSession('ana') });
  app.answers['ensure_my_profile'] = async () => ({ result: 'need_username' });
  app.gate.start();
  await pass();
  // Both users get a page with the same content, so the entry itself is kept, to tell a replaced
  // page from one that stayed.
  const first = app.navigator.top;
  app.auth.enter('bea');
  await pass();
  expect(app.pages).toEqual([USERNAME_PAGE]);
  expect(app.navigator.top).not.toBe(first);
});

test('recovery links open one page for a new password, and another user a new one', async () => {
  const app = createGate({ session: createSession('ana') });
  app.gate.start();
  app.auth.enter('ana', 'passwordRecovery');
  // The second link for the same user must not put another page on top of the first.
  app.auth.enter('ana', 'passwordRecovery');
  await pass();
  expect(app.pages).toEqual([PASSWORD_PAGE]);
  const first = app.navigator.top;
  app.auth.enter('bea', 'passwordRecovery');
  await pass();
  expect(app.pages).toEqual([PASSWORD_PAGE]);
  expect(app.navigator.top).not.toBe(first);
  // Once the page is closed, a later link for the same user may open it again. That is expected at
  // once, without letting time pass.
  app.navigator.pop();
  await pass();
  app.auth.enter('bea', 'passwordRecovery');
  expect(app.pages).toEqual([PASSWORD_PAGE]);
});

test('a recovery link may be done with before the gate is there', async () => {
  const app = createGate();
  // Requested before the gate starts and without a session, so the gate must look for a waiting
  // request and not just listen for new ones.
  app.container.read(passwordRecoveryRequestProvider.notifier).request();
  app.gate.start();
  await pass();
  expect(app.pages).toEqual([PASSWORD_PAGE]);
});

test('ends what is left of an unfinished sign-up, and notices room codes without any user', async () => {
  // An anonymous user without an email is what an unfinished sign-up leaves behind. The gate has
  // to end that session on this phone and skip the profile check.
  const user = { email: undefined, isAnonymous: true };
  const { gate, auth, phone, countCalls } = createGate({ session: createSession('new', user) });
  phone.preferences.set('capture_enabled', true);
  gate.start();
  await pass();
  expect(auth.signOut).toHaveBeenCalledWith('local');
  expect(countCalls('ensure_my_profile')).toBe(0);
  // Capturing depends on the preference and not on a user: it runs after the sign-out, with the
  // backend's address and a device id stored on the phone.
  expect(phone.state.isCapturing).toBe(true);
  expect(phone.preferences.get('supabase_url')).toBe('https://b');
  expect(phone.preferences.has('device_id')).toBe(true);
});
