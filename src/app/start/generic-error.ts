import type { Container } from '../../core/state/container';
import { clockProvider } from '../../core/time/clock';
import { SECOND, type Instant } from '../../core/time/instant';
import { snackBarsProvider } from '../../ui/navigation/snack-bars';

/** Errors often come in swarms; the user needs to hear of a swarm once. */
const QUIET_TIME = 4 * SECOND;

/** Gives the function that tells the user that something went wrong, for errors that nobody caught. */
export function createGenericErrorNotice(container: Container): () => void {
  let lastShownAt: Instant | undefined;
  return () => {
    const now = container.read(clockProvider)();
    if (lastShownAt !== undefined && now - lastShownAt < QUIET_TIME) return;
    const snackBars = container.read(snackBarsProvider);
    if (!snackBars.isAttached) return;
    lastShownAt = now;
    snackBars.replaceCurrent({ message: (texts) => texts.somethingWentWrongTryAgainMoment });
  };
}
