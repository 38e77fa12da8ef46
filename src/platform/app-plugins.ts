import type { AppPlugin } from '@capacitor/app';
import type { PluginListenerHandle } from '@capacitor/core';
import type { PushNotificationsPlugin } from '@capacitor/push-notifications';
import { shareStream, type Stream } from '../core/stream';

/** What only the app needs of the phone, never the room panel, comes from Capacitor's own plugins. */
export interface AppPlugins {
  readonly App: Pick<AppPlugin, 'addListener' | 'exitApp'>;
  readonly PushNotifications: Pick<
    PushNotificationsPlugin,
    'addListener' | 'checkPermissions' | 'requestPermissions' | 'register'
  >;
}

/** They load on demand. A plugin itself must never be a promise's value: it would be asked for its "then". */
export type LoadAppPlugins = () => Promise<AppPlugins>;

/** A plugin's event as a stream. Without the plugin nothing ever comes. */
export function pluginEvents<Event>(
  subscribe: (onEvent: (event: Event) => void) => Promise<PluginListenerHandle>,
): Stream<Event> {
  return shareStream((emitter) => {
    const subscription = subscribe((event) => emitter.emit(event)).catch(() => undefined);
    return () => void subscription.then((handle) => handle?.remove());
  });
}
