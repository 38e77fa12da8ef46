/*
 * Runs the app's real overrides against a simulated phone, from one container, and checks both
 * ways to the phone: the native channels and the plugins. The steps build on each other, since
 * they share the phone's state. At the end the phone must have recorded no breaches.
 */
import { expect, test } from 'vitest';
import { connectWindow } from '../../dev/phone/android';
import { SimulatedPhone } from '../../dev/phone/simulated-phone';
import { Container } from '../core/state/container';
import { backButtonProvider } from './back-button';
import { channelsProvider } from './channels';
import { linksProvider } from './links';
import { phoneOverrides } from './phone';
import { pushMessagesProvider } from './push-messages';

test('the app on a phone talks to our native layer and, by the true bridge, to the plugins', async () => {
  const phone = new SimulatedPhone();
  phone.openLink('com.shardfall.quorvel://login-callback?code=1#end');
  const disconnect = connectWindow(phone, window);
  // `phoneOverrides` looks at `window` when it is called, so the phone has to be connected first.
  const container = new Container({ overrides: phoneOverrides() });

  const appInfo = container.read(channelsProvider).invoke('lobby/settings/system', 'appInfo');
  await expect(appInfo).resolves.toEqual({ versionName: '1.0.39', versionCode: 103 });

  const links: string[] = [];
  container.read(linksProvider).incoming.listen((link) => links.push(link));
  await expect.poll(() => links).toEqual(['com.shardfall.quorvel://login-callback?code=1#end']);

  let presses = 0;
  // The handler claims the first press alone; the second is left to the phone, which ends up
  // 'detached'.
  container.read(backButtonProvider).handle(() => ++presses === 1);
  // The plugins load asynchronously, so one early press could be missed; the poll keeps pressing
  // until two were counted.
  await expect.poll(() => (phone.pressBack(), presses)).toBeGreaterThan(1);
  await expect.poll(() => phone.state.lifeCycle).toBe('detached');

  const push = container.read(pushMessagesProvider);
  const refreshed: string[] = [];
  push.refreshedTokens.listen((token) => refreshed.push(token));
  await expect(push.readPermission()).resolves.toBe('notDetermined');
  await expect(push.requestPermission()).resolves.toBe('authorized');
  await expect(push.token()).resolves.toBe('push-token-1');
  // Comes after `token()` has resolved: only a token that differs from the one already known is
  // passed on as refreshed.
  phone.refreshPushToken('push-token-2');
  expect(refreshed).toEqual(['push-token-2']);

  phone.answer('PushNotifications', 'checkPermissions', 'noHandler');
  await expect(push.readPermission()).rejects.toMatchObject({ code: 'UNIMPLEMENTED' });
  expect(phone.breaches).toEqual([]);
  disconnect();
});
