/*
 * Gives each permission its readable name; the Record type makes a forgotten one an error.
 */
import type { PhoneState } from '../phone-state';

export const PERMISSION_NAMES: Readonly<Record<keyof PhoneState['permissions'], string>> = {
  notifications: 'Notifications',
  overlay: 'Display over other apps',
  usage: 'Usage access',
  install: 'Install packages',
};
