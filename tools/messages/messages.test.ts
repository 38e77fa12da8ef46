/*
 * Covers the message parser and the check built on it with small texts made up here, so the real
 * catalogs play no part. The parser is tested for its error messages and for its handling of
 * apostrophes. The check then runs over a catalog in which every language but English has faults,
 * and its whole output is compared.
 */
import { describe, expect, test } from 'vitest';
import { findFaults } from './find-faults.ts';
import { parseMessage } from './parse.ts';
import type { Keys, TextsByLanguage } from './sources.ts';

describe('texts that are no messages are told with the place of the fault', () => {
  // Places count from 1: in "{}" the reader stops at index 1, where a name should begin, and
  // reports character 2.
  test.each([
    ['Hi {name', 'expected ","'],
    ['Hi name}', 'a closing brace without an opening one at character 8'],
    ['{}', 'expected a parameter name at character 2'],
    ['{n, plurall, other {x}}', 'expected ","'],
    ['{n, number}', 'expected "plural" or "select" at character 5'],
    ['{n, plural, =1 {1 room}}', 'no "other" form'],
    ['{n, plural, other {a} other {b}}', 'the form "other" for the second time'],
    ['{n, plural, other {rooms}', 'expected a form or a closing brace'],
    ["'{name}", 'a quotation without an end'],
  ])('%s', (source, fault) => {
    // Given a string, toThrow looks for it within the message, so a case may leave out the place.
    expect(() => parseMessage(source)).toThrow(fault);
  });
});

test('apostrophes are ordinary marks unless they quote a brace', () => {
  // The apostrophe before "s" stays, the doubled one becomes one, and the quoted braces turn into
  // text. All of that joins into a single text part.
  expect(parseMessage("{name}'s room isn''t '{full}'")).toEqual([
    { kind: 'argument', name: 'name' },
    { kind: 'text', text: "'s room isn't {full}" },
  ]);
});

test('the check finds what the types of the texts cannot', () => {
  const keys: Keys = {
    greeting: { area: 'general', params: { name: 'text' } },
    rooms: { area: 'general', params: { count: 'int' } },
  };
  const english = {
    greeting: 'Hi {name}: ',
    rooms: '{count, plural, =1 {1 room} other {{count} rooms}}',
  };
  const texts: TextsByLanguage = {
    en: english,
    es: { greeting: 'Hola {nombre}: ', old: 'Viejo' },
    hi: { greeting: '{name}: ', rooms: '{count, plural, one {1 रूम} other {{count} रूम}}' },
    pt: { greeting: 'Oi {name}:', rooms: '{count, select, other {salas}}' },
    ru: { ...english, greeting: 'Привет, {name: ' },
  };
  // The order is part of what is tested: unknown keys come before declared ones, and within a text
  // a wrong parameter comes before an unused one.
  expect(findFaults(keys, texts)).toEqual([
    'es old: no such key in keys.json',
    'es greeting: {nombre} is not a parameter',
    'es greeting: {name} is not used',
    'es rooms: not translated',
    'hi rooms: the plural needs the forms =1 other',
    'pt greeting: begins or ends with other blanks than the English text',
    "pt rooms: {count} can't choose a select form",
    'ru greeting: expected "," at character 14',
    'ru rooms: the plural needs the forms one few many other',
  ]);
});
