import { provider } from '../core/state/provider';
import { invokeOr, noChannels, type Channels, type ChannelValue } from './channels';

export type Orientation = 'portraitUp' | 'portraitDown' | 'landscapeLeft' | 'landscapeRight';

export interface Screen {
  allowOrientations(orientations: readonly Orientation[]): Promise<void>;
  /** 'edgeToEdge': the bars lie over the page. 'immersive': they are hidden until a swipe. */
  setSystemBars(mode: 'edgeToEdge' | 'immersive'): Promise<void>;
}

export const screenProvider = provider('screen', () => createScreen(noChannels), {
  keepAlive: true,
});

/** A browser's window has neither, and that is no failure. */
export function createScreen(channels: Channels): Screen {
  const ask = async (method: string, argument: ChannelValue): Promise<void> => {
    await invokeOr(channels, ['quorvel/screen', method, argument], () => null);
  };
  return {
    allowOrientations: (orientations) => ask('allowOrientations', { orientations }),
    setSystemBars: (mode) => ask('setSystemBars', { mode }),
  };
}
