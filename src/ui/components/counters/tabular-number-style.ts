import type { CSSProperties } from 'react';

/** The look of counts: all digits are equally wide, so that a count doesn't shift when it changes. */
export function tabularNumberStyle(
  color: string,
  { fontSize = 12, fontWeight = 700 } = {},
): CSSProperties {
  return {
    color,
    fontSize: `calc(${fontSize}px * var(--text-scale))`,
    fontWeight,
    fontFeatureSettings: '"tnum"',
  };
}
