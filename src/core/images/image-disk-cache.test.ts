import { expect, test, vi } from 'vitest';
import { FileError, type Files } from '../../platform/files';
import { ConnectionError, type Http, type HttpRequest } from '../../platform/http';
import { imageCacheFileName } from './cache-index';
import { ImageDiskCache } from './image-disk-cache';

const MIB = 1024 * 1024;
const DAY_MS = 24 * 60 * 60 * 1000;
const URL_A = 'https://pictures.example/a.webp';

/** A disk that outlives the app. Once the app is killed, nothing that it still does arrives. */
class Disk {
  readonly content = new Map<string, Uint8Array<ArrayBuffer>>();

  /** The app is killed at its write number `operationsLeft`, which leaves half of a file. */
  connect(operationsLeft = Infinity): Files {
    let left = operationsLeft;
    const step = async (): Promise<void> => {
      if (left-- <= 0) await new Promise(() => {});
    };
    const read = async (path: string) => {
      const bytes = this.content.get(path);
      if (bytes === undefined) throw new FileError('missing', path);
      return bytes;
    };
    return {
      ...noDisk,
      supportFolder: async () => '/app',
      makeFolder: async () => {},
      read,
      write: async (path, bytes) => {
        if (left < 1) this.content.set(path, bytes.slice(0, bytes.length / 2));
        await step();
        this.content.set(path, bytes);
      },
      move: async (from, to) => {
        await step();
        this.content.set(to, await read(from));
        this.content.delete(from);
      },
      remove: async (path) => {
        await step();
        this.content.delete(path);
      },
    };
  }

  get pictures(): string[] {
    return [...this.content.keys()].filter((path) => path.endsWith('.img'));
  }
}

const fail = (): Promise<never> => Promise.reject(new FileError('unavailable', 'No disk'));
const noDisk: Files = {
  supportFolder: fail,
  temporaryFolder: fail,
  makeFolder: fail,
  list: fail,
  length: fail,
  read: fail,
  write: fail,
  append: fail,
  move: fail,
  remove: fail,
  sha256: fail,
};

class FakeServer implements Http {
  readonly requests: HttpRequest[] = [];
  isOffline = false;
  status = 200;
  size = 4;

  readonly get: Http['get'] = async (request) => {
    this.requests.push(request);
    if (this.isOffline) throw new ConnectionError('Failed to fetch');
    const isKnown = request.headers?.['if-none-match'] === 'v1';
    const bytes = new Uint8Array(this.size).fill(this.requests.length);
    return {
      status: isKnown ? 304 : this.status,
      headers: { etag: 'v1' },
      body: (async function* () {
        yield bytes;
      })(),
    };
  };
}

function createCache(disk = new Disk()) {
  const server = new FakeServer();
  const clock = { now: 1_750_000_000_000 };
  const open = (files = disk.connect()): ImageDiskCache =>
    new ImageDiskCache({ files, http: server, now: () => clock.now });
  return { disk, server, clock, open, cache: open() };
}

const isIdle = () => new Promise((resolve) => setTimeout(resolve, 5));

test('names files by the signed hash of their address', () => {
  expect(imageCacheFileName('')).toBe('-340d631b7bdddcdb.img');
  expect(imageCacheFileName('a')).toBe('-509c23b379fe1374.img');
  for (const url of ['a', 'b', URL_A, 'https://ñ.example/ü'])
    expect(imageCacheFileName(url)).toMatch(/^(-[0-9a-f]{15,16}|[0-9a-f]{16})\.img$/);
});

test('asks for a fresh picture once, and only whether an old one has changed', async () => {
  const { cache, server, clock, open } = createCache();
  const [first, second] = await Promise.all([cache.getBytes(URL_A), cache.getBytes(URL_A)]);
  expect(second).toBe(first);
  await isIdle();
  clock.now += 29 * DAY_MS;
  const nextRun = open();
  expect(await nextRun.getBytes(URL_A)).toEqual(first);
  expect(server.requests).toHaveLength(1);
  clock.now += 2 * DAY_MS;
  expect(await nextRun.getBytes(URL_A)).toEqual(first);
  expect(server.requests[1]?.headers).toEqual({ 'if-none-match': 'v1' });
  clock.now += 29 * DAY_MS;
  await nextRun.getBytes(URL_A);
  expect(server.requests).toHaveLength(2);
});

test('shows an old copy when there is no better one, and fails without', async () => {
  const { cache, server, clock } = createCache();
  const bytes = await cache.getBytes(URL_A);
  clock.now += 31 * DAY_MS;
  server.isOffline = true;
  expect(await cache.getBytes(URL_A)).toEqual(bytes);
  server.isOffline = false;
  server.status = 404;
  await expect(cache.getBytes('https://pictures.example/b')).rejects.toThrow('HTTP 404');
});

test('fetches again what was deleted behind its back', async () => {
  const { cache, server, disk } = createCache();
  await cache.getBytes(URL_A);
  await isIdle();
  for (const path of disk.pictures) disk.content.delete(path);
  await cache.getBytes(URL_A);
  expect(server.requests).toHaveLength(2);
});

test('stores no picture over 12 MiB and takes none over 32', async () => {
  const { cache, server, disk } = createCache();
  server.size = 13 * MIB;
  expect((await cache.getBytes(URL_A)).length).toBe(13 * MIB);
  await isIdle();
  expect(disk.pictures).toEqual([]);
  server.size = 33 * MIB;
  await expect(cache.getBytes(URL_A)).rejects.toThrow(ConnectionError);
});

test('makes room by what was used longest ago', async () => {
  const { cache, server, disk, clock } = createCache();
  server.size = 11 * MIB;
  for (let number = 0; number < 8; number++) {
    clock.now += 1000;
    await cache.getBytes(`${URL_A}?${number}`);
    await isIdle();
    if (number > 0) await cache.getBytes(`${URL_A}?0`);
  }
  expect(disk.pictures).toHaveLength(7);
  expect(disk.content.has(`/app/image_cache/${imageCacheFileName(`${URL_A}?0`)}`)).toBe(true);
  expect(disk.content.has(`/app/image_cache/${imageCacheFileName(`${URL_A}?1`)}`)).toBe(false);
});

test.each(['file:///data/secrets', 'javascript:alert(1)', 'data:image/png;base64,', 'a.webp', ''])(
  'takes no address such as "%s"',
  async (url) => {
    const { cache, server } = createCache();
    await expect(cache.getBytes(url)).rejects.toThrow('No es una URL');
    expect(server.requests).toEqual([]);
  },
);

test('goes on without a disk', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const { open, server } = createCache();
  const cache = open(noDisk);
  await cache.getBytes(URL_A);
  await cache.getBytes(URL_A);
  expect(server.requests).toHaveLength(2);
});

test('gives only whole pictures after the app was killed at any write', async () => {
  for (let operations = 0; operations < 24; operations++) {
    const { disk, server, open, clock } = createCache();
    const dying = open(disk.connect(operations));
    for (let number = 0; number < 4; number++) {
      clock.now += 1000;
      await Promise.race([dying.getBytes(`${URL_A}?${number}`), isIdle()]);
      await Promise.resolve();
    }
    await isIdle();
    const next = open();
    for (let number = 0; number < 4; number++)
      expect(await next.getBytes(`${URL_A}?${number}`)).toHaveLength(server.size);
  }
});
