import { provider } from '../state/provider';
import { imageCacheProvider, type ImageCache } from './image-cache';

/** Several screens full of covers and avatars. What is older is loaded again from the phone's storage. */
const MAX_IMAGES = 200;

/** The pictures seen last, under addresses of this page: they can be drawn at once, and a canvas may read them. */
export class ImageMemory {
  readonly #cache: ImageCache;
  /** By their address outside, the one that was used longest ago first. */
  readonly #sources = new Map<string, string>();
  readonly #loading = new Map<string, Promise<string>>();

  constructor(cache: ImageCache) {
    this.#cache = cache;
  }

  find(url: string): string | undefined {
    const source = this.#sources.get(url);
    if (source === undefined) return undefined;
    this.#sources.delete(url);
    this.#sources.set(url, source);
    return source;
  }

  async load(url: string): Promise<string> {
    const known = this.find(url);
    if (known !== undefined) return known;
    const loading = this.#loading.get(url) ?? this.#fetch(url);
    this.#loading.set(url, loading);
    return loading;
  }

  /** For a picture that can't be decoded: the next one who asks gets it anew. */
  forget(url: string): void {
    this.#release(url);
    void this.#cache.remove(url).catch(() => {}); // Then it is found broken again, and removed again.
  }

  dispose(): void {
    for (const url of this.#sources.keys()) this.#release(url);
  }

  async #fetch(url: string): Promise<string> {
    try {
      const source = URL.createObjectURL(await this.#cache.load(url));
      this.#sources.set(url, source);
      const [oldest] = this.#sources.keys();
      if (this.#sources.size > MAX_IMAGES && oldest !== undefined) this.#release(oldest);
      return source;
    } finally {
      this.#loading.delete(url);
    }
  }

  /** Images that are on the screen stay there: they have read their picture already. */
  #release(url: string): void {
    const source = this.#sources.get(url);
    if (source !== undefined) URL.revokeObjectURL(source);
    this.#sources.delete(url);
  }
}

export const imageMemoryProvider = provider(
  'imageMemory',
  (ref) => {
    const memory = new ImageMemory(ref.watch(imageCacheProvider));
    ref.onDispose(() => memory.dispose());
    return memory;
  },
  { keepAlive: true },
);
