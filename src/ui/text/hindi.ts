/**
 * The class of a text whose style may be too tight for Devanagari: in Hindi it opens the lines to at least 1.3 and takes
 * away the letter spacing. Everywhere else it changes nothing.
 */
export const hindiAdjusted = 'hindi-adjusted';
