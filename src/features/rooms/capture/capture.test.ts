/*
 * Runs the capture service, the bridge and the launcher against a scripted phone. Each test gives
 * createPhone a table of answers, and the container it returns holds the real providers except for
 * channels, preferences and environment. A call travels from the code under test to the fake
 * invoke, which notes the method and then answers, rejects or stays silent. The tests compare what
 * the caller gets and, for the capture service, which methods were called in which order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { environmentProvider } from '../../../core/environment';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import {
  channelsProvider,
  MissingHandlerError,
  noChannels,
  PlatformError,
  type ChannelValue,
} from '../../../platform/channels';
import { MemoryPreferences, preferencesProvider } from '../../../platform/preferences';
import { enableCapture, isCaptureEnabled } from './capture-service';
import { gameControlBridgeProvider } from './game-control-bridge';
import { gameLauncherProvider } from './game-launcher';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Keyed by method alone, whatever the channel. A method left out stands for a phone without that
 * handler.
 */
type Answers = Readonly<Record<string, () => ChannelValue | Promise<ChannelValue>>>;

function createPhone(answers: Answers) {
  const calls: string[] = [];
  const preferences = new MemoryPreferences();
  const invoke = async (channel: string, method: string): Promise<ChannelValue> => {
    // Noted before anything can throw, so a call that fails counts too, as in the row with no
    // answers at all.
    calls.push(method);
    const keys = await preferences.keys();
    // A result of 'started' therefore also proves that the three keys were stored before the
    // service was called.
    if (method === 'startCapture' && !NEEDED_BY_SERVICE.every((key) => keys.includes(key)))
      throw new PlatformError('start', 'The service does not know the backend');
    const answer = answers[method];
    if (answer === undefined) throw new MissingHandlerError(`${channel} ${method}`);
    return answer();
  };
  const container = new Container({
    overrides: [
      override(channelsProvider, () => ({ ...noChannels, invoke })),
      override(preferencesProvider, () => preferences),
      override(environmentProvider, () => ({ backendUrl: 'url', publishableKey: 'key' })),
    ],
  });
  return { container, calls };
}

/**
 * Declared below createPhone, which works because invoke reads it only when called, after the
 * module has run.
 */
const NEEDED_BY_SERVICE = ['supabase_url', 'supabase_key', 'device_id'];

test.each<[string, Answers, string, string[]]>([
  [
    'starts with the permission',
    { hasOverlayPermission: () => true, startCapture: () => null },
    'started',
    ['hasOverlayPermission', 'startCapture'],
  ],
  [
    'asks for the permission first',
    { hasOverlayPermission: () => null, requestOverlayPermission: () => null },
    'permissionMissing',
    ['hasOverlayPermission', 'requestOverlayPermission'],
  ],
  [
    'gives up on a service that does not answer',
    { hasOverlayPermission: () => true, startCapture: () => new Promise(() => {}) },
    'failed',
    ['hasOverlayPermission', 'startCapture'],
  ],
  ['fails where there is no such phone', {}, 'failed', ['hasOverlayPermission']],
])('the capture %s', async (_, answers, outcome, methods) => {
  const { container, calls } = createPhone(answers);
  // Not awaited yet: in the row whose startCapture never settles, the fake clock has to move
  // first, or the test would hang here.
  const start = enableCapture(container);
  await vi.advanceTimersByTimeAsync(8000);
  expect(await start).toBe(outcome);
  expect(calls).toEqual(methods);
  expect(await isCaptureEnabled(container)).toBe(outcome === 'started');
});

test('only what the phone itself can not do is forgiven', async () => {
  // The rejection is made when the phone is asked. Made during the setup, it would have no handler
  // yet.
  const fail = (error: Error) => () => Promise.reject(error);
  const refusing = createPhone({ resendGameState: fail(new PlatformError('vpn', 'off')) });
  const bridge = refusing.container.read(gameControlBridgeProvider);
  await bridge.resendGameState();
  // Same phone, but this method has no answer, and isVpnActive lets the error through where
  // resendGameState swallows it.
  await expect(bridge.isVpnActive()).rejects.toThrow(MissingHandlerError);
  const broken = createPhone({ resendGameState: fail(new RangeError('broken')) });
  await expect(broken.container.read(gameControlBridgeProvider).resendGameState()).rejects.toThrow(
    RangeError,
  );
});

// The first three rows go through parseGameLaunchResult, where the key must match exactly,
// capitals included. The last one throws MissingHandlerError, which the launcher turns into
// 'unavailable'.
test.each<[Answers, string]>([
  [{ openGame: () => 'opened_room' }, 'openedRoom'],
  [{ openGame: () => 'OPENED_ROOM' }, 'unavailable'],
  [{ openGame: () => null }, 'unavailable'],
  [{}, 'unavailable'],
])('starting the game gives one of the known results', async (answers, result) => {
  const { container } = createPhone(answers);
  expect(await container.read(gameLauncherProvider).openGame()).toBe(result);
});
