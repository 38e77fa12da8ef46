/*
 * Decides which implementation stands behind each platform provider. `phoneOverrides` looks for
 * two objects on `window`, independently of each other: one gives the native channels, the other
 * the plugins. `hostOverrides` then turns what was found into a list of overrides. Without the
 * native channels, life cycle and network come from the browser instead.
 */
import { override, type Override } from '../core/state/provider';
import type { LoadAppPlugins } from './app-plugins';
import { backButtonProvider, createBackButton } from './back-button';
import { channelsProvider, noChannels, type Channels } from './channels';
import { clipboardProvider, createClipboard } from './clipboard';
import { createFiles, filesProvider } from './files';
import { BridgeChannels, type HostBridge } from './host-bridge';
import { createHttp, httpProvider } from './http';
import { createKeyboard, keyboardProvider } from './keyboard';
import { createLifeCycle, createTabLifeCycle, lifeCycleProvider } from './life-cycle';
import { createLinks, linksProvider } from './links';
import { browserNetwork, createNetwork, networkProvider } from './network';
import { createPhoneSettings, phoneSettingsProvider } from './phone-settings';
import { createPreferences, preferencesProvider } from './preferences';
import { createPushMessages, pushMessagesProvider } from './push-messages';
import { createScreen, screenProvider } from './screen';
import { createShare, shareProvider } from './share';
import { createTilt, tiltProvider } from './tilt';

declare global {
  interface Window {
    /** Put there by our native layer. */
    readonly quorvelHost?: HostBridge;
    /** Put there by Capacitor, in the app's web view alone. */
    readonly androidBridge?: object;
  }
}

/** The ports to what is really behind this page: the phone, or a plain browser that does what it can. */
export function phoneOverrides(): readonly Override[] {
  const { quorvelHost, androidBridge } = window;
  // The import runs when a port first calls `loadPlugins`, so a plain browser never fetches that
  // module. `undefined` is also the sign by which the ports know that there are no plugins.
  const loadPlugins = androidBridge === undefined ? undefined : () => import('./capacitor');
  if (quorvelHost !== undefined) return hostOverrides(new BridgeChannels(quorvelHost), loadPlugins);
  // `hostOverrides` already lists the life cycle and the network, so both appear twice here. The
  // browser's versions must stay behind the spread, as this counts on the later override winning.
  return [
    ...hostOverrides(noChannels, loadPlugins),
    override(lifeCycleProvider, createTabLifeCycle),
    override(networkProvider, () => browserNetwork),
  ];
}

/** The ports over our native layer's channels and, in the app, Capacitor's plugins. */
export function hostOverrides(
  channels: Channels,
  loadPlugins: LoadAppPlugins | undefined,
): readonly Override[] {
  // All these ports share one `channels` object. With `noChannels` they are still overridden, and
  // those that use `invokeOr` bring their own browser fallback.
  const shared = [
    override(channelsProvider, () => channels),
    override(clipboardProvider, () => createClipboard(channels)),
    override(filesProvider, () => createFiles(channels)),
    override(httpProvider, () => createHttp(channels)),
    override(keyboardProvider, () => createKeyboard(channels)),
    override(lifeCycleProvider, () => createLifeCycle(channels)),
    override(linksProvider, () => createLinks(channels, loadPlugins)),
    override(networkProvider, () => createNetwork(channels)),
    override(phoneSettingsProvider, () => createPhoneSettings(channels)),
    override(preferencesProvider, () => createPreferences(channels)),
    override(screenProvider, () => createScreen(channels)),
    override(shareProvider, () => createShare(channels)),
    override(tiltProvider, () => createTilt(channels)),
  ];
  // Back button and push messages exist only through plugins. Without them the providers keep
  // their defaults, and the push default rejects each request with 'No push service'. Links stay
  // in the shared list because `open` works without plugins; only `incoming` is then silent.
  if (loadPlugins === undefined) return shared;
  return [
    ...shared,
    override(backButtonProvider, () => createBackButton(loadPlugins)),
    override(pushMessagesProvider, () => createPushMessages(loadPlugins)),
  ];
}
