import { provider } from '../../../core/state/provider';

/** What has to be closed on this phone before the session ends. Neither a failure nor silence holds up the sign-out. */
export interface SignOutStep {
  /** STEP_LIMIT_MS when missing. */
  readonly limitMs?: number;
  run(): Promise<unknown>;
}

/** Long enough for one call on a slow network, and as long as the user will watch a busy button. */
export const STEP_LIMIT_MS = 5000;

/** In their order. The app fills it in, since the steps belong to several areas. */
export const signOutStepsProvider = provider<readonly SignOutStep[]>('signOutSteps', () => [], {
  keepAlive: true,
});

export async function runSignOutSteps(steps: readonly SignOutStep[]): Promise<void> {
  for (const step of steps) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<void>((resolve) => {
      timer = setTimeout(resolve, step.limitMs ?? STEP_LIMIT_MS);
    });
    const work = Promise.resolve()
      .then(() => step.run())
      .catch(() => {});
    await Promise.race([work, limit]);
    clearTimeout(timer);
  }
}
