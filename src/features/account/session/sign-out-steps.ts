import { provider } from '../../../core/state/provider';

/** What has to be closed on this phone before the session ends. A failure never holds up the sign-out. */
export interface SignOutStep {
  readonly limitMs: number;
  run(): Promise<unknown>;
}

/** In their order. The app fills it in, since the steps belong to several areas. */
export const signOutStepsProvider = provider<readonly SignOutStep[]>('signOutSteps', () => [], {
  keepAlive: true,
});

export async function runSignOutSteps(steps: readonly SignOutStep[]): Promise<void> {
  for (const step of steps) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<void>((resolve) => (timer = setTimeout(resolve, step.limitMs)));
    const work = Promise.resolve()
      .then(() => step.run())
      .catch(() => {});
    await Promise.race([work, limit]);
    clearTimeout(timer);
  }
}
