/*
 * Asks the native layer for the installed version and checks the answer field by field, since its
 * shape is not known beforehand. A native failure or an answer without a usable name gives the
 * fixed fallback, while other errors go on to the caller.
 */
import {
  channelsProvider,
  isNativeFailure,
  type ChannelValue,
  type Channels,
} from '../../platform/channels';
import { asyncProvider } from '../state/async';

/** The installed package's version. */
export interface AppInfo {
  readonly versionName: string;
  readonly versionCode: string;
}

/** What the app takes itself for where the phone doesn't say. */
const FALLBACK: AppInfo = { versionName: '1.0.39', versionCode: '103' };

export async function readAppInfo(channels: Channels): Promise<AppInfo> {
  try {
    return parseAppInfo(await channels.invoke('lobby/settings/system', 'appInfo'));
  } catch (error) {
    if (isNativeFailure(error)) return FALLBACK;
    throw error;
  }
}

export const appInfoProvider = asyncProvider('appInfo', (ref) =>
  readAppInfo(ref.watch(channelsProvider)),
);

function parseAppInfo(answer: ChannelValue): AppInfo {
  if (typeof answer !== 'object' || answer === null || Array.isArray(answer)) return FALLBACK;
  const { versionName, versionCode } = answer as { readonly [key: string]: ChannelValue };
  if (typeof versionName !== 'string' || versionName === '') return FALLBACK;
  // A missing code doesn't cost the name: it becomes an empty text, while a number such as 7
  // becomes '7'.
  const code =
    typeof versionCode === 'number' || typeof versionCode === 'string' ? versionCode : '';
  return { versionName, versionCode: String(code) };
}
