import { Fragment, type ReactNode } from 'react';

/** Stands in a sentence where a piece belongs; no text of ours has this character. */
const MARK = '\u0001';
const MARKS = new RegExp(`${MARK}(\\d+)${MARK}`);

/**
 * A localized sentence with styled pieces in it. The message gets a mark for each piece and says by its own order where
 * the pieces stand, so translators are free to move them.
 */
export function localizedRichText(
  message: (pieces: readonly string[]) => string,
  pieces: readonly ReactNode[],
): ReactNode[] {
  const marks = pieces.map((_piece, index) => `${MARK}${index}${MARK}`);
  // Every second part is the number of a piece, as the expression captures it.
  return message(marks)
    .split(MARKS)
    .map((part, index) => (index % 2 === 0 ? part : pieces[Number(part)]))
    .flatMap((part, index) =>
      part === '' || part === undefined ? [] : [<Fragment key={index}>{part}</Fragment>],
    );
}
