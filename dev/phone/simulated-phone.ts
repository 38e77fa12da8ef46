import type { Override } from '../../src/core/state/provider';
import { Emitter } from '../../src/core/stream';
import type { AppPlugins } from '../../src/platform/app-plugins';
import { MissingHandlerError, PlatformError, type ChannelValue } from '../../src/platform/channels';
import { BridgeChannels } from '../../src/platform/host-bridge';
import { isInBackground, type LifeCycleState } from '../../src/platform/life-cycle';
import { hostOverrides } from '../../src/platform/phone';
import type { PreferenceValue } from '../../src/platform/preferences';
import type { PushData } from '../../src/platform/push-messages';
import { BridgePage } from './bridge-page';
import { EventHub } from './event-hub';
import { gameMethods } from './game-methods';
import { createHttpMethods } from './http-methods';
import type { Caller, Methods, PhoneParts } from './method';
import { newPhone, type PanelStart, type PhoneState } from './phone-state';
import { storageMethods } from './storage-methods';
import { systemMethods } from './system-methods';

/** How a call ends instead of its usual answer. */
export type Outcome =
  | { readonly value: ChannelValue }
  | { readonly error: string }
  | { readonly afterMs: number; readonly end?: Outcome }
  | 'noHandler'
  | 'never';

export interface RecordedCall {
  readonly page: 'app' | 'panel';
  readonly channel: string;
  readonly method: string;
  readonly argument: ChannelValue;
}

export interface PhoneOptions {
  readonly state?: Partial<PhoneState>;
  readonly preferences?: Map<string, PreferenceValue>;
  readonly files?: Map<string, Uint8Array<ArrayBuffer>>;
  readonly outsideUrl?: string;
}

/** Enough for a long look back; the development page may stay open for days. */
const MAX_CALLS = 2000;

/**
 * An Android phone with our native layer, played in memory: for tests, which take its overrides, and for the
 * development page, whose frames talk to it over the same two bridges as on a true phone.
 */
export class SimulatedPhone implements PhoneParts {
  readonly preferences: Map<string, PreferenceValue>;
  readonly files: Map<string, Uint8Array<ArrayBuffer>>;
  readonly outsideUrl: string | undefined;
  /** In their order, the oldest first. */
  calls: readonly RecordedCall[] = [];
  /** Where the app broke the contract. */
  breaches: readonly string[] = [];
  /** After every call, breach and change of the state. */
  readonly changes = new Emitter<void>();

  readonly #events = new EventHub();
  readonly #methods: Readonly<Record<string, Methods>>;
  readonly #outcomes = new Map<string, Outcome>();
  readonly #pages = new Set<BridgePage>();
  #state: PhoneState;

  constructor({ state, preferences, files, outsideUrl }: PhoneOptions = {}) {
    this.#state = { ...newPhone, ...state };
    this.preferences = preferences ?? new Map();
    this.files = files ?? new Map();
    this.outsideUrl = outsideUrl;
    this.#methods = { ...gameMethods, ...storageMethods, ...systemMethods, ...createHttpMethods() };
  }

  get state(): PhoneState {
    return this.#state;
  }

  /** For a container in a test: the app's ports, or with a start the panel's. */
  overrides(panel?: PanelStart): readonly Override[] {
    const page = this.connect(panel);
    const plugins = this.#createPlugins(page);
    return hostOverrides(new BridgeChannels(page), panel ? undefined : async () => plugins);
  }

  /** The bridge of a new page, which is the app or, with a start, the panel. */
  connect(panel?: PanelStart): BridgePage {
    const page = new BridgePage(panel, this.call, this.#events);
    this.#pages.add(page);
    return page;
  }

  disconnect(page: BridgePage): void {
    page.close();
    this.#pages.delete(page);
  }

  /** All that the app may call. */
  get methods(): readonly (readonly [channel: string, method: string])[] {
    return Object.entries(this.#methods).flatMap(([channel, methods]) =>
      Object.keys(methods).map((name) => [channel, name] as const),
    );
  }

  /** Sets how a method ends from now on; without an outcome it answers as usual again. */
  answer(channel: string, method: string, outcome?: Outcome): void {
    if (outcome === undefined) this.#outcomes.delete(`${channel} ${method}`);
    else this.#outcomes.set(`${channel} ${method}`, outcome);
  }

  /** A page's call over either bridge; a plugin counts as a channel. */
  readonly call = async (
    page: Caller,
    channel: string,
    name: string,
    argument: ChannelValue,
  ): Promise<ChannelValue> => {
    this.#record(page, channel, name, argument);
    const method = Object.hasOwn(this.#methods, channel)
      ? this.#methods[channel]?.[name]
      : undefined;
    if (method === undefined) this.reportBreach(`${channel} has no ${name}`);
    else if (!method.accepts(argument))
      this.reportBreach(`${channel} ${name} does not take ${JSON.stringify(argument)}`);

    const answer = async (): Promise<ChannelValue> => {
      if (method === undefined) throw new MissingHandlerError(`${channel} has no ${name}`);
      return (await method.answer(argument, this, page)) ?? null;
    };
    if (!this.#state.hasNativeLayer) throw new MissingHandlerError('Nothing is implemented');
    const outcome = this.#outcomes.get(`${channel} ${name}`);
    return outcome === undefined ? answer() : end(outcome, answer);
  };

  /** Listens to a plugin's events, as the Capacitor bridge does for its page. */
  listen(channel: string, listener: (event: ChannelValue) => void): () => void {
    return this.#events.listen(channel, listener);
  }

  emit(channel: string, event: ChannelValue): void {
    if (this.#state.hasNativeLayer) this.#events.emit(channel, event);
  }

  callPanel(method: string, argument: ChannelValue): void {
    for (const page of this.#pages)
      if (page.panel !== undefined) void page.callPage('quorvel/room_panel', method, argument);
  }

  reportBreach(text: string): void {
    this.breaches = [...this.breaches, text];
    this.changes.emit();
  }

  /** Changes the phone, and tells the pages what they would hear of it. */
  change(change: Partial<PhoneState>): void {
    const former = this.#state;
    const state = { ...former, ...change };
    this.#state = state;
    const events: readonly [channel: string, read: (state: PhoneState) => ChannelValue][] = [
      [
        'quorvel/phone_settings',
        ({ settings }) => ({ ...settings, safeArea: { ...settings.safeArea } }),
      ],
      ['quorvel/life_cycle', ({ lifeCycle }) => lifeCycle],
      ['quorvel/keyboard', ({ keyboardHeight }) => keyboardHeight],
      ['quorvel/network', ({ network }) => network],
      ['quorvel/tilt', ({ tilt }) => tilt],
      ['lobby/game/state', ({ game }) => game],
    ];
    for (const [channel, read] of events)
      if (JSON.stringify(read(state)) !== JSON.stringify(read(former)))
        this.emit(channel, read(state));
    this.changes.emit();
  }

  /** A room code in the clipboard or in a text that was shared to the app, perhaps out of an invite link. */
  captureCode(code: string, source: 'text' | 'link' = 'text'): void {
    this.emit('lobby/capture/codes', source === 'link' ? `link:${code}` : code);
    this.callPanel('codeCaptured', code);
  }

  captureInvalidLink(): void {
    this.emit('lobby/capture/invalid_links', 'no code');
  }

  pressBack(): void {
    this.emit('App/backButton', { canGoBack: false });
  }

  /** A link into the app, such as the end of a sign-in in the browser. */
  openLink(url: string): void {
    this.emit('App/appUrlOpen', { url });
  }

  tapNotification(data: PushData): void {
    const notification = { id: 'message', data };
    this.emit('PushNotifications/pushNotificationActionPerformed', {
      actionId: 'tap',
      notification,
    });
  }

  refreshPushToken(token: string): void {
    this.change({ pushToken: token });
    this.emit('PushNotifications/registration', { value: token });
  }

  /** The detector's VPN ends without the app's doing, perhaps for that of another app. */
  endDetector(vpn: 'none' | 'other' = 'none'): void {
    this.change({ vpn });
    this.emit('lobby/game/state', 'unknown');
  }

  /** Passes through the same states as a true phone. */
  goToBackground(): void {
    if (isInBackground(this.#state.lifeCycle)) return;
    const steps: readonly LifeCycleState[] = ['inactive', 'hidden', 'paused'];
    for (const lifeCycle of steps) this.change({ lifeCycle });
  }

  #record(page: Caller, channel: string, method: string, argument: ChannelValue): void {
    const call = {
      page: page.panel === undefined ? 'app' : 'panel',
      channel,
      method,
      argument,
    } as const;
    this.calls = [...this.calls.slice(1 - MAX_CALLS), call];
    this.changes.emit();
  }

  /** Capacitor's plugins without its bridge, which only runs in a page. */
  #createPlugins(page: Caller): AppPlugins {
    const createPlugin = (plugin: string, methods: readonly string[]): object => ({
      addListener: async (event: string, listener: (data: ChannelValue) => void) => {
        const stop = this.listen(`${plugin}/${event}`, listener);
        return { remove: async () => stop() };
      },
      ...Object.fromEntries(
        methods.map((method) => [method, () => this.call(page, plugin, method, null)]),
      ),
    });
    const { App, PushNotifications } = systemMethods;
    return {
      App: createPlugin('App', Object.keys(App ?? {})),
      PushNotifications: createPlugin('PushNotifications', Object.keys(PushNotifications ?? {})),
    } as AppPlugins;
  }
}

async function end(outcome: Outcome, answer: () => Promise<ChannelValue>): Promise<ChannelValue> {
  if (outcome === 'noHandler') throw new MissingHandlerError('No handler');
  if (outcome === 'never') return new Promise(() => {});
  if ('value' in outcome) return outcome.value;
  if ('error' in outcome) throw new PlatformError(outcome.error, 'The phone reports an error');
  await new Promise((resolve) => setTimeout(resolve, outcome.afterMs));
  return outcome.end === undefined ? answer() : end(outcome.end, answer);
}
