import { provider } from '../core/state/provider';

export type Orientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight';

export interface Screen {
  allowOrientations(orientations: readonly Orientation[]): Promise<void>;
  /** 'edgeToEdge': the bars lie over the page. 'immersive': they are hidden until a swipe. */
  setSystemBars(mode: 'edgeToEdge' | 'immersive'): Promise<void>;
}

export const screenProvider = provider(
  'screen',
  (): Screen => ({ allowOrientations: async () => {}, setSystemBars: async () => {} }),
  { keepAlive: true },
);
