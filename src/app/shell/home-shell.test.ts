/*
 * Drives a `HomeShell` through its public methods and checks the outcome in the container's
 * providers, where the shell leaves requests for its tabs. Each test builds its own shell over
 * preferences in memory and a fake backend, so nothing passes from one to the next. Back presses
 * and push messages come first, then the end of a user's stay and the life cycle, and last the
 * consent flow, which decides whether waiting telemetry events move on to the stored queue.
 */
import { expect, test, vi } from 'vitest';
import { backendProvider, type Backend } from '../../backend/backend';
import { shellBackHandlerProvider } from '../../core/requests/shell-back-handler';
import {
  communityChannelRequestProvider,
  communityMessageRequestProvider,
  communityNewsTabRequestProvider,
  communityTabActiveProvider,
  contentTabActiveProvider,
  pendingContentPushProvider,
  pendingNewsTabRequestProvider,
  pendingPushOpenProvider,
  type PushTargetRequest,
} from '../../core/requests/shell-requests';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { pendingTelemetryEventsProvider } from '../../core/telemetry/pending-events';
import { MemoryPreferences, preferencesProvider } from '../../platform/preferences';
import { rootNavigatorProvider } from '../../ui/navigation/context';
import { pushRequired } from '../required-pages';
import type { AppTab } from './app-tab';
import { runTelemetryConsentFlow } from './consent-flow';
import { HomeShell } from './home-shell';

/**
 * The fake backend has just `call` and `auth`, and the cast hides that from the compiler: code
 * that starts to use another member of it fails here at run time. `call` is recorded so that a
 * test can look for telemetry being sent.
 */
function createShell(preferences = new MemoryPreferences()) {
  const call = vi.fn<Backend['call']>(async () => undefined);
  const auth = { session: { user: { id: 'u', isAnonymous: false } } };
  const container = new Container({
    overrides: [
      override(preferencesProvider, () => preferences),
      override(backendProvider, () => ({ call, auth }) as unknown as Backend),
    ],
  });
  const onReturn = vi.fn();
  const shell = new HomeShell(container, onReturn);
  // The tests look at the navigator right after a pop, without waiting for an animation.
  container.read(rootNavigatorProvider).setMotion(false);
  return { container, shell, onReturn, call, preferences };
}

// `selectTab` notes the tab that settings was opened from, here content, so two presses lead from
// settings to content and from there to the lobby. The flag for the content tab has to follow each
// change.
test('back leaves settings for the tab before it, and every other tab for the lobby', () => {
  const { shell, container } = createShell();
  shell.selectTab('content');
  expect(container.read(contentTabActiveProvider)).toBe(true);
  shell.selectTab('settings');
  shell.handleBack();
  expect(shell.state.tab).toBe('content');
  shell.handleBack();
  expect(shell.state.tab).toBe('lobby');
  expect(container.read(contentTabActiveProvider)).toBe(false);
});

test('back closes what is nearest: full screen, a page in the tab, the open channel, the tab', () => {
  const { shell, container } = createShell();
  shell.selectTab('community');
  void shell.navigators.community.push('a page');
  container.read(communityChannelRequestProvider.notifier).set('general');
  const fullScreen = container.read(shellBackHandlerProvider.notifier);
  // The handler gives the button back as part of the press it takes. If it kept the button, the
  // presses after it would end here too, and the page, the channel and the tab would never get
  // their turn.
  fullScreen.takeOver(() => container.read(shellBackHandlerProvider.notifier).giveBack(), vi.fn());
  const read = () => [
    container.read(shellBackHandlerProvider),
    shell.navigators.community.canPop,
    container.read(communityChannelRequestProvider),
    shell.state.tab,
  ];
  // The state is read after each press and not just at the end, so a press that closes two things
  // at once shows up as a wrong row.
  const steps = [1, 2, 3, 4].map(() => {
    shell.handleBack();
    return read();
  });
  expect(steps).toEqual([
    [false, true, 'general', 'community'],
    [false, false, 'general', 'community'],
    [false, false, undefined, 'community'],
    [false, false, undefined, 'lobby'],
  ]);
});

// The last column is matched in part: a key that a row leaves out isn't checked, while one given
// as undefined has to be undefined. A mention without a room falls back to 'general', and 'update'
// hands nothing over to the content tab.
test.each<[PushTargetRequest, AppTab, object]>([
  [{ target: 'mention' }, 'community', { channel: 'general', message: undefined }],
  [
    { target: 'mention', roomSlug: 'trading', messageId: 'm1' },
    'community',
    { channel: 'trading', message: 'm1' },
  ],
  [{ target: 'live', channelId: 'c' }, 'content', { content: { target: 'live', channelId: 'c' } }],
  [{ target: 'guides' }, 'content', { content: { target: 'guides' } }],
  [{ target: 'update' }, 'lobby', { content: undefined }],
])('a tapped message %j ends on the tab %s', async (request, tab, handedOver) => {
  const { shell, container } = createShell();
  shell.selectTab('settings');
  void container.read(rootNavigatorProvider).push('a room');
  void shell.navigators.content.push('a page');
  container.read(pendingPushOpenProvider.notifier).set(request);
  shell.handlePushOpen();
  // The first call has taken the request, so this one finds nothing and must leave the tab and the
  // handed-over values as they are.
  shell.handlePushOpen();
  expect(shell.state.tab).toBe(tab);
  expect(container.read(rootNavigatorProvider).canPop).toBe(false);
  // A mention resets the pages of the community tab and leaves those of content alone. 'update'
  // ends on the lobby but resets content all the same, so its page is gone there too.
  expect(shell.navigators.content.canPop).toBe(tab === 'community');
  expect({
    channel: container.read(communityChannelRequestProvider),
    message: container.read(communityMessageRequestProvider),
    content: container.read(pendingContentPushProvider),
  }).toMatchObject(handedOver);
  const { target, channelId, roomSlug } = request;
  // Without consent the tracker isn't enabled, so the event goes to the pending list, by an append
  // that the shell doesn't wait for; hence the poll. A mention without a room is reported without
  // a channel, although 'general' is what opens.
  await expect
    .poll(() => container.read(pendingTelemetryEventsProvider))
    .toEqual([
      {
        name: 'notification_opened',
        props: { target, ...((channelId ?? roomSlug) && { channel: channelId ?? roomSlug }) },
      },
    ]);
});

test('a news alert opens its channel, after a message with a target of its own', () => {
  const { shell, container } = createShell();
  container.read(pendingNewsTabRequestProvider.notifier).set('balance');
  container.read(pendingPushOpenProvider.notifier).set({ target: 'guides' });
  shell.handlePushOpen();
  expect(shell.state.tab).toBe('content');
  // One call carries out one request at most. The first took 'guides' and left the news channel
  // waiting for this one.
  shell.handlePushOpen();
  expect(shell.state.tab).toBe('community');
  expect(container.read(communityNewsTabRequestProvider)).toBe('balance');
});

test('of all that covers the tab of a tapped message, only what the user has to finish stays', () => {
  const { shell, container } = createShell();
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push('a room');
  void pushRequired(container, 'choose a name');
  void navigator.push('a sheet', { kind: 'sheet' });
  const leaveFullScreen = vi.fn();
  container.read(shellBackHandlerProvider.notifier).takeOver(leaveFullScreen, vi.fn());
  container.read(pendingPushOpenProvider.notifier).set({ target: 'guides' });
  shell.handlePushOpen();
  // The required page lay between the other two, so the room beneath it has to go as well as the
  // sheet above it.
  expect(navigator.entries.map(({ route }) => route.content)).toEqual(['choose a name']);
  expect(leaveFullScreen).toHaveBeenCalledOnce();
  expect(shell.state.tab).toBe('content');
});

test("a tab's first page may keep the back button for itself", () => {
  const { shell } = createShell();
  shell.selectTab('community');
  const onRefused = vi.fn();
  // A refused pop still counts as a handled press. Otherwise the shell would go on to its own
  // fallback and leave for the lobby with the guard in place.
  const stop = shell.navigators.community.first.addGuard({ canPop: () => false, onRefused });
  shell.handleBack();
  expect(onRefused).toHaveBeenCalledOnce();
  expect(shell.state.tab).toBe('community');
  stop();
  shell.handleBack();
  expect(shell.state.tab).toBe('lobby');
});

test('leaves nothing of a user for the next one', () => {
  const { shell, container } = createShell();
  container.read(pendingPushOpenProvider.notifier).set({ target: 'mention', messageId: 'm' });
  // Carrying out the mention fills what `end` has to empty: the community flag is set, the channel
  // becomes 'general' and the message 'm'.
  shell.handlePushOpen();
  shell.end();
  expect(container.read(communityTabActiveProvider)).toBe(false);
  expect(container.read(communityChannelRequestProvider)).toBeUndefined();
  expect(container.read(communityMessageRequestProvider)).toBeUndefined();
});

test('only a stay in the background counts as a return', () => {
  const { shell, onReturn } = createShell();
  // The first 'resumed' follows 'inactive' alone and doesn't count. The second follows 'hidden'
  // and 'paused', which together make one return.
  for (const state of ['inactive', 'resumed', 'inactive', 'hidden', 'paused', 'resumed'] as const)
    shell.onLifeCycleChanged(state);
  expect(onReturn).toHaveBeenCalledTimes(1);
});

// A stored choice outweighs the answer: with false stored, answering true changes nothing. Without
// either, nothing is stored and no event goes out. In the pushed row the message arrives while the
// question is open, so the tab reported after consent is content, and 'lobby_view' is missing.
test.each([
  {
    stored: undefined,
    answer: true,
    consent: true,
    names: ['login', 'notification_opened', 'screen_view', 'content_view'],
    pushed: true,
  },
  { stored: undefined, answer: true, consent: true, names: ['login', 'lobby_view'] },
  { stored: undefined, answer: false, consent: false, names: [] },
  { stored: undefined, answer: undefined, consent: undefined, names: [] },
  { stored: true, answer: undefined, consent: true, names: ['login', 'lobby_view'] },
  { stored: false, answer: true, consent: false, names: [] },
])('consent $stored, answered with $answer', async ({ stored, answer, consent, names, pushed }) => {
  const preferences = new MemoryPreferences(
    stored === undefined ? {} : { telemetry_consent: stored },
  );
  const { container, call, shell } = createShell(preferences);
  // An event from before the question. It shows whether the flow passes on what was waiting, as it
  // should with consent, or keeps it out of the queue.
  await container.read(pendingTelemetryEventsProvider.notifier).append('login');
  await runTelemetryConsentFlow(container, {
    isWanted: () => true,
    askConsent: async () => {
      if (pushed) container.read(pendingPushOpenProvider.notifier).set({ target: 'guides' });
      // Runs in each row, but does nothing unless the line above has set a request.
      shell.handlePushOpen();
      return answer;
    },
    trackShownTab: shell.trackShownTab,
  });
  expect(await preferences.get('telemetry_consent')).toBe(consent);
  // The queue is kept as JSON text and written at a moment the test can't await, so each poll
  // reads it afresh. A missing entry counts as an empty queue.
  const readNames = async (): Promise<string[]> => {
    const text = String((await preferences.get('telemetry_queue')) ?? '[]');
    return (JSON.parse(text) as { readonly name: string }[]).map((event) => event.name);
  };
  await expect.poll(readNames).toEqual(names);
  expect(call.mock.calls.some(([name]) => name === 'telemetry_ingest')).toBe(names.length > 0);
  container.dispose();
});
