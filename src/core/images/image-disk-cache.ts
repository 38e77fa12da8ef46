import type { Files } from '../../platform/files';
import { ConnectionError, type Http } from '../../platform/http';
import { appLog } from '../app-log';
import { createLatestWrite } from '../latest-write';
import { parseUrl } from '../parse-url';
import { imageCacheFileName, readIndex, writeIndex, type ImageCacheEntry } from './cache-index';
import { fetchImage, type FetchedImage } from './fetch-image';

/** Larger pictures are shown, but would push many small ones out. */
const MAX_IMAGE_BYTES = 12 * 1024 * 1024;
/** A few thousand covers and avatars, in a space that nobody misses on a phone. */
const MAX_FOLDER_BYTES = 80 * 1024 * 1024;
/** Pictures hardly ever change under one address. After this time the server is asked whether one has. */
const FRESH_MS = 30 * 24 * 60 * 60 * 1000;
const INDEX = 'index.json';

type Bytes = Uint8Array<ArrayBuffer>;

export interface ImageDiskCacheParts {
  readonly files: Files;
  readonly http: Http;
  /** In milliseconds since 1970. */
  now(): number;
}

/**
 * Pictures by their address, in a folder of the app with an index beside them. Every file is written under another name
 * and then moved, so that an app that is killed at any moment leaves either the old one or the new one.
 */
export class ImageDiskCache {
  readonly #parts: ImageDiskCacheParts;
  /** In the order of use, the one that was used longest ago first: the phone's clock may be set back. */
  #index = new Map<string, ImageCacheEntry>();
  /** Undefined after a failure: the app goes on without a disk. */
  #folder: Promise<string | undefined> | undefined;
  readonly #fetches = new Map<string, Promise<Bytes>>();
  readonly #writes = new Map<string, Promise<void>>();
  readonly #saveIndex = createLatestWrite(() => this.#writeIndex());

  constructor(parts: ImageDiskCacheParts) {
    this.#parts = parts;
  }

  /** Throws a TypeError for what is no address of a picture, and a ConnectionError when there is no picture to be had. */
  async getBytes(url: string): Promise<Bytes> {
    requireImageAddress(url);
    const folder = await this.#open();
    if (folder === undefined) return (await this.#fetchNew(url)).bytes;
    const fresh = await this.#readFresh(folder, url);
    if (fresh !== undefined) return fresh;
    const running = this.#fetches.get(url);
    if (running !== undefined) return running;
    const fetching = this.#fetchAndStore(folder, url).finally(() => this.#fetches.delete(url));
    this.#fetches.set(url, fetching);
    return fetching;
  }

  async remove(url: string): Promise<void> {
    const folder = await this.#open();
    await this.#writes.get(url);
    const entry = this.#index.get(url);
    if (folder === undefined || entry === undefined) return;
    this.#index.delete(url);
    await this.#deleteFile(folder, entry);
    await this.#saveIndex();
  }

  /** Once for the whole run of the app, whoever asks first. */
  #open(): Promise<string | undefined> {
    this.#folder ??= this.#openFolder().catch((error: unknown) => {
      appLog(`ImageDiskCache: se sigue sin caché en disco (${String(error)})`);
      return undefined;
    });
    return this.#folder;
  }

  async #openFolder(): Promise<string> {
    const { files } = this.#parts;
    const folder = `${await files.supportFolder()}/image_cache`;
    await files.makeFolder(folder);
    const text = await files
      .read(`${folder}/${INDEX}`)
      .then((bytes) => new TextDecoder().decode(bytes))
      .catch(() => '{}');
    const now = this.#parts.now();
    const useOf = ([, { usedAt }]: [string, ImageCacheEntry]): number => Math.min(usedAt, now);
    this.#index = new Map([...readIndex(text)].toSorted((a, b) => useOf(a) - useOf(b)));
    await this.#removeLeftovers(folder);
    await this.#trim(folder);
    return folder;
  }

  /** An app that is killed leaves files that no index names, and that would pile up. */
  async #removeLeftovers(folder: string): Promise<void> {
    const { files } = this.#parts;
    const known = new Set([INDEX, ...[...this.#index.values()].map(({ fileName }) => fileName)]);
    const names = await files.list(folder).catch(() => []);
    await Promise.all(
      names
        .filter((name) => !known.has(name))
        .map((name) => files.remove(`${folder}/${name}`).catch(() => {})),
    );
  }

  async #readFresh(folder: string, url: string): Promise<Bytes | undefined> {
    await this.#writes.get(url);
    const entry = this.#index.get(url);
    if (entry === undefined || !this.#isFresh(entry)) return undefined;
    const bytes = await this.#readFile(folder, entry);
    if (bytes !== undefined) {
      this.#use(url, entry); // It reaches the disk with the next change.
      return bytes;
    }
    this.#index.delete(url);
    void this.#saveIndex();
    return undefined;
  }

  #isFresh({ storedAt }: ImageCacheEntry): boolean {
    const age = this.#parts.now() - storedAt;
    return age >= 0 && age <= FRESH_MS; // Below zero the clock was wrong, then or now.
  }

  #use(url: string, entry: ImageCacheEntry): void {
    this.#index.delete(url);
    this.#index.set(url, { ...entry, usedAt: this.#parts.now() });
  }

  /** An old copy is better than no picture. */
  async #fetchAndStore(folder: string, url: string): Promise<Bytes> {
    const entry = this.#index.get(url);
    try {
      let image = await fetchImage(this.#parts.http, url, entry?.etag);
      if (image === undefined) {
        const bytes = entry && (await this.#readFile(folder, entry));
        if (entry !== undefined && bytes !== undefined) {
          this.#use(url, { ...entry, storedAt: this.#parts.now() });
          void this.#saveIndex();
          return bytes;
        }
        image = await this.#fetchNew(url);
      }
      this.#store(folder, url, image);
      return image.bytes;
    } catch (error) {
      const old = entry && (await this.#readFile(folder, entry));
      if (old === undefined) throw error;
      return old;
    }
  }

  async #fetchNew(url: string): Promise<FetchedImage> {
    const image = await fetchImage(this.#parts.http, url);
    if (image === undefined) throw new ConnectionError('Respuesta sin imagen');
    return image;
  }

  /** Nobody waits for the disk: the picture is shown while it is written. */
  #store(folder: string, url: string, image: FetchedImage): void {
    if (image.bytes.length > MAX_IMAGE_BYTES) return;
    const writing = this.#write(folder, url, image)
      .catch((error: unknown) =>
        appLog(`ImageDiskCache: no se pudo guardar ${url} (${String(error)})`),
      )
      .finally(() => {
        if (this.#writes.get(url) === writing) this.#writes.delete(url);
      });
    this.#writes.set(url, writing);
  }

  async #write(folder: string, url: string, { bytes, etag }: FetchedImage): Promise<void> {
    const { files } = this.#parts;
    const fileName = imageCacheFileName(url);
    const path = `${folder}/${fileName}`;
    await files.write(`${path}.part`, bytes);
    await files.move(`${path}.part`, path);
    const time = this.#parts.now();
    this.#use(url, { fileName, size: bytes.length, etag, storedAt: time, usedAt: time });
    await this.#trim(folder);
    await this.#saveIndex();
  }

  /** What was used longest ago goes first. */
  async #trim(folder: string): Promise<void> {
    let total = 0;
    for (const { size } of this.#index.values()) total += size;
    for (const [url, entry] of this.#index) {
      if (total <= MAX_FOLDER_BYTES) return;
      this.#index.delete(url);
      total -= entry.size;
      await this.#deleteFile(folder, entry);
    }
  }

  async #readFile(folder: string, { fileName }: ImageCacheEntry): Promise<Bytes | undefined> {
    return this.#parts.files.read(`${folder}/${fileName}`).catch(() => undefined);
  }

  async #deleteFile(folder: string, { fileName }: ImageCacheEntry): Promise<void> {
    await this.#parts.files.remove(`${folder}/${fileName}`).catch(() => {});
  }

  async #writeIndex(): Promise<void> {
    const folder = await this.#folder;
    if (folder === undefined) return;
    const { files } = this.#parts;
    const path = `${folder}/${INDEX}`;
    await files.write(`${path}.tmp`, new TextEncoder().encode(writeIndex(this.#index)));
    await files.move(`${path}.tmp`, path);
  }
}

/** Users supply such addresses: they lead to other web sites, never into the app's own pages or files. */
function requireImageAddress(url: string): void {
  const address = parseUrl(url);
  const isWebSite = address?.protocol === 'https:' || address?.protocol === 'http:';
  const isOwn = typeof location !== 'undefined' && address?.origin === location.origin;
  if (!isWebSite || isOwn) throw new TypeError(`No es una URL: ${url}`);
}
