import react from '@vitejs/plugin-react';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './tools/chromium.mjs';
import { messages } from './tools/messages/vite-plugin.ts';
import { startBackend } from './tools/test-commands.ts';
import { TestTotals } from './tools/test-totals.ts';
import { environmentFile } from './tools/vite-env.ts';
import { lineHeights } from './tools/vite-line-heights.ts';

export default defineConfig({
  plugins: [react({ compiler: true }), messages(), lineHeights(), environmentFile()],
  css: { transformer: 'lightningcss' },
  // Found only when a page connects; preparing them then would load the page anew in the middle of its work.
  optimizeDeps: { include: ['@supabase/postgrest-js', '@supabase/realtime-js'] },
  build: {
    target: 'chrome111',
    rolldownOptions: {
      input: ['index.html'],
      // Constants are written where they are used: a screen carries its own icons, and the first one not those of all.
      optimization: { inlineConst: { mode: 'all' } },
    },
  },
  test: {
    reporters: ['default', new TestTotals()],
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          environment: 'node',
          include: ['{src,dev,art,tools}/**/*.test.ts'],
          exclude: ['**/*.screen.test.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'screen',
          include: ['src/**/*.screen.test.{ts,tsx}'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: { executablePath: findChromium()! },
            }),
            instances: [{ browser: 'chromium', viewport: { width: 412, height: 915 } }],
            commands: { startBackend },
          },
        },
      },
    ],
  },
});
