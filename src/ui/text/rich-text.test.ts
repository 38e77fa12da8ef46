/*
 * Renders the result of localizedRichText to markup and checks where pieces land when a message
 * moves, repeats or omits their marks.
 */
import { createElement, type ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { localizedRichText } from './rich-text';

const bold = (text: string): ReactNode => createElement('b', null, text);
const pieces = [bold('Ann'), bold('3')];

// Only two pieces are given, so the mark with number 7 finds none and vanishes, while the space
// and the full stop around it stay.
test.each<[string, (marks: readonly string[]) => string, readonly ReactNode[], string]>([
  ['in the order of the message', ([a, b]) => `${b} for ${a}`, pieces, '<b>3</b> for <b>Ann</b>'],
  ['side by side', ([a, b]) => `${a}${b}`, pieces, '<b>Ann</b><b>3</b>'],
  ['twice, or not at all', ([a]) => `${a}, ${a}!`, pieces, '<b>Ann</b>, <b>Ann</b>!'],
  ['only where there is one', ([a]) => `${a} \u00017\u0001.`, pieces, '<b>Ann</b> .'],
  ['nowhere in a plain message', () => 'Nobody', [], 'Nobody'],
  ['nowhere in an empty one', () => '', pieces, ''],
])('pieces stand %s', (_name, message, given, markup) => {
  const sentence = localizedRichText(message, given);
  expect(renderToStaticMarkup(sentence)).toBe(markup);
});
