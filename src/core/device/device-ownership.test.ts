/*
 * Plays three accounts against one server to show who may speak for a device id. The first two
 * share a phone's preferences, so the id passes from one to the other; the third has copied the id
 * alone and is refused, then moves on to an id of its own. The steps build on each other, as the
 * server's device rows carry over from one to the next.
 */
import { expect, onTestFinished, test } from 'vitest';
import { devices } from '../../../dev/backend/areas/rooms/devices';
import { backendProvider } from '../../backend/backend';
import { startStandIn } from '../../backend/testing';
import { MemoryPreferences, preferencesProvider } from '../../platform/preferences';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { readDeviceIdentity } from './device-identity';
import { deviceCallsProvider, deviceProfileProvider, deviceSecretSyncProvider } from './providers';

test('a device id belongs to whoever knows its secret, and nobody else speaks for it', async () => {
  const { standIn, createPhone } = await startStandIn();
  // Each call signs up a new account with fresh session storage; only the given `preferences`
  // decide whether two apps are the same device.
  const openApp = async (preferences: MemoryPreferences) => {
    const backend = createPhone().start();
    const { user } = await backend.auth.signUpAnonymously();
    const container = new Container({
      overrides: [
        override(backendProvider, () => backend),
        override(preferencesProvider, () => preferences),
      ],
    });
    onTestFinished(() => container.dispose());
    const { deviceId } = await readDeviceIdentity(container);
    const readOwner = (id: string) => standIn.store.find(devices, { device_id: id })?.user_id;
    return { container, userId: user.id, deviceId, readOwner };
  };
  const preferences = new MemoryPreferences();
  const first = await openApp(preferences);
  expect(await first.container.read(deviceSecretSyncProvider).sync()).toBe(true);

  // Another account on the same phone knows the secret.
  const second = await openApp(preferences);
  expect(second.deviceId).toBe(first.deviceId);
  expect(await second.container.read(deviceSecretSyncProvider).sync()).toBe(true);
  expect(second.readOwner(first.deviceId)).toBe(second.userId);

  // Another phone has only seen the id in a room.
  const thief = await openApp(new MemoryPreferences({ device_id: first.deviceId }));
  const profile = thief.container.read(deviceProfileProvider);
  // This call goes to the backend without the retry of `callDeviceRpc`, so the refusal comes back
  // as a word and no id is replaced.
  expect(await profile.releaseDevice(thief.deviceId, 'Ana')).toBe('not_owner');
  const calls = thief.container.read(deviceCallsProvider);
  // Parameters are built anew for each try. After a refusal `sent` holds the refused id and then
  // its replacement, so the last entry is the id that the backend accepted.
  const speakAs = async (heldId: string): Promise<string> => {
    const sent: string[] = [];
    await calls.callDeviceRpc('leave_room_v2', heldId, (id) => {
      sent.push(id);
      return { p_device_id: id, p_room_id: 'a' };
    });
    return sent.at(-1)!;
  };
  const ownId = await speakAs(thief.deviceId);
  expect(thief.readOwner(ownId)).toBe(thief.userId);
  expect(thief.readOwner(first.deviceId)).toBe(second.userId);

  // That id is lost, too: whoever holds any of the three speaks with the newest.
  const { store } = standIn;
  // Giving the row to the other account makes the backend refuse `ownId` at the next call, which
  // starts a second replacement.
  store.update(devices, store.find(devices, { device_id: ownId })!, { user_id: second.userId });
  const newestId = await speakAs(ownId);
  expect(new Set([first.deviceId, ownId, newestId]).size).toBe(3);
  // The chain now leads from the first id over `ownId` to the newest, so a call with an older id
  // is sent with the newest at the first try.
  for (const heldId of [first.deviceId, ownId, newestId])
    expect(await speakAs(heldId)).toBe(newestId);
});
