/*
 * Runs the push service against a faked phone and a faked backend, and checks which backend calls
 * and which requests to the shell come out. Each test gets a container of its own from
 * `createService`, so tokens, listeners and pending requests don't pass from one test to the next.
 * `call` records what is sent to the backend, while the two pending request providers show where a
 * tap leads.
 */
import { expect, test, vi } from 'vitest';
import { backendProvider, type Backend } from '../../../backend/backend';
import {
  pendingNewsTabRequestProvider,
  pendingPushOpenProvider,
} from '../../../core/requests/shell-requests';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { Emitter } from '../../../core/stream';
import { languageSelectionProvider } from '../../../l10n/language';
import {
  pushMessagesProvider,
  type PushData,
  type PushMessages,
  type PushPermission,
} from '../../../platform/push-messages';
import { pushServiceProvider } from './push-service';

function createService({
  permission = 'authorized' as PushPermission,
  initial = undefined as PushData | undefined,
} = {}) {
  const opened = new Emitter<PushData>();
  const refreshedTokens = new Emitter<string>();
  const messages: PushMessages = {
    initialize: async () => {},
    requestPermission: vi.fn(async () => permission),
    readPermission: async () => permission,
    token: vi.fn(async () => 'token 1'),
    refreshedTokens,
    opened,
    initialMessage: async () => initial,
  };
  const call = vi.fn<Backend['call']>(async () => undefined);
  const container = new Container({
    overrides: [
      override(pushMessagesProvider, () => messages),
      override(backendProvider, () => ({ call }) as unknown as Backend),
    ],
  });
  return {
    container,
    messages,
    opened,
    refreshedTokens,
    call,
    service: container.read(pushServiceProvider),
  };
}

test('registers the token with the language, and again when either changes', async () => {
  const { service, call, refreshedTokens, container } = createService();
  const selection = container.read(languageSelectionProvider.notifier);
  await selection.choose('en');
  await service.startAndRegister();
  const registered = (p_token: string, p_language: string) => [
    'register_push_device',
    { p_token, p_language, p_build: 103 },
  ];
  // The second, equal choice leaves the effective language as it was, so the listener sends
  // nothing. An extra call would break the exact list below.
  await selection.choose('pt-BR');
  await selection.choose('pt-BR');
  await expect.poll(() => call.mock.calls.length).toBe(2);
  refreshedTokens.emit('token 2');
  await expect.poll(() => call.mock.calls.length).toBe(3);
  expect(call.mock.calls).toEqual([
    registered('token 1', 'en'),
    registered('token 1', 'pt-BR'),
    registered('token 2', 'pt-BR'),
  ]);
  await service.unregister();
  expect(call.mock.lastCall).toEqual(['unregister_push_device', { p_token: 'token 2' }]);
});

test('a refused permission needs no token, and can be granted later', async () => {
  const { service, call, messages } = createService({ permission: 'denied' });
  await service.startAndRegister();
  expect(messages.token).not.toHaveBeenCalled();
  // `readPermission` still answers `denied`. The start before succeeded without a token, so this
  // request is no first start: it asks through `requestPermission`, then fetches the token and
  // registers once.
  vi.mocked(messages.requestPermission).mockResolvedValue('authorized');
  expect(await service.requestPermission()).toBe(true);
  expect(call).toHaveBeenCalledTimes(1);
});

// The failed start clears `#starting`, so the first request runs the whole start again and then
// registers. The second finds `#isRegistered` set and sends nothing, which leaves one call.
test('a phone that failed to start is registered once the user asks for messages', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const { service, call, messages } = createService();
  vi.mocked(messages.requestPermission).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await service.startAndRegister();
  expect(call).not.toHaveBeenCalled();
  expect(await service.requestPermission()).toBe(true);
  expect(await service.requestPermission()).toBe(true);
  expect(call.mock.calls.map(([name]) => name)).toEqual(['register_push_device']);
});

test('a sign-out in the middle of a registration has the last word', async () => {
  const { service, call } = createService();
  const arrived: string[] = [];
  let arrive = (): void => {};
  call.mockImplementation(async (name) => {
    // Holds the registration open until the test calls `arrive`. Names are recorded after that, so
    // `arrived` has the order of arrival and not that of sending.
    if (name === 'register_push_device') await new Promise<void>((resolve) => (arrive = resolve));
    arrived.push(name);
    return undefined;
  });
  void service.startAndRegister();
  // Until the backend has been called, `arrive` is still the empty function and would release
  // nothing.
  await expect.poll(() => call.mock.calls.length).toBe(1);
  const unregistering = service.unregister();
  // Gives an `unregister` that didn't wait for the registration a turn to arrive first, which the
  // order below would reveal.
  await Promise.resolve();
  arrive();
  await unregistering;
  expect(arrived).toEqual(['register_push_device', 'unregister_push_device']);
});

test('a tap counts once, also when the start failed halfway and was run again', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const { service, opened, messages, container } = createService({ initial: { type: 'guide' } });
  vi.mocked(messages.token).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await service.startAndRegister();
  expect(container.read(pendingPushOpenProvider)).toEqual({ target: 'guides' });
  // Emptied so that a repeat of the initial message by the second start would show.
  container.read(pendingPushOpenProvider.notifier).set(undefined);
  await service.startAndRegister();
  expect(container.read(pendingPushOpenProvider)).toBeUndefined();
  const heard = vi.fn();
  container.listen(pendingPushOpenProvider, heard);
  opened.emit({ type: 'live' });
  expect(heard).toHaveBeenCalledTimes(1);
});

// The type goes before the channel: the first row carries `news`, yet opens only the live target.
// Types are matched exactly, so `Live` is unknown and the message falls back to its channel, where
// ` Balance ` is trimmed and lowercased to `balance`. `promo` is no known channel and requests
// nothing.
test.each<[PushData, object | undefined, string | undefined]>([
  [
    { type: 'live', channel_id: 'c', channel: 'news' },
    { target: 'live', channelId: 'c' },
    undefined,
  ],
  [{ type: 'mention', room_slug: 's' }, { target: 'mention', roomSlug: 's' }, undefined],
  [{ type: 'app_update' }, { target: 'update' }, undefined],
  [{ type: 'Live', channel: ' Balance ' }, undefined, 'balance'],
  [{ channel: 'promo' }, undefined, undefined],
])('%j leads to %j or %s', async (data, target, channel) => {
  const { service, opened, container } = createService();
  await service.startAndRegister();
  opened.emit(data);
  expect(container.read(pendingPushOpenProvider)).toEqual(target);
  expect(container.read(pendingNewsTabRequestProvider)).toBe(channel);
});
