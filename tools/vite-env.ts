import { readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

/** Packs the `.env` file with the app, which reads the backend's address and key from it when it starts. */
export function environmentFile(): Plugin {
  return {
    name: 'environment-file',
    apply: 'build',
    generateBundle() {
      try {
        this.emitFile({ type: 'asset', fileName: '.env', source: readFileSync('.env') });
      } catch {
        this.warn(
          'There is no .env file, so this build cannot start. Copy .env.example and fill it in.',
        );
      }
    },
  };
}
