import { filesProvider } from '../../platform/files';
import { httpProvider } from '../../platform/http';
import { provider } from '../state/provider';
import { clockProvider } from '../time/clock';
import { MILLISECOND } from '../time/instant';
import { ImageDiskCache } from './image-disk-cache';

/** Pictures by their address, kept on the phone so that they are there at once the next time, and without a network. */
export interface ImageCache {
  /** Rejects with a TypeError for what is no address, and with a ConnectionError when there is no picture to be had. */
  load(url: string): Promise<Blob>;
  /** For a picture that turned out to be broken. */
  remove(url: string): Promise<void>;
}

/** For code that needs the bytes themselves; views take the image cache. */
export const imageDiskCacheProvider = provider(
  'imageDiskCache',
  (ref) => {
    const readClock = ref.watch(clockProvider);
    return new ImageDiskCache({
      files: ref.watch(filesProvider),
      http: ref.watch(httpProvider),
      now: () => Math.floor(readClock() / MILLISECOND),
    });
  },
  { keepAlive: true },
);

export const imageCacheProvider = provider(
  'imageCache',
  (ref): ImageCache => {
    const cache = ref.watch(imageDiskCacheProvider);
    return {
      // Without a type the browser finds it out from the bytes.
      load: async (url) => new Blob([await cache.getBytes(url)]),
      remove: (url) => cache.remove(url),
    };
  },
  { keepAlive: true },
);
