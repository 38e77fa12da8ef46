import { Notifier, notifierProvider } from '../state/notifier';
import { provider } from '../state/provider';
import { requestProvider } from './request';

/** Where a tapped push message leads. Telemetry knows the targets by these names. */
export type PushTarget = 'live' | 'guides' | 'update' | 'mention';

export interface PushTargetRequest {
  readonly target: PushTarget;
  /** A live stream's channel. */
  readonly channelId?: string;
  /** The chat of a mention, and its message. */
  readonly roomSlug?: string;
  readonly messageId?: string;
}

/** The channels of the news feed, by their names on the wire. */
export type NovedadChannel = 'news' | 'balance' | 'events';

/** Set by an opened push message, taken by the home shell. */
export const pendingPushOpenProvider = requestProvider<PushTargetRequest>('pendingPushOpen');
export const pendingNewsTabRequestProvider =
  requestProvider<NovedadChannel>('pendingNewsTabRequest');

/** Set by the home shell, taken by the tab that the message leads to. */
export const pendingContentPushProvider = requestProvider<PushTargetRequest>('pendingContentPush');
export const communityNewsTabRequestProvider =
  requestProvider<NovedadChannel>('communityNewsTabRequest');
/** The slug of the chat channel that the community tab shows. */
export const communityChannelRequestProvider = requestProvider<string>('communityChannelRequest');
export const communityMessageRequestProvider = requestProvider<string>('communityMessageRequest');

/** A truth that one part of the app sets for others. */
export class FlagNotifier extends Notifier<boolean> {
  protected build(): boolean {
    return false;
  }

  set(value: boolean): void {
    this.state = value;
  }
}

export const contentTabActiveProvider = flagProvider('contentTabActive');
export const communityTabActiveProvider = flagProvider('communityTabActive');
/** True while the community chat handles the back button itself; the tab bar is hidden then. */
export const communityHandlesBackProvider = flagProvider('communityHandlesBack');

export const chatFeatureEnabledProvider = provider('chatFeatureEnabled', () => true);

/** Counts the password-recovery links that were opened. Whoever shows the new-password screen compares the counts. */
export class RecoveryRequestNotifier extends Notifier<number> {
  protected build(): number {
    return 0;
  }

  request(): void {
    this.state += 1;
  }
}

export const passwordRecoveryRequestProvider = notifierProvider(
  'passwordRecoveryRequest',
  () => new RecoveryRequestNotifier(),
  { keepAlive: true },
);

function flagProvider(name: string) {
  return notifierProvider(name, () => new FlagNotifier(), { keepAlive: true });
}
