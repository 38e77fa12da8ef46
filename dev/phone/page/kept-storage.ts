/*
 * Keeps the phone's preferences in localStorage and its files in IndexedDB. Both sit behind a Map
 * that is read from memory, while set and delete also write to the storage. Erasing empties the
 * storage but no Map already filled, so keepToBackend has to finish before the two are created.
 */
import type { PreferenceValue } from '../../../src/platform/preferences';

const PREFIX = 'phone:';
/** What the page around the phone remembers for itself. */
export const PAGE_PREFIX = 'page:';

/** The phone's preferences, kept over a reload. */
export class KeptPreferences extends Map<string, PreferenceValue> {
  /**
   * Map's constructor calls the set below for each entry and so writes it back unchanged. That set
   * therefore can't rely on fields of this class, which wouldn't exist yet. The key 'phone:theme'
   * becomes 'theme'.
   */
  constructor() {
    const keys = Object.keys(localStorage).filter((key) => key.startsWith(PREFIX));
    super(
      keys.map((key) => [
        key.slice(PREFIX.length),
        JSON.parse(localStorage.getItem(key)!) as PreferenceValue,
      ]),
    );
  }

  override set(key: string, value: PreferenceValue): this {
    localStorage.setItem(PREFIX + key, JSON.stringify(value));
    return super.set(key, value);
  }

  override delete(key: string): boolean {
    localStorage.removeItem(PREFIX + key);
    return super.delete(key);
  }
}

type Bytes = Uint8Array<ArrayBuffer>;

/** The phone's files, kept over a reload. */
export async function openKeptFiles(): Promise<Map<string, Bytes>> {
  const database = await openDatabase();
  // A transaction ends by itself once it has no requests left, so each write opens another.
  const openStore = (): IDBObjectStore =>
    database.transaction('files', 'readwrite').objectStore('files');
  const store = openStore();
  // Both lists come in the order of the keys and from one transaction, so equal indexes belong
  // together.
  const [paths, contents] = await Promise.all([
    finish(store.getAllKeys()),
    finish(store.getAll() as IDBRequest<Bytes[]>),
  ]);

  class KeptFiles extends Map<string, Bytes> {
    override set(path: string, bytes: Bytes): this {
      // Not awaited, because a Map's set has to return at once.
      openStore().put(bytes, path);
      return super.set(path, bytes);
    }
    override delete(path: string): boolean {
      openStore().delete(path);
      return super.delete(path);
    }
  }
  const files = new KeptFiles();
  // Goes round the override, which would write each file back just after reading it.
  paths.forEach((path, index) => Map.prototype.set.call(files, path, contents[index]));
  return files;
}

/** Empties the phone, with the app's own storage, when it belongs to an earlier backend that knew other accounts. */
export async function keepToBackend({ key }: { readonly key: string }): Promise<void> {
  // On a first start the kept key is null, so this erases as well. The new key is stored only
  // afterwards, so an erasure that failed is tried again at the next start.
  if (localStorage.getItem('backend-key') !== key) await erasePhone();
  localStorage.setItem('backend-key', key);
}

export async function erasePhone(): Promise<void> {
  // Object.keys gives a finished list, so removing entries on the way skips none.
  for (const key of Object.keys(localStorage))
    if (!key.startsWith(PAGE_PREFIX)) localStorage.removeItem(key);
  const database = await openDatabase();
  await finish(database.transaction('files', 'readwrite').objectStore('files').clear());
  database.close();
}

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open('phone-files');
  // Runs only when the database is first created, and before 'success', so the store exists once
  // finish resolves.
  request.addEventListener('upgradeneeded', () => request.result.createObjectStore('files'));
  return finish(request);
}

function finish<Result>(request: IDBRequest<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error!));
  });
}
