import { asRecord } from '../json';

/** What is known of a stored picture. Times are in milliseconds since 1970, as the file keeps them. */
export interface ImageCacheEntry {
  readonly fileName: string;
  readonly size: number;
  readonly etag: string | undefined;
  /** When the bytes came, or when the server last said that they are still the newest. */
  readonly storedAt: number;
  readonly usedAt: number;
}

export type ImageCacheIndex = ReadonlyMap<string, ImageCacheEntry>;

export function writeIndex(index: ImageCacheIndex): string {
  const entries = [...index].map(([url, { fileName, size, storedAt, usedAt, etag }]) => [
    url,
    { f: fileName, b: size, s: storedAt, u: usedAt, e: etag ?? null },
  ]);
  return JSON.stringify(Object.fromEntries(entries));
}

/** An unreadable index counts as empty, and an unreadable entry as missing. */
export function readIndex(text: string): Map<string, ImageCacheEntry> {
  const index = new Map<string, ImageCacheEntry>();
  let json: unknown;
  try {
    json = JSON.parse(text);
  } catch {
    return index;
  }
  for (const [url, value] of Object.entries(asRecord(json))) {
    const entry = readEntry(value);
    if (entry !== undefined) index.set(url, entry);
  }
  return index;
}

/** Names a picture's file: the address's 64-bit FNV-1a hash as a signed number in hexadecimal. */
export function imageCacheFileName(url: string): string {
  let hash = 0xcbf29ce484222325n;
  for (const byte of new TextEncoder().encode(url))
    hash = BigInt.asUintN(64, (hash ^ BigInt(byte)) * 0x100000001b3n);
  return `${BigInt.asIntN(64, hash).toString(16).padStart(16, '0')}.img`;
}

/** The sign stands before the digits, but behind the zeros that fill the name up. */
const FILE_NAME = /^[-0-9a-f]{16,17}\.img$/;

function readEntry(value: unknown): ImageCacheEntry | undefined {
  const { f, b, s, u, e } = asRecord(value);
  // Names of another form are not ours, and could lead out of the folder.
  if (typeof f !== 'string' || !FILE_NAME.test(f) || !isWhole(b) || !isWhole(s)) return undefined;
  const etag = typeof e === 'string' ? e : undefined;
  return { fileName: f, size: b, etag, storedAt: s, usedAt: isWhole(u) ? u : s };
}

function isWhole(value: unknown): value is number {
  return Number.isSafeInteger(value);
}
