import { provider } from '../core/state/provider';
import { Emitter, mapStream, type Stream } from '../core/stream';
import { pluginEvents, type AppPlugins, type LoadAppPlugins } from './app-plugins';

export type PushPermission = 'authorized' | 'provisional' | 'denied' | 'notDetermined';

/** The data of a push message that the user tapped; all values are texts. */
export type PushData = Readonly<Record<string, string>>;

/** The phone's push service. Everything may fail where there is none. */
export interface PushMessages {
  initialize(): Promise<void>;
  requestPermission(): Promise<PushPermission>;
  readPermission(): Promise<PushPermission>;
  token(): Promise<string | undefined>;
  readonly refreshedTokens: Stream<string>;
  /** Notifications tapped while the app runs. */
  readonly opened: Stream<PushData>;
  /** The notification whose tap started the app, unless it already came as an opened one. */
  initialMessage(): Promise<PushData | undefined>;
}

const refuse = (): Promise<never> => Promise.reject(new Error('No push service'));

export const pushMessagesProvider = provider(
  'pushMessages',
  (): PushMessages => ({
    initialize: refuse,
    requestPermission: refuse,
    readPermission: refuse,
    token: refuse,
    refreshedTokens: new Emitter(),
    opened: new Emitter(),
    initialMessage: refuse,
  }),
  { keepAlive: true },
);

export function createPushMessages(loadPlugins: LoadAppPlugins): PushMessages {
  const taps = pluginEvents<{ readonly notification: { readonly data: unknown } }>(
    async (onEvent) =>
      (await loadPlugins()).PushNotifications.addListener(
        'pushNotificationActionPerformed',
        onEvent,
      ),
  );
  const refreshedTokens = new Emitter<string>();
  let registration: Promise<string> | undefined;
  return {
    initialize: async () => {
      await loadPlugins();
    },
    requestPermission: async () =>
      readPermission(await (await loadPlugins()).PushNotifications.requestPermissions()),
    readPermission: async () =>
      readPermission(await (await loadPlugins()).PushNotifications.checkPermissions()),
    token: () => {
      registration ??= loadPlugins().then((plugins) => register(plugins, refreshedTokens));
      registration.catch(() => (registration = undefined)); // The next call tries again.
      return registration;
    },
    refreshedTokens,
    opened: mapStream(taps, ({ notification }) => readData(notification.data)),
    // The plugin keeps the tap that started the app for the first listener of the opened ones.
    initialMessage: async () => undefined,
  };
}

/** The plugin tells the first token and every later one by the same event. */
async function register(
  { PushNotifications }: AppPlugins,
  refreshedTokens: Emitter<string>,
): Promise<string> {
  let latest: string | undefined;
  let settle = { resolve: (_token: string): void => {}, reject: (_error: Error): void => {} };
  const token = new Promise<string>((resolve, reject) => (settle = { resolve, reject }));
  const tokens = await PushNotifications.addListener('registration', ({ value }) => {
    if (latest !== undefined && latest !== value) refreshedTokens.emit(value);
    latest = value;
    settle.resolve(value);
  });
  const failures = await PushNotifications.addListener('registrationError', ({ error }) =>
    settle.reject(new Error(error)),
  );
  try {
    await PushNotifications.register();
    return await token;
  } catch (error) {
    await tokens.remove();
    throw error;
  } finally {
    await failures.remove();
  }
}

function readPermission({ receive }: { readonly receive: string }): PushPermission {
  if (receive === 'granted') return 'authorized';
  return receive === 'denied' ? 'denied' : 'notDetermined';
}

function readData(data: unknown): PushData {
  const texts = Object.entries(data ?? {}).filter(([, value]) => typeof value === 'string');
  return Object.fromEntries(texts) as PushData;
}
