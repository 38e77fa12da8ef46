/*
 * Runs the real `start` with a stubbed `fetch`: the environment text has the address but lacks the
 * key, so reading it throws and the failure view appears.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { start } from './start';

test('a start that fails says why, and offers another try', async () => {
  vi.stubGlobal('fetch', async () => new Response('SUPABASE_URL=https://backend.example'));
  await start(document.body.appendChild(document.createElement('div')));
  const notice = page.getByRole('alert');
  await expect.element(notice).toHaveTextContent('Falta la variable "SUPABASE_PUBLISHABLE_KEY"');
  await expect.element(notice.getByRole('button')).toBeVisible();
});
