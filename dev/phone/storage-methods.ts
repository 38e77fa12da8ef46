/*
 * Answers the app's calls for preferences and files from two maps held by the simulated phone. A
 * table pairs each channel and method name with the argument checks and a handler that works on
 * those maps. File contents cross the bridge as base64 text but are kept as bytes under their full
 * path, so a folder exists only as the beginning of a path. Reading, moving and hashing share one
 * lookup that throws for a missing file.
 */
import { decodeBase64, encodeBase64 } from '../../src/core/base64';
import { PlatformError } from '../../src/platform/channels';
import type { PreferenceValue } from '../../src/platform/preferences';
import {
  isBoolean,
  isListOf,
  isNumber,
  isOptional,
  isText,
  method,
  type Methods,
  type PhoneParts,
} from './method';

export const SUPPORT_FOLDER = '/data/quorvel/files';
export const TEMPORARY_FOLDER = '/data/quorvel/cache';

const isPreference = (value: unknown): value is PreferenceValue =>
  isText(value) || isNumber(value) || isBoolean(value) || isListOf(isText)(value);

/** The panel follows the room that the app is in by this preference. */
const ROOM_PREFERENCE = 'active_room_id';

/**
 * In `list`, `/a/b.txt` under `/a` becomes `b.txt`, while `/a/c/d.txt` becomes `c/d.txt` and is
 * dropped for its slash. In `read`, start 4 and length 3 give bytes 4 to 6; without a length the
 * end is Infinity, which `subarray` clamps to the end of the file.
 */
export const storageMethods: Readonly<Record<string, Methods>> = {
  'quorvel/preferences': {
    get: method({ key: isText }, ({ key }, { preferences }) => preferences.get(key) ?? null),
    set: method({ key: isText, value: isPreference }, ({ key, value }, phone) => {
      phone.preferences.set(key, value);
      if (key === ROOM_PREFERENCE) phone.callPanel('roomChanged', value);
    }),
    remove: method({ key: isText }, ({ key }, phone) => {
      phone.preferences.delete(key);
      if (key === ROOM_PREFERENCE) phone.callPanel('roomChanged', '');
    }),
    keys: method({}, (_, { preferences }) => [...preferences.keys()]),
  },
  'quorvel/files': {
    supportFolder: method({}, () => SUPPORT_FOLDER),
    temporaryFolder: method({}, () => TEMPORARY_FOLDER),
    makeFolder: method({ path: isText }, () => null), // Folders are only parts of paths here.
    list: method({ path: isText }, ({ path }, { files }) =>
      [...files.keys()]
        .filter((file) => file.startsWith(`${path}/`))
        .map((file) => file.slice(path.length + 1))
        .filter((name) => !name.includes('/')),
    ),
    length: method({ path: isText }, ({ path }, { files }) => files.get(path)?.length ?? null),
    read: method(
      { path: isText, start: isOptional(isNumber), length: isOptional(isNumber) },
      ({ path, start = 0, length = Infinity }, phone) =>
        encodeBase64(readFile(phone, path).subarray(start, start + length)),
    ),
    write: method({ path: isText, data: isText }, ({ path, data }, { files }) => {
      files.set(path, decodeBase64(data));
    }),
    append: method({ path: isText, data: isText }, ({ path, data }, { files }) => {
      // Appending to a path without a file starts from no bytes, so it creates the file.
      files.set(path, joinBytes(files.get(path) ?? new Uint8Array(), decodeBase64(data)));
    }),
    move: method({ from: isText, to: isText }, ({ from, to }, phone) => {
      // A missing source throws here, before the target is replaced.
      phone.files.set(to, readFile(phone, from));
      phone.files.delete(from);
    }),
    remove: method({ path: isText }, ({ path }, { files }) => void files.delete(path)),
    sha256: method({ path: isText }, ({ path }, phone) => hashFile(phone, path)),
  },
};

export async function hashFile(phone: PhoneParts, path: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', readFile(phone, path));
  // Without the padding, a byte of 10 would give `a` instead of `0a`, and the text would lose its
  // fixed 64 digits.
  return [...new Uint8Array(digest)].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}

/**
 * Throws for an unknown path, whereas `length` answers null and `remove` passes over it in
 * silence.
 */
function readFile({ files }: PhoneParts, path: string): Uint8Array<ArrayBuffer> {
  const bytes = files.get(path);
  if (bytes === undefined) throw new PlatformError('missing', `No file ${path}`);
  return bytes;
}

function joinBytes(first: Uint8Array, second: Uint8Array): Uint8Array<ArrayBuffer> {
  const whole = new Uint8Array(first.length + second.length);
  whole.set(first);
  // With 3 and 2 bytes, the second part starts at index 3 of 5.
  whole.set(second, first.length);
  return whole;
}
