import { expect, test } from 'vitest';
import { loadEnvironment } from './environment';

test.each([
  ['SUPABASE_URL=https://a.example\nSUPABASE_PUBLISHABLE_KEY="key=1"', undefined],
  ['SUPABASE_URL=\nSUPABASE_PUBLISHABLE_KEY=', 'SUPABASE_URL'],
  ['SUPABASE_URL=https://a.example', 'SUPABASE_PUBLISHABLE_KEY'],
  ['<!doctype html>', 'SUPABASE_URL'],
])('%j', async (text, missing) => {
  const loading = loadEnvironment(async () => text);
  if (missing === undefined)
    await expect(loading).resolves.toEqual({
      backendUrl: 'https://a.example',
      publishableKey: 'key=1',
    });
  else
    await expect(loading).rejects.toThrow(
      `Falta la variable "${missing}" en .env. Copia .env.example a .env y complétalo.`,
    );
});
