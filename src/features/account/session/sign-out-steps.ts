import { runWithin } from '../../../core/run-within';
import { provider } from '../../../core/state/provider';

/** What has to be closed on this phone before the session ends. Neither a failure nor silence holds up the sign-out. */
export interface SignOutStep {
  /** LIMIT_MS when missing. */
  readonly limitMs?: number;
  readonly run: () => Promise<unknown>;
}

/** Long enough for one call on a slow network, and as long as the user will watch a busy button. */
const LIMIT_MS = 5000;

/** In their order. The app fills it in, since the steps belong to several areas. */
export const signOutStepsProvider = provider<readonly SignOutStep[]>('signOutSteps', () => [], {
  keepAlive: true,
});

export async function runSignOutSteps(steps: readonly SignOutStep[]): Promise<void> {
  for (const { limitMs = LIMIT_MS, run } of steps)
    await runWithin({ timeoutMs: limitMs }, run).catch(() => {});
}
