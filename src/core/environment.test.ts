/*
 * Checks that readEnvironment finds both settings in differently written files, and names the
 * first one missing.
 */
import { expect, test } from 'vitest';
import { readEnvironment } from './environment';

// The name ends at the first =, so the value key=1 stays whole.
test.each([
  'SUPABASE_URL=https://a.example\nSUPABASE_PUBLISHABLE_KEY="key=1"',
  "# Test\r\nSUPABASE_URL = 'https://a.example' # the test site\r\nSUPABASE_PUBLISHABLE_KEY=key=1 # public",
])('reads the two settings from %j', (file) => {
  expect(readEnvironment(file)).toEqual({
    backendUrl: 'https://a.example',
    publishableKey: 'key=1',
  });
});

// An empty value counts as missing, and the address is asked for first.
test.each([
  ['SUPABASE_URL=\nSUPABASE_PUBLISHABLE_KEY=', 'SUPABASE_URL'],
  ['SUPABASE_URL=https://a.example', 'SUPABASE_PUBLISHABLE_KEY'],
  ['<!doctype html>', 'SUPABASE_URL'],
])('names what is missing in %j', (file, name) => {
  expect(() => readEnvironment(file)).toThrow(
    `Falta la variable "${name}" en .env. Copia .env.example a .env y complétalo.`,
  );
});
