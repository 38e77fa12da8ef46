import { provider } from '../core/state/provider';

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

/** The value if it is a text; anything else counts as missing. */
export async function readText(preferences: Preferences, key: string): Promise<string | undefined> {
  const value = await preferences.get(key);
  return typeof value === 'string' ? value : undefined;
}

/** A missing boolean is false. */
export async function readFlag(preferences: Preferences, key: string): Promise<boolean> {
  return (await preferences.get(key)) === true;
}
