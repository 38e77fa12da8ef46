import { Notifier, notifierProvider } from '../core/state/notifier';
import { provider, type SourceRef } from '../core/state/provider';
import { currentPhoneSettingsProvider } from '../platform/phone-settings';
import { preferencesProvider, readText, type Preferences } from '../platform/preferences';

const LANGUAGE_PREFERENCE = 'app_language';
const FALLBACK_TAG = 'es';

/** In the order of the language picker. */
const supportedLanguageTags: readonly string[] = [FALLBACK_TAG, 'pt-BR', 'en', 'hi', 'ru'];

export const supportedLanguageTagsProvider = provider(
  'supportedLanguageTags',
  () => supportedLanguageTags,
);

/** Each language in its own script, so that everybody finds theirs. */
export const languageNativeNames: Readonly<Record<string, string>> = {
  es: 'Español',
  en: 'English',
  'pt-BR': 'Português (Brasil)',
  ru: 'Русский',
  hi: 'हिन्दी',
};

/** The phone's language without its country. */
export const deviceLanguageTagProvider = provider('deviceLanguageTag', (ref) =>
  readDeviceLanguage(ref.watch(currentPhoneSettingsProvider, ({ languages }) => languages)),
);

/** The language that the app speaks: the chosen one, else the phone's, else Spanish. */
export const effectiveLanguageTagProvider = provider('effectiveLanguageTag', (ref) =>
  resolveLanguageTag(
    ref.watch(languageSelectionProvider),
    ref.watch(deviceLanguageTagProvider),
    ref.watch(supportedLanguageTagsProvider),
  ),
);

export function readDeviceLanguage(phoneLanguages: readonly string[]): string {
  const [language = ''] = (phoneLanguages[0] ?? '').trim().toLowerCase().split(/[-_]/);
  return /^[a-z]{2,3}$/.test(language) && language !== 'und' ? language : FALLBACK_TAG;
}

export function resolveLanguageTag(
  chosen: string | undefined,
  deviceLanguage: string,
  supported: readonly string[],
): string {
  if (chosen !== undefined && supported.includes(chosen)) return chosen;
  const wanted = deviceLanguage === 'pt' ? 'pt-BR' : deviceLanguage;
  return supported.includes(wanted) ? wanted : (supported[0] ?? FALLBACK_TAG);
}

/** The language that the user has chosen. Without a choice the app follows the phone. */
export class LanguageSelectionNotifier extends Notifier<string | undefined> {
  /** Settled when the choice of an earlier run is known. */
  restored: Promise<void> = Promise.resolve();
  #hasChosen = false;

  protected build(ref: SourceRef<string | undefined>): string | undefined {
    this.restored = this.#restoreSaved(ref.read(preferencesProvider));
    return undefined;
  }

  /** Without a tag the app follows the phone again. */
  async choose(tag: string | undefined): Promise<void> {
    this.#hasChosen = true;
    this.state = tag;
    await saveChoice(this.ref.read(preferencesProvider), tag);
  }

  async #restoreSaved(preferences: Preferences): Promise<void> {
    const saved = await readSavedChoice(preferences);
    if (saved !== undefined && !this.#hasChosen) this.state = saved;
  }
}

export const languageSelectionProvider = notifierProvider(
  'languageSelection',
  () => new LanguageSelectionNotifier(),
  { keepAlive: true },
);

async function readSavedChoice(preferences: Preferences): Promise<string | undefined> {
  try {
    return (await readText(preferences, LANGUAGE_PREFERENCE)) || undefined;
  } catch {
    return undefined;
  }
}

/** A choice that can't be saved still holds until the app ends. */
async function saveChoice(preferences: Preferences, tag: string | undefined): Promise<void> {
  try {
    if (tag === undefined) await preferences.remove(LANGUAGE_PREFERENCE);
    else await preferences.set(LANGUAGE_PREFERENCE, tag);
  } catch {
    // Nothing to tell the user: the app already speaks the chosen language.
  }
}
