import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

export interface SafeArea {
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
  readonly left: number;
}

export interface PhoneSettingsState {
  /** Language tags in the user's order, such as 'pt-BR'. */
  readonly languages: readonly string[];
  readonly shouldReduceMotion: boolean;
  /** 1 is the normal size. */
  readonly textScale: number;
  readonly hasBoldText: boolean;
  readonly safeArea: SafeArea;
}

/** What the user has set for the whole phone. */
export interface PhoneSettings {
  readonly current: PhoneSettingsState;
  readonly changes: Stream<PhoneSettingsState>;
  /** The operating system's version as text, 'unknown' when it can't be read. */
  readonly systemVersion: string;
}

export const defaultPhoneSettings: PhoneSettingsState = {
  languages: [],
  shouldReduceMotion: false,
  textScale: 1,
  hasBoldText: false,
  safeArea: { top: 0, right: 0, bottom: 0, left: 0 },
};

export const phoneSettingsProvider = provider(
  'phoneSettings',
  (): PhoneSettings => ({
    current: defaultPhoneSettings,
    changes: new Emitter(),
    systemVersion: 'unknown',
  }),
  { keepAlive: true },
);
