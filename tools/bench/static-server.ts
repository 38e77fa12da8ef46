/*
 * Runs an HTTP server on the loopback address over a folder of built files. A request's path is
 * looked up among the caller's extra files first and read from disk otherwise. Any rejection on
 * that way, such as a file that can't be read, is answered with 404. The caller gets the URL once
 * the server listens, and calls close when done.
 */
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { gzipSync } from 'node:zlib';

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.webp': 'image/webp',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.woff2': 'font/woff2',
};

const COMPRESSED = new Set(['.html', '.js', '.css', '.json', '.svg']);

/** Serves a built app as a web server would: compressed, with names that can be kept for ever. */
export async function serveFolder(
  folder: string,
  extraFiles: Readonly<Record<string, string>>,
): Promise<{ readonly url: string; close(): void }> {
  const compressed = new Map<string, Buffer>();
  const server = createServer((request, response) => {
    void answer(new URL(request.url ?? '/', 'http://app').pathname).then(
      ({ body, headers }) => response.writeHead(200, headers).end(body),
      () => response.writeHead(404).end(),
    );
  });

  async function answer(path: string) {
    const extra = extraFiles[path];
    if (extra !== undefined) return { body: extra, headers: { 'cache-control': 'no-store' } };
    const file = join(folder, normalize(path === '/' ? '/index.html' : path));
    const extension = extname(file);
    const headers: Record<string, string> = {
      'content-type': TYPES[extension] ?? 'application/octet-stream',
      'cache-control': path.includes('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
    };
    if (!COMPRESSED.has(extension)) return { body: await readFile(file), headers };
    headers['content-encoding'] = 'gzip';
    // Text kinds are zipped on their first request and kept by file path, so a file changed after
    // that is still served with its old content.
    const body = compressed.get(file) ?? gzipSync(await readFile(file));
    compressed.set(file, body);
    return { body, headers };
  }

  // Port 0 lets the system pick a free port, which address() can tell only once the server
  // listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`,
    close: () => {
      // Without this, connections that a browser holds open could keep the server from ending.
      server.closeAllConnections();
      server.close();
    },
  };
}
