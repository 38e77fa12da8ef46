import { logTaggedError } from '../../core/app-log';
import type { Container } from '../../core/state/container';
import { createGenericErrorNotice } from './generic-error';

/** Hears of every error that nobody caught. In a release none of them goes any further; developers see them whole. */
export function installErrorHooks(container: Container): void {
  const showNotice = createGenericErrorNotice(container);

  function handle(event: Event, error: unknown): void {
    if (import.meta.env.PROD) event.preventDefault();
    // Without an error object it is a remark of the browser's, such as a layout observer that fell behind.
    if (event.type === 'error' && (error === null || error === undefined)) return;
    logTaggedError('async', error);
    showNotice();
  }

  addEventListener('unhandledrejection', (event) => handle(event, event.reason));
  addEventListener('error', (event) => handle(event, event.error));
}

/** For React's root: errors of views, in whose place the boundary shows its own view. */
export function logViewError(error: unknown): void {
  logTaggedError('view', error);
  if (import.meta.env.DEV) console.error(error);
}
