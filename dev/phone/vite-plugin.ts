import type { Plugin } from 'vite';

/**
 * For the development server alone: tells the app where the backend is, and lets the phone around its frame put on the
 * bridges before the app starts. In a window of its own the app finds no phone.
 */
export function phonePage(backendUrl: string): Plugin {
  // The key is another one in each run, by which the phone notices that the backend began anew.
  const key = `development-${Date.now()}`;
  const environment = `SUPABASE_URL=${backendUrl}\nSUPABASE_PUBLISHABLE_KEY=${key}\n`;
  return {
    name: 'phone-page',
    apply: 'serve',
    configureServer({ middlewares }) {
      middlewares.use('/.env', (_request, response) => void response.end(environment));
    },
    transformIndexHtml(_html, { path }) {
      if (path !== '/index.html') return [];
      const children = 'parent.connectToPhone?.(window)';
      return [{ tag: 'script', children, injectTo: 'head-prepend' }];
    },
  };
}
