import { backendProvider } from '../../backend/backend';
import { preferencesProvider, readText } from '../../platform/preferences';
import type { Container } from '../state/container';
import { provider } from '../state/provider';
import { DeviceCalls } from './device-calls';
import {
  deviceIdentityProvider,
  readDeviceIdentity,
  rotateDeviceIdentity,
} from './device-identity';
import { DeviceNickService } from './device-nick-service';
import { DeviceProfile } from './device-profile';
import { DeviceSecretSync } from './device-secret-sync';

export const deviceCallsProvider = provider(
  'deviceCalls',
  (ref) =>
    new DeviceCalls(ref.watch(backendProvider), (refusedId) =>
      replaceDeviceId(ref.container, refusedId),
    ),
  { keepAlive: true },
);

export const deviceSecretSyncProvider = provider(
  'deviceSecretSync',
  (ref) =>
    new DeviceSecretSync({
      preferences: ref.watch(preferencesProvider),
      calls: ref.watch(deviceCallsProvider),
      readIdentity: () => readDeviceIdentity(ref.container),
    }),
  { keepAlive: true },
);

export const deviceProfileProvider = provider(
  'deviceProfile',
  (ref) => new DeviceProfile(ref.watch(backendProvider), ref.watch(deviceCallsProvider)),
  { keepAlive: true },
);

/** Runs after the account's name was put on the device, such as a new look at the account's own appearance. */
export type NickSyncReaction = (container: Container) => Promise<void>;

/** The app's start replaces it by the reactions of its features, which this folder doesn't know. */
export const nickSyncReactionsProvider = provider(
  'nickSyncReactions',
  (): readonly NickSyncReaction[] => [],
  { keepAlive: true },
);

export const deviceNickServiceProvider = provider(
  'deviceNickService',
  (ref) =>
    new DeviceNickService({
      profile: ref.watch(deviceProfileProvider),
      secretSync: ref.watch(deviceSecretSyncProvider),
      readIdentity: () => readDeviceIdentity(ref.container),
      afterSync: () => {
        for (const react of ref.container.read(nickSyncReactionsProvider))
          react(ref.container).catch(() => {});
      },
    }),
  { keepAlive: true },
);

async function replaceDeviceId(container: Container, refusedId: string): Promise<string> {
  const preferences = container.read(preferencesProvider);
  const storedId = await readText(preferences, 'device_id');
  // The app and the room panel share one id, and the other of them may have been refused first.
  const isReplaced = storedId && storedId !== refusedId;
  const deviceId = isReplaced ? storedId : (await rotateDeviceIdentity(preferences)).deviceId;
  container.invalidate(deviceIdentityProvider);
  void container.read(deviceSecretSyncProvider).sync();
  return deviceId;
}
