export interface Locale {
  readonly languageCode: string;
  readonly countryCode?: string;
}

/** Reads a language tag such as 'es' or 'pt-BR'. */
export function parseLanguageTag(tag: string): Locale {
  const [languageCode = '', countryCode] = tag.split('-');
  return countryCode === undefined ? { languageCode } : { languageCode, countryCode };
}
