import { useAppLocalizations } from '../../l10n/localizations';

/**
 * The class of a text whose style is too tight for Devanagari: in Hindi it opens the lines to at least 1.3 and takes
 * away the letter spacing. A style with more than 1.3 sets `--hindi-line-height` to its own.
 */
export const hindiAdjusted = 'hindi-adjusted';

export function useIsHindi(): boolean {
  return useAppLocalizations().formatLocale === 'hi';
}
