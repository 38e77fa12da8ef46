/*
 * Plays the system side of the phone: settings pages, updates, sharing, the keyboard, the screen
 * and the push plugin. Handlers mostly read the phone's state or change it through `phone.change`,
 * so a test can see what the app asked for, and calls without a visible effect just answer null.
 * Installing also looks into the phone's files and compares their hash with the file name. A push
 * registration answers in two steps: the call returns first, and the token follows as an event.
 */
import {
  isOneOf,
  isOptional,
  isListOf,
  isText,
  method,
  type Methods,
  type PhoneParts,
} from './method';
import { hashFile, SUPPORT_FOLDER } from './storage-methods';

/**
 * `notificationStatus` reports these ids as active whatever the permission is. The permission
 * shows in `appEnabled` alone, where a question not yet answered counts as enabled.
 */
const NOTIFICATION_CHANNELS = ['novedades', 'streaming', 'app_update', 'guides', 'mentions'];

/**
 * The null check is needed because `typeof null` is also `'object'`, and reading `path` from null
 * would throw.
 */
const isImageFile = (value: unknown): value is { readonly path: string; readonly type: string } =>
  typeof value === 'object' &&
  value !== null &&
  isText((value as { path?: unknown }).path) &&
  isOneOf('image/webp', 'image/png')((value as { type?: unknown }).type);

/** The system's settings and services, and Capacitor's plugins, which are called in the same way. */
export const systemMethods: Readonly<Record<string, Methods>> = {
  'lobby/settings/system': {
    appInfo: method({}, (_, { state }) => ({ ...state.installedVersion })),
    notificationStatus: method({}, (_, { state }) => ({
      appEnabled: state.permissions.notifications !== false,
      sdk: state.sdk,
      channels: Object.fromEntries(NOTIFICATION_CHANNELS.map((id) => [id, { state: 'active' }])),
    })),
    openChannelSettings: method({ channelId: isText }, (_, phone) =>
      phone.change({ settingsPage: 'notifications' }),
    ),
    openAppNotificationSettings: method({}, (_, phone) =>
      phone.change({ settingsPage: 'notifications' }),
    ),
  },
  'lobby/update': {
    isUnmetered: method({}, (_, { state }) => !state.isMetered),
    canInstall: method({}, (_, { state }) => state.permissions.install),
    openInstallSettings: method({}, (_, phone) => phone.change({ settingsPage: 'install' })),
    install: method({ path: isText }, async ({ path }, phone) => {
      // The captured 24 digits must be the beginning of the package's SHA-256, so the name itself
      // says what the finished file contains. Any other folder, name or upper-case digit gives no
      // match.
      const name = new RegExp(`^${SUPPORT_FOLDER}/updates/quorvel-([0-9a-f]{24})\\.apk$`).exec(
        path,
      );
      // `hashFile` throws for a missing file. Asking first turns that case into a plain refusal
      // with a reported breach.
      const hash = phone.files.has(path) ? await hashFile(phone, path) : '';
      const isFinished = name?.[1] !== undefined && hash.startsWith(name[1]);
      // A wrong package doesn't throw: the app gets false, and the breach stays on record for the
      // tests, which can expect that there are none.
      if (!isFinished) phone.reportBreach(`install with ${path}, which is no finished package`);
      return isFinished;
    }),
    consumeInstallResult: method({}, (_, phone) => {
      // Read before it is cleared, so that a result is handed out once and a further call gets
      // null until another one is set.
      const result = phone.state.installResult ?? null;
      phone.change({ installResult: undefined });
      return result;
    }),
    showReadyNotification: method({ title: isText, body: isText }, () => null),
  },
  'quorvel/haptics': {
    vibrate: method({ kind: isOneOf('light', 'medium', 'tick') }, () => null),
  },
  'quorvel/clipboard': {
    write: method({ text: isText }, ({ text }, phone) => phone.change({ clipboard: text })),
  },
  'quorvel/share': {
    share: method({ text: isText, file: isOptional(isImageFile) }, () => null),
  },
  'quorvel/links': {
    open: method({ url: isText }, ({ url }, phone) => {
      phone.change({ openedLink: url });
      return true;
    }),
  },
  'quorvel/text_input': {
    'TextInput.hide': method({}, (_, phone) => phone.change({ keyboardHeight: 0 })),
    'TextInput.show': method({}, (_, phone) => showKeyboard(phone)),
  },
  'quorvel/screen': {
    allowOrientations: method(
      {
        orientations: isListOf(
          isOneOf('portraitUp', 'portraitDown', 'landscapeLeft', 'landscapeRight'),
        ),
      },
      ({ orientations }, phone) => phone.change({ orientations }),
    ),
    setSystemBars: method({ mode: isOneOf('edgeToEdge', 'immersive') }, ({ mode }, phone) =>
      phone.change({ systemBars: mode }),
    ),
  },
  'quorvel/network': { query: method({}, (_, { state }) => state.network) },
  'quorvel/phone_settings': {
    read: method({}, (_, { state }) => ({
      ...state.settings,
      safeArea: { ...state.settings.safeArea },
      systemVersion: state.systemVersion,
    })),
  },
  App: {
    exitApp: method({}, (_, phone) => phone.change({ lifeCycle: 'detached' })),
  },
  PushNotifications: {
    checkPermissions: method({}, (_, { state }) => readPushPermission(state.permissions)),
    requestPermissions: method({}, (_, phone) => {
      const { permissions, willAgree } = phone.state;
      // An earlier answer stays: after a refusal the value is false, which `??` keeps even if
      // `willAgree` is true. `willAgree` decides only while the question is unanswered.
      const notifications = permissions.notifications ?? willAgree;
      phone.change({ permissions: { ...permissions, notifications } });
      // Reads the state anew, because the local `permissions` still holds what was there before
      // the change.
      return readPushPermission(phone.state.permissions);
    }),
    register: method({}, (_, phone) => {
      const value = phone.state.pushToken;
      // Put off to a microtask, so that the event comes after this handler has returned. The token
      // is the one from the time of the call.
      queueMicrotask(() => phone.emit('PushNotifications/registration', { value }));
    }),
  },
};

/** As tall as that of a usual phone of this size. */
const KEYBOARD_HEIGHT = 300;

/**
 * Does nothing on a phone without a screen keyboard, so its height stays as it was.
 */
export function showKeyboard(phone: PhoneParts): void {
  if (phone.state.hasScreenKeyboard) phone.change({ keyboardHeight: KEYBOARD_HEIGHT });
}

function readPushPermission({ notifications }: { readonly notifications: boolean | undefined }): {
  readonly receive: string;
} {
  // Must come before the choice below, where undefined would count as false and an open question
  // would read as denied.
  if (notifications === undefined) return { receive: 'prompt' };
  return { receive: notifications ? 'granted' : 'denied' };
}
