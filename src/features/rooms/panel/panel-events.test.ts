/*
 * Drives the handler that RoomPanelEvents hands to a stub channel, first with nobody listening and
 * then with listeners on both streams, so one run covers keeping and passing on.
 */
import { expect, test } from 'vitest';
import { Emitter } from '../../../core/stream';
import type { Channels, ChannelValue } from '../../../platform/channels';
import { RoomPanelEvents } from './panel-events';

test('tells of rooms and codes, and keeps the newest code until somebody listens', () => {
  let call!: Parameters<Channels['handleCalls']>[1];
  const events = new RoomPanelEvents({
    invoke: async () => null,
    events: () => new Emitter<ChannelValue>(),
    handleCalls: (_channel, handle) => {
      call = handle;
      return () => {};
    },
  });
  // The second code replaces this one, and the blank one is dropped after trimming.
  call('codeCaptured', 'OLDERONE');
  call('codeCaptured', ' ABCDEFGH ');
  call('codeCaptured', '  ');
  expect(events.takePendingCode()).toBe('ABCDEFGH');
  expect(events.takePendingCode()).toBeUndefined();

  const heard: string[] = [];
  events.roomIds.listen((roomId) => heard.push(`room ${roomId}`));
  events.codes.listen((code) => heard.push(code));
  call('roomChanged', ' r1 ');
  // A number is no text, so it reads as empty.
  call('roomChanged', 7);
  call('codeCaptured', 'QWERTYUI');
  expect(call('somethingElse', null)).toBeNull();
  expect(heard).toEqual(['room r1', 'room ', 'QWERTYUI']);
  expect(events.takePendingCode()).toBeUndefined();
});
