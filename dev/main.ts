// The whole of Quorvel on this machine: a simulated phone on a page, with the app in it, and a backend of its own.
import { createServer, mergeConfig } from 'vite';
import config from '../vite.config.ts';
import { startBackend } from './backend/server.ts';
import { phonePage } from './phone/vite-plugin.ts';

const backend = await startBackend({ isAlive: true });
const server = await createServer(
  mergeConfig(config, {
    // Already loaded. Vite would start again with every change of the backend, which the configuration of tests uses.
    configFile: false,
    clearScreen: false,
    logLevel: 'warn',
    plugins: [phonePage(backend.url)],
    optimizeDeps: { entries: ['index.html', 'dev/phone/index.html'] },
  }),
);
await server.listen();

console.log(`Quorvel is on ${server.resolvedUrls?.local[0]}dev/phone/`);
console.log('Ctrl+C ends it.');
