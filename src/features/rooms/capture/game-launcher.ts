import { provider } from '../../../core/state/provider';
import {
  channelsProvider,
  isNativeFailure,
  type Channels,
  type ChannelValue,
} from '../../../platform/channels';

const CHANNEL = 'lobby/game/launcher';

const RESULTS = {
  opened_room: 'openedRoom',
  /** The game isn't installed, so its page in the store was opened. */
  opened_store: 'openedStore',
  /** This version of the game can't open rooms from a link. */
  room_unsupported: 'roomUnsupported',
  store_unavailable: 'storeUnavailable',
  invalid_link: 'invalidLink',
  unavailable: 'unavailable',
} as const;

export type GameLaunchResult = (typeof RESULTS)[keyof typeof RESULTS];

/** Starts the game. Whatever goes wrong on the phone's side reads as 'unavailable'. */
export class GameLauncher {
  readonly #channels: Channels;

  constructor(channels: Channels) {
    this.#channels = channels;
  }

  openGame(): Promise<GameLaunchResult> {
    return this.#launch('openGame');
  }

  /** The link is the game's own invitation to a team. */
  openInvite(link: string): Promise<GameLaunchResult> {
    return this.#launch('openInvite', { link });
  }

  async #launch(method: string, argument?: ChannelValue): Promise<GameLaunchResult> {
    try {
      return parseGameLaunchResult(await this.#channels.invoke(CHANNEL, method, argument));
    } catch (error) {
      if (isNativeFailure(error)) return 'unavailable';
      throw error;
    }
  }
}

export const gameLauncherProvider = provider(
  'gameLauncher',
  (ref) => new GameLauncher(ref.watch(channelsProvider)),
  { keepAlive: true },
);

export function parseGameLaunchResult(answer: unknown): GameLaunchResult {
  const isKnown = typeof answer === 'string' && Object.hasOwn(RESULTS, answer);
  return isKnown ? RESULTS[answer as keyof typeof RESULTS] : 'unavailable';
}
