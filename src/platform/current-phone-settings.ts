import { source } from '../core/state/provider';
import { phoneSettingsProvider, type PhoneSettingsState } from './phone-settings';

/** The phone's settings as they are now, for components and for other providers. */
export const currentPhoneSettingsProvider = source(
  'currentPhoneSettings',
  (ref): PhoneSettingsState => {
    const settings = ref.watch(phoneSettingsProvider);
    ref.onDispose(settings.changes.listen((state) => ref.set(state)));
    return settings.current;
  },
);
