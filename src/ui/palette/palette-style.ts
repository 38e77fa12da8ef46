import type { CSSProperties } from 'react';
import { defaultPalette, type ImagePalette } from './image-palette';
import { toCss } from './rgba';

const TRANSITION_MS = 450;
const properties = Object.keys(defaultPalette).map(nameProperty);

/**
 * The palette as CSS variables for an element and all below it: `accentDarkMix` is `--palette-accent-dark-mix`. The
 * browser knows that they are colors, so a change of the palette blends.
 */
export function paletteStyle(palette: ImagePalette, { isAnimated = true } = {}): CSSProperties {
  registerProperties();
  const colors = Object.entries(palette).map(([name, color]) => [nameProperty(name), toCss(color)]);
  return {
    ...Object.fromEntries(colors),
    transitionProperty: properties.join(),
    transitionDuration: `${isAnimated ? TRANSITION_MS : 0}ms`,
    transitionTimingFunction: 'linear',
  };
}

function nameProperty(color: string): string {
  return `--palette-${color.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;
}

let isRegistered = false;

function registerProperties(): void {
  if (isRegistered) return;
  isRegistered = true;
  Object.values(defaultPalette).forEach((color, index) => {
    const name = properties[index]!;
    try {
      CSS.registerProperty({ name, syntax: '<color>', inherits: true, initialValue: toCss(color) });
    } catch {
      // Registered before this module was loaded anew during development.
    }
  });
}
