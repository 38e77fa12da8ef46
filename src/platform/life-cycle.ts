import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';
import type { Channels } from './channels';

/** 'inactive': a system dialog is on top. 'hidden', 'paused': in the background. 'detached': the app is going away. */
export type LifeCycleState = 'resumed' | 'inactive' | 'hidden' | 'paused' | 'detached';

export interface LifeCycle {
  readonly current: LifeCycleState;
  readonly changes: Stream<LifeCycleState>;
}

const STATES: readonly unknown[] = ['resumed', 'inactive', 'hidden', 'paused', 'detached'];

export const lifeCycleProvider = provider(
  'lifeCycle',
  (): LifeCycle => ({ current: 'resumed', changes: new Emitter() }),
  { keepAlive: true },
);

/** From the native layer, since Capacitor's own events can't tell these five states apart. */
export function createLifeCycle(channels: Channels): LifeCycle {
  const lifeCycle = new FollowedLifeCycle();
  channels.events('quorvel/life_cycle').listen((state) => {
    if (STATES.includes(state)) lifeCycle.enter(state as LifeCycleState);
  });
  return lifeCycle;
}

/** What a browser's tab knows about itself, passed on as a phone would report it. */
export function createTabLifeCycle(): LifeCycle {
  const lifeCycle = new FollowedLifeCycle();
  document.addEventListener('visibilitychange', () => {
    const isHidden = document.visibilityState === 'hidden';
    const steps = isHidden ? (['inactive', 'hidden', 'paused'] as const) : (['resumed'] as const);
    for (const state of steps) lifeCycle.enter(state);
  });
  return lifeCycle;
}

export function isInBackground(state: LifeCycleState): boolean {
  return state === 'hidden' || state === 'paused' || state === 'detached';
}

class FollowedLifeCycle implements LifeCycle {
  current: LifeCycleState = 'resumed';
  readonly changes = new Emitter<LifeCycleState>();

  enter(state: LifeCycleState): void {
    this.current = state;
    this.changes.emit(state);
  }
}
