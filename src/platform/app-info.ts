/*
 * Asks the native layer for the installed version and checks the untyped answer; a native failure
 * or an answer without a usable name gives the app's own version, and other errors pass on.
 */
import { appVersion } from '../core/app-version';
import { asRecord } from '../core/json';
import { asyncProvider } from '../core/state/async';
import { channelsProvider, isNativeFailure, type Channels } from './channels';

/** The installed package's version. */
export interface AppInfo {
  readonly versionName: string;
  readonly versionCode: string;
}

/** What the app takes itself for where the phone doesn't say. */
const FALLBACK: AppInfo = { versionName: appVersion.name, versionCode: appVersion.code };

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

function parseAppInfo(answer: unknown): AppInfo {
  const { versionName, versionCode } = asRecord(answer);
  // Both fields fall back together, so the phone's code is never paired with the app's own name.
  if (typeof versionName !== 'string' || versionName === '') return FALLBACK;
  // 210 and '210' both end as '210'; any other type ends as ''.
  const code =
    typeof versionCode === 'number' || typeof versionCode === 'string' ? versionCode : '';
  return { versionName, versionCode: String(code) };
}
