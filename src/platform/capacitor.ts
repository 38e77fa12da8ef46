// A file of its own, so that only the app loads the plugins, and only once it needs them.
export { App } from '@capacitor/app';
export { PushNotifications } from '@capacitor/push-notifications';
