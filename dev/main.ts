// The whole of Quorvel on this machine: a simulated phone on a page, with the app in it, and a backend of its own.
import { createServer } from 'vite';
import { startBackend } from './backend/server.ts';
import { phonePage } from './phone/vite-plugin.ts';

const backend = await startBackend();
const server = await createServer({
  clearScreen: false,
  logLevel: 'warn',
  plugins: [phonePage(backend.url)],
  optimizeDeps: { entries: ['index.html', 'dev/phone/index.html'] },
});
await server.listen();

console.log(`Quorvel is on ${server.resolvedUrls?.local[0]}dev/phone/`);
console.log('Ctrl+C ends it.');
