/*
 * Checks how the phone's answer turns into a version and which failures the app's own version
 * covers, with channels whose invoke is replaced by each test.
 */
import { expect, test } from 'vitest';
import { readAppInfo } from './app-info';
import { MissingHandlerError, noChannels, PlatformError, type Channels } from './channels';

const answering = (invoke: Channels['invoke']): Channels => ({ ...noChannels, invoke });

// An empty name discards the whole answer, so code 210 gives way to '103', while a missing code
// keeps the name and becomes ''.
test.each([
  [
    { versionName: '2.1', versionCode: 210 },
    { versionName: '2.1', versionCode: '210' },
  ],
  [{ versionName: '2.1' }, { versionName: '2.1', versionCode: '' }],
  [
    { versionName: '', versionCode: 210 },
    { versionName: '1.0.39', versionCode: '103' },
  ],
  [null, { versionName: '1.0.39', versionCode: '103' }],
])('reads the version from %j', async (answer, info) => {
  expect(await readAppInfo(answering(async () => answer))).toEqual(info);
});

test('falls back only when the native side has failed', async () => {
  const fail = (error: Error) => readAppInfo(answering(() => Promise.reject(error)));
  expect(await fail(new MissingHandlerError())).toEqual({
    versionName: '1.0.39',
    versionCode: '103',
  });
  expect(await fail(new PlatformError('x', 'y'))).toMatchObject({ versionCode: '103' });
  // A RangeError is no native failure, so it has to reach the caller.
  await expect(fail(new RangeError('broken bridge'))).rejects.toThrow(RangeError);
});
