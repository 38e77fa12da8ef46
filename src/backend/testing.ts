/*
 * Lets a test run clients against a server of its own. `startStandIn` starts the server first, and
 * the phones made from it connect to its address by default. The server and each client register
 * their own closing with the running test, so all of this must be called inside one.
 */
import { onTestFinished } from 'vitest';
import { WebSocket } from 'ws';
import type { BackendArea } from '../../dev/backend/area';
import { startBackend, type Backend as StandIn } from '../../dev/backend/server';
import type { SessionStorage } from './auth/session-keeper';
import { connectBackend, type ConnectedBackend, type ConnectOptions } from './connect';

export interface TestPhone {
  readonly storage: SessionStorage;
  /** Starts the app, or the room panel, on this phone. */
  start(options?: Partial<ConnectOptions>): ConnectedBackend;
}

/** A backend of the test's own, and phones that use it. All of it ends with the test. */
export async function startStandIn(
  areas: readonly BackendArea[] = [],
): Promise<{ readonly standIn: StandIn; readonly createPhone: () => TestPhone }> {
  const standIn = await startBackend({ areas });
  onTestFinished(() => standIn.close());
  return {
    standIn,
    createPhone: () => {
      // Made once for each phone, not for each start: a second start finds what the first one
      // stored, while another phone begins empty.
      const storage = createMemoryStorage();
      return {
        storage,
        start: (options) => {
          // The given options come last, so they can replace any default, such as `mode` for the
          // room panel.
          const backend = connectBackend({
            url: standIn.url,
            key: 'public-key',
            mode: 'app',
            storage,
            transport: WebSocket as unknown as NonNullable<ConnectOptions['transport']>,
            ...options,
          });
          onTestFinished(() => backend.close());
          return backend;
        },
      };
    },
  };
}

function createMemoryStorage(): SessionStorage {
  const values = new Map<string, string>();
  return {
    // A missing key gives null, as in Web Storage.
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, value),
    removeItem: (key) => void values.delete(key),
  };
}
