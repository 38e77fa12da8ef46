import { expect, test } from 'vitest';
import { noChannels, type ChannelValue, type Channels } from '../../platform/channels';
import { readPanelConfig, waitPanelReady } from './panel-channel';

const answering = (answer: ChannelValue): Channels => ({
  ...noChannels,
  invoke: async () => answer,
});

test.each<[ChannelValue, unknown]>([
  [
    { roomId: ' room-1 ', code: ' AB12 ' },
    { roomId: 'room-1', code: 'AB12' },
  ],
  [{}, { roomId: '', code: '' }],
  [{ roomId: null }, { roomId: '', code: '' }],
  [{ roomId: 7 }, undefined],
  [{ roomId: 'room-1', code: false }, undefined],
  [null, undefined],
])('the answer %j decides between the panel and the app', async (answer, config) => {
  expect(await readPanelConfig(answering(answer))).toEqual(config);
});

test('without a phone behind it the page is the app', async () => {
  expect(await readPanelConfig(noChannels)).toBeUndefined();
});

test.each([
  [' AB12 ', 'AB12'],
  ['  ', ''],
  [null, ''],
])('the panel is ready with the code %j', async (answer, code) => {
  expect(await waitPanelReady(answering(answer))).toBe(code);
});
