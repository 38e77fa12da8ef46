import { readText, type Preferences } from '../../platform/preferences';
import { encodeBase64Url } from '../base64';

/** The backend refuses shorter secrets. */
const MIN_SECRET_LENGTH = 32;
/** Beyond all guessing, and 43 characters when written out. */
const SECRET_BYTES = 32;

/**
 * What proves to the backend that a device id is ours. It stays in the preferences, where the native services read it,
 * and must never reach a log.
 */
export async function loadDeviceSecret(preferences: Preferences): Promise<string> {
  const stored = await readText(preferences, 'device_secret');
  if (stored !== undefined && stored.length >= MIN_SECRET_LENGTH) return stored;
  const secret = encodeBase64Url(crypto.getRandomValues(new Uint8Array(SECRET_BYTES)));
  await preferences.set('device_secret', secret);
  return secret;
}
