import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

/** 'inactive': a system dialog is on top. 'hidden', 'paused': in the background. 'detached': the app is going away. */
export type LifeCycleState = 'resumed' | 'inactive' | 'hidden' | 'paused' | 'detached';

export interface LifeCycle {
  readonly current: LifeCycleState;
  readonly changes: Stream<LifeCycleState>;
}

export const lifeCycleProvider = provider(
  'lifeCycle',
  (): LifeCycle => ({ current: 'resumed', changes: new Emitter() }),
  { keepAlive: true },
);

export function isInBackground(state: LifeCycleState): boolean {
  return state === 'hidden' || state === 'paused' || state === 'detached';
}
