import { asRecord } from '../core/json';
import { provider, source } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';
import { noChannels, type Channels, type ChannelValue } from './channels';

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
  /** Until the phone has answered, what the browser knows. */
  readonly current: PhoneSettingsState;
  readonly changes: Stream<PhoneSettingsState>;
  /** The operating system's version as text, 'unknown' when it can't be read. */
  readonly systemVersion: string;
  /** Resolves once the phone has answered, or can't. The first picture waits for it, or its texts would jump. */
  readonly ready: Promise<void>;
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
  () => createPhoneSettings(noChannels),
  { keepAlive: true },
);

/** The settings as they are now, for components and for other providers. */
export const currentPhoneSettingsProvider = source(
  'currentPhoneSettings',
  (ref): PhoneSettingsState => {
    const settings = ref.watch(phoneSettingsProvider);
    ref.onDispose(settings.changes.listen((state) => ref.set(state)));
    return settings.current;
  },
);

export function createPhoneSettings(channels: Channels): PhoneSettings {
  const changes = new Emitter<PhoneSettingsState>();
  let current = readBrowserSettings();
  let systemVersion = 'unknown';
  const take = (value: ChannelValue): void => {
    const settings = readSettings(value, current);
    if (JSON.stringify(settings) === JSON.stringify(current)) return;
    current = settings;
    changes.emit(settings);
  };
  channels.events('quorvel/phone_settings').listen(take);
  const ready = channels.invoke('quorvel/phone_settings', 'read').then(
    (value) => {
      systemVersion = readText(asRecord(value)['systemVersion']) || systemVersion;
      take(value);
    },
    () => {}, // The browser's own settings stay.
  );
  return {
    get current() {
      return current;
    },
    get systemVersion() {
      return systemVersion;
    },
    changes,
    ready,
  };
}

function readBrowserSettings(): PhoneSettingsState {
  if (typeof window === 'undefined') return defaultPhoneSettings;
  const shouldReduceMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;
  return { ...defaultPhoneSettings, languages: navigator.languages, shouldReduceMotion };
}

/** A setting that is missing or of a wrong type stays as it was. */
function readSettings(value: ChannelValue, former: PhoneSettingsState): PhoneSettingsState {
  const { languages, shouldReduceMotion, textScale, hasBoldText, safeArea } = asRecord(value);
  const edges = asRecord(safeArea);
  const readEdge = (edge: keyof SafeArea): number =>
    readPositive(edges[edge]) ?? former.safeArea[edge];
  return {
    languages: Array.isArray(languages)
      ? languages.map(readText).filter(Boolean)
      : former.languages,
    shouldReduceMotion:
      typeof shouldReduceMotion === 'boolean' ? shouldReduceMotion : former.shouldReduceMotion,
    textScale: readPositive(textScale) || former.textScale,
    hasBoldText: typeof hasBoldText === 'boolean' ? hasBoldText : former.hasBoldText,
    safeArea: {
      top: readEdge('top'),
      right: readEdge('right'),
      bottom: readEdge('bottom'),
      left: readEdge('left'),
    },
  };
}

function readText(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

function readPositive(value: unknown): number | undefined {
  return typeof value === 'number' && value >= 0 ? value : undefined;
}
