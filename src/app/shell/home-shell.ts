import { clearPendingRequest, takePendingRequest } from '../../core/requests/request';
import { shellBackHandlerProvider } from '../../core/requests/shell-back-handler';
import {
  communityChannelRequestProvider,
  communityMessageRequestProvider,
  communityNewsTabRequestProvider,
  communityTabActiveProvider,
  contentTabActiveProvider,
  pendingContentPushProvider,
  pendingNewsTabRequestProvider,
  pendingPushOpenProvider,
  type NovedadChannel,
  type PushTargetRequest,
} from '../../core/requests/shell-requests';
import type { Container } from '../../core/state/container';
import { Emitter } from '../../core/stream';
import type { TelemetryTracker } from '../../core/telemetry/tracker';
import { telemetryTrackerProvider } from '../../core/telemetry/tracker-provider';
import { isInBackground, type LifeCycleState } from '../../platform/life-cycle';
import { Navigator } from '../../ui/navigation/navigator';
import { uncoverHome } from '../required-pages';
import type { AppTab } from './app-tab';
import { trackNotificationOpened } from './notification-opened';

export interface ShellState {
  readonly tab: AppTab;
  /** Tabs are built at their first visit, and kept from then on. */
  readonly builtTabs: ReadonlySet<AppTab>;
}

/** The signed-in user's home: which tab is shown, where back leads, and what a tapped push message opens. */
export class HomeShell {
  readonly navigators: Readonly<Record<Exclude<AppTab, 'lobby'>, Navigator>> = {
    content: new Navigator(),
    community: new Navigator(),
    settings: new Navigator(),
  };
  readonly #container: Container;
  readonly #tracker: TelemetryTracker;
  readonly #onReturn: () => void;
  readonly #changes = new Emitter<void>();
  #state: ShellState = { tab: 'lobby', builtTabs: new Set<AppTab>(['lobby', 'content']) };
  #tabBeforeSettings: AppTab = 'lobby';
  #hasLeft = false;

  /** `onReturn` is what features do when the app comes back from the background. */
  constructor(container: Container, onReturn: () => void = () => {}) {
    this.#container = container;
    this.#tracker = container.read(telemetryTrackerProvider);
    this.#onReturn = onReturn;
  }

  get state(): ShellState {
    return this.#state;
  }

  readonly subscribe = (onChange: () => void): (() => void) => this.#changes.listen(onChange);

  readonly selectTab = (tab: AppTab): void => {
    const { tab: left, builtTabs } = this.#state;
    if (tab === left) return;
    if (tab === 'settings') this.#tabBeforeSettings = left;
    this.#state = { tab, builtTabs: new Set([...builtTabs, tab]) };
    this.#container.read(contentTabActiveProvider.notifier).set(tab === 'content');
    this.#container.read(communityTabActiveProvider.notifier).set(tab === 'community');
    this.#trackTab(tab, !builtTabs.has(tab));
    this.#changes.emit();
  };

  /** A press that the shell doesn't let through goes to whatever is nearest to the user. */
  readonly handleBack = (): void => {
    if (this.#container.read(shellBackHandlerProvider.notifier).handleBack()) return;
    const { tab } = this.#state;
    if (tab !== 'lobby' && this.navigators[tab].handleBack()) return;
    const hasChannel = this.#container.read(communityChannelRequestProvider) !== undefined;
    if (tab === 'community' && hasChannel) {
      clearPendingRequest(this.#container, communityChannelRequestProvider);
      return;
    }
    this.selectTab(tab === 'settings' ? this.#tabBeforeSettings : 'lobby');
  };

  readonly onLifeCycleChanged = (state: LifeCycleState): void => {
    if (isInBackground(state)) {
      this.#hasLeft = true;
      if (state === 'detached') this.#tracker.onAppDetached();
      else this.#tracker.onAppBackground();
      return;
    }
    // A system dialog on top is no stay in the background.
    if (state !== 'resumed' || !this.#hasLeft) return;
    this.#hasLeft = false;
    this.#tracker.onAppResumed();
    this.#onReturn();
  };

  /** Carries out the request of a tapped push message, if one waits. */
  readonly handlePushOpen = (): void => {
    const request = takePendingRequest(this.#container, pendingPushOpenProvider);
    if (request !== undefined) {
      this.#openTarget(request);
      return;
    }
    const channel = takePendingRequest(this.#container, pendingNewsTabRequestProvider);
    if (channel !== undefined) this.#openNews(channel);
  };

  /** For telemetry that starts only now: a push message may have led away from the lobby already. */
  readonly trackShownTab = (): void => this.#trackTab(this.#state.tab, false);

  /** The user is gone. The next one begins in the lobby, and not in the chat that this one had open. */
  end(): void {
    void this.#tracker.endSession();
    for (const flag of [contentTabActiveProvider, communityTabActiveProvider])
      this.#container.read(flag.notifier).set(false);
    clearPendingRequest(this.#container, pendingContentPushProvider);
    clearPendingRequest(this.#container, communityNewsTabRequestProvider);
    clearPendingRequest(this.#container, communityChannelRequestProvider);
    clearPendingRequest(this.#container, communityMessageRequestProvider);
  }

  #openTarget(request: PushTargetRequest): void {
    const { target, channelId, roomSlug, messageId } = request;
    trackNotificationOpened(this.#container, target, target === 'mention' ? roomSlug : channelId);
    if (target === 'mention') {
      this.#showTab('community', 'community');
      const slug = roomSlug ?? 'general';
      this.#container.read(communityChannelRequestProvider.notifier).set(slug);
      if (messageId !== undefined)
        this.#container.read(communityMessageRequestProvider.notifier).set(messageId);
      return;
    }
    this.#showTab(target === 'update' ? 'lobby' : 'content', 'content');
    if (target !== 'update') this.#container.read(pendingContentPushProvider.notifier).set(request);
  }

  #openNews(channel: NovedadChannel): void {
    trackNotificationOpened(this.#container, 'novedades', channel);
    this.#showTab('community', 'community');
    this.#container.read(communityNewsTabRequestProvider.notifier).set(channel);
  }

  /** Whatever would hide the tab makes way: pages over the shell, and a video in full screen. */
  #showTab(tab: AppTab, resetTab: Exclude<AppTab, 'lobby'>): void {
    uncoverHome(this.#container);
    this.#container.read(shellBackHandlerProvider.notifier).handleBack();
    this.navigators[resetTab].popToFirst();
    this.selectTab(tab);
  }

  #trackTab(tab: AppTab, isFirstVisit: boolean): void {
    if (tab === 'lobby' || tab === 'content') {
      this.#tracker.trackScreen(tab);
      this.#tracker.track(`${tab}_view`, { screen: tab });
    } else if (tab === 'settings' && !isFirstVisit) this.#tracker.trackScreen('settings');
  }
}
