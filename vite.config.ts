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
  // All packages that pages use. One that is found only later is prepared then, and pages lose what they have loaded: a
  // test file then has no tests, above all when several runs share the prepared packages.
  optimizeDeps: {
    include: [
      '@capacitor/app',
      '@capacitor/push-notifications',
      '@supabase/postgrest-js',
      '@supabase/realtime-js',
      'country-flag-icons/string/3x2',
      'react-dom/client',
      'virtua',
    ],
  },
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
    // Only a test that hangs takes so long, however busy the machine is, and only what never comes keeps one waiting.
    testTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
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
