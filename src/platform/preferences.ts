import { provider } from '../core/state/provider';
import { invokeOr, type Channels } from './channels';

export type PreferenceValue = boolean | number | string | readonly string[];

/**
 * The phone's key-value store, shared with the room panel and the native services. Nothing is kept in memory here: a
 * value may have been written by one of the others a moment ago.
 */
export interface Preferences {
  get(key: string): Promise<PreferenceValue | undefined>;
  set(key: string, value: PreferenceValue): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<readonly string[]>;
}

export class MemoryPreferences implements Preferences {
  readonly #values: Map<string, PreferenceValue>;

  constructor(values: Readonly<Record<string, PreferenceValue>> = {}) {
    this.#values = new Map(Object.entries(values));
  }

  async get(key: string): Promise<PreferenceValue | undefined> {
    return this.#values.get(key);
  }

  async set(key: string, value: PreferenceValue): Promise<void> {
    this.#values.set(key, value);
  }

  async remove(key: string): Promise<void> {
    this.#values.delete(key);
  }

  async keys(): Promise<readonly string[]> {
    return [...this.#values.keys()];
  }
}

export const preferencesProvider = provider(
  'preferences',
  (): Preferences => new MemoryPreferences(),
  {
    keepAlive: true,
  },
);

/** Through our own native layer, whose services read the same store while the app is not running. */
export function createPreferences(channels: Channels): Preferences {
  const browser = typeof localStorage === 'undefined' ? new MemoryPreferences() : tabPreferences;
  const channel = 'quorvel/preferences';
  return {
    get: async (key) => {
      const value = await invokeOr(channels, [channel, 'get', { key }], () => browser.get(key));
      return isPreferenceValue(value) ? value : undefined;
    },
    set: async (key, value) => {
      await invokeOr(channels, [channel, 'set', { key, value }], () => browser.set(key, value));
    },
    remove: async (key) => {
      await invokeOr(channels, [channel, 'remove', { key }], () => browser.remove(key));
    },
    keys: async () => {
      const keys = await invokeOr(channels, [channel, 'keys'], () => browser.keys());
      return isTextList(keys) ? keys : [];
    },
  };
}

/** Sets our values apart from what others keep in the browser's storage. */
const PREFIX = 'preference:';

/** For a plain browser. */
const tabPreferences: Preferences = {
  get: async (key) => {
    const text = localStorage.getItem(PREFIX + key);
    return text === null ? undefined : (JSON.parse(text) as PreferenceValue);
  },
  set: async (key, value) => localStorage.setItem(PREFIX + key, JSON.stringify(value)),
  remove: async (key) => localStorage.removeItem(PREFIX + key),
  keys: async () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(PREFIX))
      .map((key) => key.slice(PREFIX.length)),
};

function isPreferenceValue(value: unknown): value is PreferenceValue {
  return ['boolean', 'number', 'string'].includes(typeof value) || isTextList(value);
}

function isTextList(value: unknown): value is readonly string[] {
  return Array.isArray(value) && value.every((item) => typeof item === 'string');
}

/** The value if it is a text; anything else counts as missing. */
export async function readText(preferences: Preferences, key: string): Promise<string | undefined> {
  const value = await preferences.get(key);
  return typeof value === 'string' ? value : undefined;
}

/** A missing boolean is false. */
export async function readFlag(preferences: Preferences, key: string): Promise<boolean> {
  return (await preferences.get(key)) === true;
}
