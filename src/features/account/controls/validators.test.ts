/*
 * Runs each validator on a table of inputs and compares its answer with the exact English text
 * from the real catalogue, so a reworded message fails here too.
 */
import { expect, test } from 'vitest';
import { loadCatalog } from '../../../l10n/catalogs';
import {
  validateEmail,
  validateNewPassword,
  validateRepeatPassword,
  validateUsername,
  type Validator,
} from './validators';

const texts = await loadCatalog('en');

/**
 * The values sit on the limits: 11 letters pass and 12 don't. 'a-' has two characters, so its
 * length is reported before its forbidden hyphen. Names and addresses pass with blanks around
 * them, whereas eight blanks count as a password.
 */
const cases: [Validator, string, string | undefined][] = [
  [validateUsername, ' ', 'Pick a username.'],
  [validateUsername, 'a-', 'Minimum 3 characters.'],
  [validateUsername, 'abcdefghijkl', 'Maximum 11 characters.'],
  [validateUsername, 'José', 'Only letters without accents, numbers, and underscores.'],
  [validateUsername, ' Vera_21 ', undefined],
  [validateUsername, 'abcdefghijk', undefined],
  [validateEmail, '', 'Enter your email.'],
  [validateEmail, 'ann@example.c', 'That email doesn’t look valid.'],
  [validateEmail, 'ann@home@example.com', 'That email doesn’t look valid.'],
  [validateEmail, 'an n@example.com', 'That email doesn’t look valid.'],
  [validateEmail, ' ann@example.com ', undefined],
  [validateNewPassword, '1234567', 'Password must be at least 8 characters.'],
  [validateNewPassword, '        ', undefined],
  [validateRepeatPassword, 'long enough ', 'Passwords don’t match.'],
  [validateRepeatPassword, 'long enough', undefined],
];

// All cases share these form values, though only the repeat check reads them.
test.each(cases)('%o says of "%s": %s', (validate, value, message) => {
  expect(validate(texts, value, { password: 'long enough' })).toBe(message);
});
