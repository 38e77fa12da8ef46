/*
 * Gives tests a backend and Supabase clients that talk to it, and tidies both up when the test is
 * over. signIn builds on createTestClient, which needs a backend that is already running. The
 * tidying is registered with onTestFinished, so these functions have to be called while a test
 * runs.
 */
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { onTestFinished } from 'vitest';
import ws from 'ws';
import { accounts, PASSWORD } from '../data/accounts.ts';
import { startBackend, type Backend, type BackendOptions } from './server.ts';

export const CALLBACK = 'com.shardfall.quorvel://login-callback';

/** A backend for one test. */
export async function startTestBackend(options?: BackendOptions): Promise<Backend> {
  const backend = await startBackend(options);
  onTestFinished(() => backend.close());
  return backend;
}

/** A phone of its own: nothing is shared with other clients. */
export function createTestClient({ url }: Backend): SupabaseClient {
  const values = new Map<string, string>();
  const client = createClient(url, 'public-key', {
    auth: {
      flowType: 'pkce',
      autoRefreshToken: false,
      persistSession: true,
      storage: {
        // A missing key has to read as null, as in the browser's storage, where a Map gives
        // undefined.
        getItem: (key) => values.get(key) ?? null,
        setItem: (key, value) => void values.set(key, value),
        removeItem: (key) => void values.delete(key),
      },
    },
    realtime: { transport: ws as unknown as typeof WebSocket },
    db: { retry: false },
  } as Parameters<typeof createClient>[2]);
  onTestFinished(async () => {
    await client.removeAllChannels();
    await client.realtime.disconnect();
  });
  return client;
}

/** A client that is signed in as one of the seed's accounts. */
export async function signIn(backend: Backend, name: string): Promise<SupabaseClient> {
  const client = createTestClient(backend);
  // A name that isn't among the seed's accounts is taken as the e-mail address itself; the
  // password stays the same.
  const email = accounts.find((account) => account.name === name)?.email ?? name;
  const { error } = await client.auth.signInWithPassword({ email, password: PASSWORD });
  if (error !== null) throw error;
  return client;
}
