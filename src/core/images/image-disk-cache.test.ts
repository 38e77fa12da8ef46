/*
 * Runs the cache against a disk and a server that live in memory, and a clock that moves only when
 * a test moves it. A further call of open() stands for the next run of the app: nothing is carried
 * over but the files on the disk. Pictures are stored after getBytes has answered, so a test that
 * looks at the disk or starts a new run waits with isIdle first. The recorded requests show
 * whether a picture was kept, asked about again or fetched whole.
 */
import { expect, test, vi } from 'vitest';
import { FileError, type Files } from '../../platform/files';
import { ConnectionError, type Http, type HttpRequest } from '../../platform/http';
import { imageCacheFileName, readIndex } from './cache-index';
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
      // A killed app gets neither a result nor an error. A rejection would run the cache's catch
      // handlers instead, as if the disk had merely failed.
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
        // Looked at before step() counts this write, so it holds for the very write that then
        // hangs: of 4 bytes, 2 stay under the path.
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
      list: async (folder) => [...this.content.keys()].map((path) => path.slice(folder.length + 1)),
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
  etag = 'v1';
  status = 200;
  size = 4;

  readonly get: Http['get'] = async (request) => {
    this.requests.push(request);
    if (this.isOffline) throw new ConnectionError('Failed to fetch');
    const isKnown = request.headers?.['if-none-match'] === this.etag;
    // Filled with the number of the request, so that the bytes tell a kept copy from a new
    // download: the first answer is all 1, the second all 2.
    const bytes = new Uint8Array(this.size).fill(this.requests.length);
    return {
      status: isKnown ? 304 : this.status,
      headers: { etag: this.etag },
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

/** With the sign so far inside that the name begins with a zero: one address in 256 is like that. */
const URL_WITH_INNER_SIGN = Array.from(
  { length: 5000 },
  (_, number) => `https://${number}.example/picture.webp`,
).find((url) => imageCacheFileName(url).startsWith('0-'))!;

test('names files by the signed hash of their address', () => {
  expect(imageCacheFileName('')).toBe('-340d631b7bdddcdb.img');
  expect(imageCacheFileName('a')).toBe('-509c23b379fe1374.img');
  for (const url of ['a', 'b', URL_A, 'https://ñ.example/ü', URL_WITH_INNER_SIGN])
    expect(imageCacheFileName(url)).toMatch(/^(0*-[0-9a-f]+|[0-9a-f]+)\.img$/);
});

test.each([URL_A, URL_WITH_INNER_SIGN])(
  'asks for a fresh picture once, and only whether an old one has changed: %s',
  async (url) => {
    const { cache, server, clock, open } = createCache();
    // Both calls find nothing stored, and the second gets the promise that the first left in
    // #fetches: the same array, from one request.
    const [first, second] = await Promise.all([cache.getBytes(url), cache.getBytes(url)]);
    expect(second).toBe(first);
    await isIdle();
    clock.now += 29 * DAY_MS;
    const nextRun = open();
    expect(await nextRun.getBytes(url)).toEqual(first);
    expect(server.requests).toHaveLength(1);
    // Day 31 is past the 30 fresh days, so the etag goes along, and the 304 sets storedAt to now.
    // Day 60 is then only 29 days later, and no third request follows.
    clock.now += 2 * DAY_MS;
    expect(await nextRun.getBytes(url)).toEqual(first);
    expect(server.requests[1]?.headers).toEqual({ 'if-none-match': 'v1' });
    clock.now += 29 * DAY_MS;
    await nextRun.getBytes(url);
    expect(server.requests).toHaveLength(2);
  },
);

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
  // The missing file makes #readFresh drop the entry, and its etag with it. Had the etag been
  // sent, a 304 would have come back with no copy to show, and a third request would follow.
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

test('a picture from a time that has not come yet is no fresh one', async () => {
  const { cache, server, clock, open } = createCache();
  clock.now += 365 * DAY_MS;
  await cache.getBytes(URL_A);
  await isIdle();
  // The age of the copy is now minus 365 days, which #isFresh refuses. The entry keeps its etag,
  // so the server is only asked for a change.
  clock.now -= 365 * DAY_MS;
  await open().getBytes(URL_A);
  expect(server.requests[1]?.headers).toEqual({ 'if-none-match': 'v1' });
});

test('an empty answer is no picture, and replaces none', async () => {
  const { cache, server, clock } = createCache();
  const bytes = await cache.getBytes(URL_A);
  clock.now += 31 * DAY_MS;
  server.size = 0;
  // With the old etag the server would answer 304. A new one makes it send status 200 with an
  // empty body.
  server.etag = 'v2';
  expect(await cache.getBytes(URL_A)).toEqual(bytes);
  await expect(cache.getBytes(`${URL_A}?new`)).rejects.toThrow('Respuesta sin imagen');
});

// Seven pictures of 11 MiB make 77 and fit into 80; the eighth makes 88, so one must go. Number 0
// is used after each later store and moves to the end, which leaves number 1 in front. When the
// clock goes back, the latest use has the lowest time: choosing by usedAt would drop the newest
// picture.
test.each([1000, -1000])(
  'makes room by what was used longest ago, the clock going %i ms',
  async (step) => {
    const { cache, server, disk, clock } = createCache();
    server.size = 11 * MIB;
    for (let number = 0; number < 8; number++) {
      clock.now += step;
      await cache.getBytes(`${URL_A}?${number}`);
      await isIdle();
      if (number > 0) await cache.getBytes(`${URL_A}?0`);
    }
    expect(disk.pictures).toHaveLength(7);
    expect(disk.content.has(`/app/image_cache/${imageCacheFileName(`${URL_A}?0`)}`)).toBe(true);
    expect(disk.content.has(`/app/image_cache/${imageCacheFileName(`${URL_A}?1`)}`)).toBe(false);
  },
);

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

test('after the app was killed at any write, pictures are whole and nothing is left over', async () => {
  // Storing a picture takes at most four counted steps: write and move the picture, write and move
  // the index. Four pictures need no more than 16, so 24 rounds reach each step and also runs that
  // end unharmed.
  for (let operations = 0; operations < 24; operations++) {
    const { disk, server, open, clock } = createCache();
    const urls = [0, 1, 2, 3].map((number) => `${URL_A}?${number}`);
    const dying = open(disk.connect(operations));
    for (const url of urls) {
      clock.now += 1000;
      await Promise.race([dying.getBytes(url), isIdle()]);
    }
    await isIdle();
    const next = open();
    await next.remove(URL_A); // Opens the folder and changes nothing.
    // A kill before the first index was moved into place leaves no such file. That must read as an
    // index without entries, and a picture that was already moved must be gone again.
    const index = readIndex(
      new TextDecoder().decode(disk.content.get('/app/image_cache/index.json')),
    );
    const known = [...index.values()].map(({ fileName }) => `/app/image_cache/${fileName}`);
    expect(disk.pictures.toSorted()).toEqual(known.toSorted());
    expect([...disk.content.keys()].filter((path) => /part|tmp/.test(path))).toEqual([]);
    // Half a picture would have 2 bytes instead of 4. One that was lost in the kill is fetched
    // again here.
    for (const url of urls) expect(await next.getBytes(url)).toHaveLength(server.size);
  }
});
