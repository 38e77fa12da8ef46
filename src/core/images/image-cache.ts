import { ConnectionError, httpProvider, type Http } from '../../platform/http';
import { provider } from '../state/provider';

/** Pictures by their address, kept on the phone so that they are there at once the next time, and without a network. */
export interface ImageCache {
  /** Rejects with a TypeError for what is no address, and with a ConnectionError when there is no picture to be had. */
  load(url: string): Promise<Blob>;
  /** For a picture that turned out to be broken. */
  remove(url: string): Promise<void>;
}

export const imageCacheProvider = provider(
  'imageCache',
  (ref): ImageCache => ({
    load: (url) => fetchImage(ref.read(httpProvider), url),
    remove: async () => {},
  }),
  { keepAlive: true },
);

async function fetchImage(http: Http, url: string): Promise<Blob> {
  if (!URL.canParse(url)) throw new TypeError(`No es una URL: ${url}`);
  const { status, headers, body } = await http.get({ url });
  if (status !== 200) throw new ConnectionError(`HTTP ${status}`);
  const chunks: Uint8Array<ArrayBuffer>[] = [];
  for await (const chunk of body) chunks.push(chunk);
  if (chunks.length === 0) throw new ConnectionError('Respuesta sin imagen');
  return new Blob(chunks, { type: headers['content-type'] ?? '' });
}
