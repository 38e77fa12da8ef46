import type { Plugin } from 'vite';

/** In `line-height: 1.2;` or at the end of a size, as in `font: 700 16px / 1.2 Inter;`. */
const LINE_HEIGHT = /(?:line-height:|font:[^;{}]*\/)\s*([\d.]+)(?=[\s;])[^;{}]*;/g;

/**
 * Notes each line height of a style sheet in `--line-height` too. CSS can't ask for the value that another rule gives an
 * element, and the rule for Hindi texts has to know whether their lines are too tight.
 */
export function lineHeights(): Plugin {
  return {
    name: 'line-heights',
    enforce: 'pre',
    transform: {
      filter: { id: /\.css(\?|$)/ },
      handler: (code) => code.replace(LINE_HEIGHT, '$& --line-height: $1;'),
    },
  };
}
