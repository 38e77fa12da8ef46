import type { AppLocalizations } from './app-localizations';
import { parseLanguageTag, type Locale } from './locale';

export type { AppLocalizations };

type CatalogModule = { readonly default: AppLocalizations };

/** Each language is a file of its own, so that only the one in use is loaded. */
const loaders: Readonly<Record<string, () => Promise<CatalogModule>>> = {
  en: () => import('virtual:messages/en'),
  es: () => import('virtual:messages/es'),
  hi: () => import('virtual:messages/hi'),
  pt: () => import('virtual:messages/pt'),
  ru: () => import('virtual:messages/ru'),
};

const loaded = new Map<string, AppLocalizations>();

/** The texts of one language, for code outside components. The country doesn't matter. */
export async function appLocalizationsForLocale({
  languageCode,
  countryCode,
}: Locale): Promise<AppLocalizations> {
  const load = loaders[languageCode];
  if (load === undefined) {
    const name = countryCode === undefined ? languageCode : `${languageCode}_${countryCode}`;
    throw new Error(`There are no texts for the locale "${name}"`);
  }
  const { default: catalog } = await load();
  loaded.set(languageCode, catalog);
  return catalog;
}

export function loadCatalog(tag: string): Promise<AppLocalizations> {
  return appLocalizationsForLocale(parseLanguageTag(tag));
}

/** The catalog if it has been loaded before; then a change of language needs no waiting. */
export function loadedCatalog(tag: string): AppLocalizations | undefined {
  return loaded.get(parseLanguageTag(tag).languageCode);
}

/** Fetches what isn't there yet. One that fails is asked for again when it is needed. */
export function preloadCatalogs(): void {
  for (const languageCode of Object.keys(loaders))
    appLocalizationsForLocale({ languageCode }).catch(() => undefined);
}
