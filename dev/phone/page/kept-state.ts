import type { PhoneState } from '../phone-state';
import type { SimulatedPhone } from '../simulated-phone';

const KEY = 'phone-state';

/** What a user has set on the phone stays over a reload; what only happens to it doesn't. */
const KEPT = [
  'settings',
  'permissions',
  'willAgree',
  'hasScreenKeyboard',
  'installedVersion',
  'isGameInstalled',
] as const satisfies readonly (keyof PhoneState)[];

export function keepState(phone: SimulatedPhone): void {
  const kept = localStorage.getItem(KEY);
  phone.change(kept === null ? createFirstState(phone.state) : (JSON.parse(kept) as PhoneState));
  // A small window is the phone itself, without our bars over it.
  if (matchMedia('(width < 640px)').matches)
    phone.change({
      settings: { ...phone.state.settings, safeArea: { top: 0, right: 0, bottom: 0, left: 0 } },
    });
  phone.changes.listen(() => {
    const state = JSON.stringify(Object.fromEntries(KEPT.map((key) => [key, phone.state[key]])));
    if (localStorage.getItem(KEY) !== state) localStorage.setItem(KEY, state);
  });
}

/** A phone on which the app was just installed, of somebody who has a keyboard and wants to read the app. */
function createFirstState({ settings }: PhoneState): Partial<PhoneState> {
  return {
    hasScreenKeyboard: false,
    permissions: { notifications: undefined, overlay: false, usage: false, install: false },
    settings: { ...settings, languages: navigator.languages },
  };
}
