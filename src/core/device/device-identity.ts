import { preferencesProvider, readText, type Preferences } from '../../platform/preferences';
import { asyncProvider, settled } from '../state/async';
import type { Container } from '../state/container';

/** Under which this install takes part in rooms. Everybody can see the id, so it proves nothing by itself. */
export interface DeviceIdentity {
  readonly deviceId: string;
  readonly nick: string;
}

/** This install's identity, made on its first use. It changes when the backend refuses the id. */
export const deviceIdentityProvider = asyncProvider<DeviceIdentity>(
  'deviceIdentity',
  (ref) => loadDeviceIdentity(ref.watch(preferencesProvider)),
  { keepAlive: true },
);

/** Waits for the identity, and asks the phone once more if it failed before. */
export function readDeviceIdentity(container: Container): Promise<DeviceIdentity> {
  if (container.read(deviceIdentityProvider).state === 'failed')
    container.invalidate(deviceIdentityProvider);
  return settled(container, deviceIdentityProvider);
}

export async function loadDeviceIdentity(preferences: Preferences): Promise<DeviceIdentity> {
  const deviceId = await readText(preferences, 'device_id');
  return deviceId ? describeDevice(preferences, deviceId) : rotateDeviceIdentity(preferences);
}

/** Makes and stores a new id; a stored nick stays. */
export async function rotateDeviceIdentity(preferences: Preferences): Promise<DeviceIdentity> {
  const deviceId = crypto.randomUUID();
  await preferences.set('device_id', deviceId);
  return describeDevice(preferences, deviceId);
}

export function defaultPlayerNick(deviceId: string): string {
  return `Jugador-${deviceId.slice(0, 6).toUpperCase()}`;
}

async function describeDevice(preferences: Preferences, deviceId: string): Promise<DeviceIdentity> {
  const nick = await readText(preferences, 'nick');
  return { deviceId, nick: nick ?? defaultPlayerNick(deviceId) };
}
