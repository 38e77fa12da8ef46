/*
 * Tests the simulated phone through the app's own providers, in containers that take the phone's
 * overrides. They cover how calls end, what app and panel share, how early codes wait for a
 * listener, and which calls count as breaches. Each test starts a new phone, so no outcome, file
 * or breach carries over.
 */
import { expect, test } from 'vitest';
import { Container } from '../../src/core/state/container';
import {
  channelsProvider,
  MissingHandlerError,
  PlatformError,
  type Channels,
} from '../../src/platform/channels';
import { filesProvider } from '../../src/platform/files';
import { preferencesProvider } from '../../src/platform/preferences';
import { SimulatedPhone, type Outcome } from './simulated-phone';

const capture = 'lobby/capture/control';

// Each row gives an outcome and what the call should end with, a value or the class of an error.
// The late one waits a millisecond and then follows its inner end to false; undefined leaves the
// usual answer.
test.each<[string, Outcome | undefined, unknown]>([
  ['an answer', undefined, true],
  ['null', { value: null }, null],
  ['no handler', 'noHandler', MissingHandlerError],
  ['a platform error', { error: 'denied' }, PlatformError],
  ['a late answer', { afterMs: 1, end: { value: false } }, false],
])('a call ends with %s', async (_name, outcome, expected) => {
  const { phone, container } = start();
  phone.answer(capture, 'hasUsageAccess', outcome);
  // A rejection is turned into its error's class, so one comparison serves both values and errors.
  const end = container
    .read(channelsProvider)
    .invoke(capture, 'hasUsageAccess')
    .catch((error: Error) => error.constructor);
  expect(await end).toBe(expected);
});

test('app and panel share preferences and files, and the panel follows the room', async () => {
  const { phone, container: app } = start();
  // A second page on the same phone. Its start makes it the panel.
  const panel = new Container({
    overrides: phone.overrides({ roomId: 'room-1', code: 'ABCDEFGH' }),
  });
  const channels = panel.read(channelsProvider);
  // The app has no start, so its getConfig gives null where the panel's gives the room and code.
  expect(await app.read(channelsProvider).invoke('quorvel/room_panel', 'getConfig')).toBeNull();
  expect(await channels.invoke('quorvel/room_panel', 'getConfig')).toEqual({
    roomId: 'room-1',
    code: 'ABCDEFGH',
  });

  // Before the panel handles calls: the newest waits for it.
  phone.captureCode('OLDCODES');
  // Replaces the code still waiting, so the panel hears NEWCODES and not OLDCODES.
  phone.captureCode('NEWCODES');
  const heard: unknown[] = [];
  channels.handleCalls('quorvel/room_panel', (method, argument) => {
    heard.push([method, argument]);
    return null;
  });
  // Written by the app, yet the panel is told of the new room and reads the same value below.
  await app.read(preferencesProvider).set('active_room_id', 'room-2');
  expect(heard).toEqual([
    ['codeCaptured', 'NEWCODES'],
    ['roomChanged', 'room-2'],
  ]);
  expect(await panel.read(preferencesProvider).get('active_room_id')).toBe('room-2');

  const files = panel.read(filesProvider);
  const path = `${await files.supportFolder()}/updates/part`;
  await files.write(path, new Uint8Array([1, 2]));
  await files.append(path, new Uint8Array([3, 255]));
  // The file holds 1, 2, 3, 255 after the append, so two bytes from offset 1 are 2 and 3.
  expect(await app.read(filesProvider).read(path, { start: 1, length: 2 })).toEqual(
    new Uint8Array([2, 3]),
  );
  await expect(files.read(`${path}2`)).rejects.toMatchObject({ code: 'missing' });
});

test('a code that starts the app waits for it, and later ones come at once', async () => {
  const { phone, container } = start();
  const codes: unknown[] = [];
  phone.captureCode('ABCDEFGH', 'link');
  const stop = container.read(channelsProvider).events('lobby/capture/codes').listen(hear);
  // Polls, since the waiting code need not arrive within the call to listen.
  await expect.poll(() => codes).toEqual(['link:ABCDEFGH']);
  phone.captureCode('HGFEDCBA');
  // Stops right after the second code without awaiting anything, so that code must have come
  // during captureCode itself.
  stop();
  expect(codes).toEqual(['link:ABCDEFGH', 'HGFEDCBA']);

  function hear(code: unknown): void {
    codes.push(code);
  }
});

// Each row breaks the contract in one way, from an unknown name to an argument or a moment that
// doesn't fit.
test.each<[string, (channels: Channels) => Promise<unknown>]>([
  ['an unknown channel', (channels) => channels.invoke('lobby/unknown', 'go')],
  ['an unknown method', (channels) => channels.invoke(capture, 'go')],
  ['a missing argument', (channels) => channels.invoke('lobby/game/launcher', 'openInvite')],
  ['capture without the preferences', (channels) => channels.invoke(capture, 'startCapture')],
  [
    'an unfinished package',
    (channels) => channels.invoke('lobby/update', 'install', { path: '/updates/quorvel.apk.part' }),
  ],
])('the phone reports %s', async (_name, invoke) => {
  const { phone, container } = start();
  // Whether the call fails doesn't matter here, only that it leaves exactly one breach.
  await invoke(container.read(channelsProvider)).catch(() => {});
  expect(phone.breaches).toHaveLength(1);
});

function start(): { phone: SimulatedPhone; container: Container } {
  const phone = new SimulatedPhone();
  return { phone, container: new Container({ overrides: phone.overrides() }) };
}
