/*
 * Defines the set of card colors and two sources for it: a fixed default, and createPalette, which
 * derives all of them from an accent and a dark color. Both have the same keys, and
 * palette-style.ts builds and registers its CSS variables from those of the default.
 */
import { mixColors, parseHex, shadeColor, WHITE, withAlpha, type Rgba } from './rgba';

/** The colors of a card that follows its cover. */
export interface ImagePalette {
  /**
   * The key also names a CSS variable, here `--palette-accent-dark-mix`, so styles that use it
   * must follow a rename.
   */
  readonly accentDarkMix: Rgba;
  readonly deepShade: Rgba;
  readonly accent: Rgba;
  /**
   * Translucent, as is accentHalo: the opacity is 166 / 255, about 0.65, by default and 0.55 from
   * a cover.
   */
  readonly accentGlow: Rgba;
  readonly accentLight: Rgba;
  readonly darkShade: Rgba;
  readonly darkDeep: Rgba;
  readonly paleTint: Rgba;
  readonly accentLine: Rgba;
  readonly accentHalo: Rgba;
  readonly accentMark: Rgba;
  readonly badgeTop: Rgba;
  readonly badgeBottom: Rgba;
  readonly badgeEdge: Rgba;
  readonly badgeInk: Rgba;
  readonly badgeShadow: Rgba;
  readonly badgeText: Rgba;
}

/** Red and gold, for cards without a cover and for covers without a color of their own. */
export const defaultPalette: ImagePalette = {
  accentDarkMix: parseHex('#c2303d'),
  deepShade: parseHex('#5e1520'),
  accent: parseHex('#e5434f'),
  accentGlow: parseHex('#c2303d', 166 / 255),
  accentLight: parseHex('#3ab8f0'),
  darkShade: parseHex('#241518'),
  darkDeep: parseHex('#0f0a0c'),
  paleTint: parseHex('#f1eadb'),
  accentLine: parseHex('#e8a020'),
  accentHalo: parseHex('#c2303d', 153 / 255),
  accentMark: parseHex('#f7ae2b'),
  badgeTop: parseHex('#f7ae2b'),
  badgeBottom: parseHex('#d9820f'),
  badgeEdge: parseHex('#ffd27a'),
  badgeInk: parseHex('#2a1206'),
  badgeShadow: parseHex('#241518'),
  badgeText: parseHex('#f1eadb'),
};

export interface CoverColors {
  /** The most vivid color. */
  readonly accent: Rgba;
  /** The most frequent dark one. */
  readonly dark: Rgba;
}

export function createPalette({ accent, dark }: CoverColors): ImagePalette {
  // Channels may be fractions: accent red 58 and dark red 20 give accentDarkMix a red of 58 - 38 *
  // 0.22 = 49.64, which toCss prints as 49.6.
  return {
    accentDarkMix: mixColors(accent, dark, 0.22),
    deepShade: shadeColor(mixColors(accent, dark, 0.6), 0.55),
    accent,
    accentGlow: withAlpha(accent, 0.55),
    accentLight: mixColors(accent, WHITE, 0.55),
    darkShade: shadeColor(dark, 0.52),
    darkDeep: shadeColor(dark, 0.2),
    paleTint: mixColors(WHITE, accent, 0.1),
    accentLine: accent,
    accentHalo: withAlpha(accent, 0.45),
    accentMark: accent,
    badgeTop: mixColors(accent, WHITE, 0.14),
    badgeBottom: shadeColor(accent, 0.8),
    badgeEdge: mixColors(accent, WHITE, 0.55),
    badgeInk: shadeColor(dark, 0.3),
    badgeShadow: shadeColor(dark, 0.85),
    badgeText: mixColors(WHITE, accent, 0.1),
  };
}
