import { logTaggedError } from '../../core/failures/app-log';
import type { Container } from '../../core/state/container';
import { createGenericErrorNotice } from './generic-error';

/** Hears of every error that nobody caught. None of them goes any further. */
export function installErrorHooks(container: Container): void {
  const showNotice = createGenericErrorNotice(container);

  function handle(event: Event, error: unknown): void {
    event.preventDefault();
    logTaggedError('async', error);
    showNotice();
  }

  addEventListener('unhandledrejection', (event) => handle(event, event.reason));
  addEventListener('error', (event) => {
    // Without an error object it is a remark of the browser's, such as a layout observer that fell behind.
    if (event.error !== null && event.error !== undefined) handle(event, event.error);
  });
}

/** For React's root: errors of views, in whose place the boundary shows its own view. */
export function logViewError(error: unknown): void {
  logTaggedError('view', error);
}
