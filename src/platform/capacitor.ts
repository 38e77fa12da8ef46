export { App } from '@capacitor/app';
export { PushNotifications } from '@capacitor/push-notifications';
