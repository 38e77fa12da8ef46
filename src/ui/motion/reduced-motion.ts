import { useValue } from '../../core/state/react';
import { currentPhoneSettingsProvider } from '../../platform/phone-settings';

/** Whether the user wants no animations: loops rest at a fixed value, and transitions take no time. */
export function useShouldReduceMotion(): boolean {
  return useValue(currentPhoneSettingsProvider, (settings) => settings.shouldReduceMotion);
}
