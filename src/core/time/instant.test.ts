/*
 * Checks parseInstant and formatInstant against each other with round trips, local times and texts
 * that must be refused.
 */
import { expect, test } from 'vitest';
import { formatInstant, parseInstant } from './instant';

// In the third row 09:05 minus the zone of 5:30 gives 03:35, and the seventh decimal is cut off,
// not rounded.
test.each([
  ['2025-01-31T09:05:00Z', '2025-01-31T09:05:00.000Z'],
  ['2025-01-31 09:05:00.123456+00', '2025-01-31T09:05:00.123456Z'],
  ['2025-01-31T09:05:00.1234567+05:30', '2025-01-31T03:35:00.123456Z'],
  ['2025-01-31T09:05:00.5-0300', '2025-01-31T12:05:00.500Z'],
  ['2024-02-29T00:00Z', '2024-02-29T00:00:00.000Z'],
])('reads %s and writes it as %s', (text, written) => {
  expect(formatInstant(parseInstant(text)!)).toBe(written);
});

test('takes a date without a zone as local time', () => {
  // Date counts months from 0, so 6 is July.
  expect(parseInstant('2025-07-01')).toBe(new Date(2025, 6, 1).getTime() * 1000);
  expect(parseInstant('2025-07-01T10:20')).toBe(new Date(2025, 6, 1, 10, 20).getTime() * 1000);
});

test.each([
  '',
  'now',
  '2025-02-29',
  '2025-13-01',
  '2025-01-01T25:00Z',
  '2025-1-1',
  1735689600,
  null,
])('finds no date in %s', (text) => expect(parseInstant(text)).toBeUndefined());
