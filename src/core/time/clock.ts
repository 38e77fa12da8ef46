import { provider } from '../state/provider';
import { MILLISECOND, type Instant } from './instant';

/** The phone's own clock, which may be wrong. */
export const clockProvider = provider('clock', () => (): Instant => Date.now() * MILLISECOND, {
  keepAlive: true,
});
