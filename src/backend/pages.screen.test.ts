/*
 * Checks in a browser that two backends, one in mode 'app' and one in mode 'panel', share a
 * session through the page's local storage. The app signs in and out, and the panel must report
 * both, while three spied console methods stay unused.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { eventually } from '../../dev/testing/eventually';
import { connectBackend, type ConnectedBackend } from './connect';

const backends: ConnectedBackend[] = [];

beforeEach(() => localStorage.clear());
afterEach(() => {
  for (const backend of backends.splice(0)) backend.close();
});

test('the room panel hears at once when the app signs in or out, and neither writes to the console', async () => {
  const written = (['log', 'warn', 'error'] as const).map((name) => vi.spyOn(console, name));
  const url = await commands.startBackend({ seed: [] });
  const appPage = document.body.appendChild(document.createElement('iframe'));
  const connect = (mode: 'app' | 'panel', storage?: Storage): ConnectedBackend => {
    const backend = connectBackend({ url, key: 'public-key', mode, ...(storage && { storage }) });
    backends.push(backend);
    return backend;
  };
  // A frame without an address has the page's origin and thus the same stored values. Browsers
  // fire storage events in the other documents, not in the one that wrote, so the app writes
  // through the frame's `Storage`.
  const app = connect('app', appPage.contentWindow!.localStorage);
  const panel = connect('panel');
  const changes: string[] = [];
  panel.auth.changes.listen(({ type }) => changes.push(type));
  const watch = panel.topics.watch('secret', { onState: (state) => changes.push(state) });

  await app.auth.signUpAnonymously();
  await eventually(() => expect(changes).toEqual(expect.arrayContaining(['signedIn', 'refused'])));
  expect(panel.auth.session).toEqual(app.auth.session);
  // Sending on a refused topic must leave the console empty, too.
  watch.send('typing', {});
  await app.auth.signOut('local');
  await eventually(() => expect(changes).toContain('signedOut'));
  expect(written.flatMap((spy) => spy.mock.calls)).toEqual([]);
  appPage.remove();
});
