import { provider, type Ref } from '../state/provider';
import { Notifier, notifierProvider } from '../state/notifier';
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

/**
 * A view that has taken over the back button and the whole screen, such as the player in full screen. The state is true
 * while there is one.
 */
export class ShellBackHandlerNotifier extends Notifier<boolean> {
  #handler: (() => void) | undefined;
  #restore: (() => void) | undefined;

  protected build(ref: Ref): boolean {
    ref.onDispose(() => {
      this.#restore?.();
      this.#handler = undefined;
      this.#restore = undefined;
    });
    return false;
  }

  /** `restore` brings back the screen's normal state should the view end without giving back the button. */
  takeOver(handler: () => void, restore: () => void): void {
    this.#handler = handler;
    this.#restore = restore;
    this.state = true;
  }

  giveBack(): void {
    const restore = this.#restore;
    this.#handler = undefined;
    this.#restore = undefined;
    if (!this.state) return;
    this.state = false;
    restore?.();
  }

  /** Whether the view handled the press. */
  handleBack(): boolean {
    if (!this.state || this.#handler === undefined) return false;
    this.#handler();
    return true;
  }
}

export const shellBackHandlerProvider = notifierProvider(
  'shellBackHandler',
  () => new ShellBackHandlerNotifier(),
  { keepAlive: true },
);

function flagProvider(name: string) {
  return notifierProvider(name, () => new FlagNotifier(), { keepAlive: true });
}
