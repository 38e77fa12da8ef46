import type { RealtimeChannel, RealtimeClient, RealtimeClientOptions } from '@supabase/realtime-js';
import type { SessionKeeper } from '../auth/session-keeper';
import type { BackendSite } from '../http';
import type { TopicState } from './topics';

/** The first try comes after a second. However long the network was gone, the app is right again soon after its return. */
const MAX_RECONNECT_MS = 4000;

/** A channel that the backend closed, as it does when a token expires, is opened again after this time. */
const REOPEN_MS = 1000;

export interface ChannelPlan {
  readonly name: string;
  /** Whether the backend lets in only those who may read the topic. */
  readonly isPrivate: boolean;
  /** Adds what the channel listens for, before it joins. */
  bind(channel: RealtimeChannel): void;
  /** Hears of every try, so the same state may come several times. */
  onState(state: TopicState): void;
}

export interface OpenChannel {
  /** What can't be sent now is dropped, since all that is sent this way is about the moment. */
  send(event: string, payload: Readonly<Record<string, unknown>>): void;
  close(): void;
}

interface ConnectionOptions {
  /** For places without a WebSocket of their own. */
  readonly transport?: RealtimeClientOptions['transport'];
  readonly isActive: boolean;
}

/**
 * The one socket to the backend. It opens with the first channel, joins all channels again after every gap, and is
 * closed while the app is in the background.
 */
export class Connection {
  readonly #site: BackendSite;
  readonly #keeper: SessionKeeper;
  readonly #transport: RealtimeClientOptions['transport'];
  readonly #channels = new Set<Channel>();
  #isActive: boolean;
  #isOpen = true;
  #client: RealtimeClient | undefined;
  #loading: Promise<void> | undefined;
  #isSettling = false;

  constructor(site: BackendSite, keeper: SessionKeeper, options: ConnectionOptions) {
    this.#site = site;
    this.#keeper = keeper;
    this.#transport = options.transport;
    this.#isActive = options.isActive;
    keeper.changes.listen(() => void this.#client?.setAuth());
  }

  open(plan: ChannelPlan): OpenChannel {
    const channel = new Channel(plan, this.#keeper, () => void this.#joinAll());
    this.#channels.add(channel);
    void this.#joinAll();
    return {
      send: (event, payload) => channel.send(event, payload),
      close: () => {
        this.#channels.delete(channel);
        channel.close();
      },
    };
  }

  /** Not while the app is in the background. */
  get isActive(): boolean {
    return this.#isActive;
  }

  setActive(isActive: boolean): void {
    this.#isActive = isActive;
    if (!this.#isSettling) void this.#settle();
  }

  close(): void {
    for (const channel of this.#channels) channel.close();
    this.#channels.clear();
    this.setActive(false);
  }

  async #joinAll(): Promise<void> {
    this.#loading ??= this.#load();
    await this.#loading;
    if (this.#client === undefined || !this.#isActive) return;
    for (const channel of this.#channels) channel.join(this.#client);
  }

  /** Loaded on demand, since the first screen is there before anything live. */
  async #load(): Promise<void> {
    const { RealtimeClient } = await import('@supabase/realtime-js');
    const { url, key } = this.#site;
    const client = new RealtimeClient(`${url.replace(/^http/, 'ws')}/realtime/v1`, {
      params: { apikey: key },
      reconnectAfterMs: (tries) => Math.min(1000 * 2 ** (tries - 1), MAX_RECONNECT_MS),
      accessToken: async () => this.#keeper.session?.accessToken ?? key,
      ...(this.#transport === undefined ? undefined : { transport: this.#transport }),
    });
    await this.#prepareToken(client);
    this.#client = client;
  }

  /** Joining with an expired token would look like a refusal. */
  async #prepareToken(client: RealtimeClient): Promise<void> {
    await this.#keeper.freshToken().catch(() => undefined);
    await client.setAuth();
  }

  /** Opens or closes the socket, one after the other: the client ignores an opening while it still closes. */
  async #settle(): Promise<void> {
    this.#isSettling = true;
    const client = this.#client;
    while (client !== undefined && this.#isOpen !== this.#isActive) {
      this.#isOpen = this.#isActive;
      if (!this.#isOpen) await client.disconnect();
      else {
        await this.#prepareToken(client);
        if (this.#isActive && this.#channels.size > 0) client.connect();
      }
    }
    this.#isSettling = false;
    if (this.#isActive && this.#channels.size > 0) await this.#joinAll();
  }
}

/** One topic's channel, opened anew whenever the backend closes it. */
class Channel {
  readonly #plan: ChannelPlan;
  readonly #keeper: SessionKeeper;
  readonly #rejoin: () => void;
  #client: RealtimeClient | undefined;
  #channel: RealtimeChannel | undefined;
  #isClosed = false;
  #reopening: ReturnType<typeof setTimeout> | undefined;

  constructor(plan: ChannelPlan, keeper: SessionKeeper, rejoin: () => void) {
    this.#plan = plan;
    this.#keeper = keeper;
    this.#rejoin = rejoin;
  }

  join(client: RealtimeClient): void {
    if (this.#channel !== undefined || this.#isClosed) return;
    this.#client = client;
    const channel = client.channel(this.#plan.name, {
      config: {
        private: this.#plan.isPrivate,
        broadcast: { ack: false, self: false },
        // 'Joined' then means that table changes are told from now on.
        postgres_changes_options: { wait: true },
      },
    });
    this.#channel = channel;
    this.#plan.bind(channel);
    channel.subscribe((status, error) => {
      if (this.#channel !== channel || this.#isClosed) return;
      if (status === 'CLOSED') this.#reopenLater();
      this.#plan.onState(status === 'SUBSCRIBED' ? 'joined' : this.#findReason(error));
    });
  }

  send(event: string, payload: Readonly<Record<string, unknown>>): void {
    // Otherwise the client sends by HTTP, and writes a warning to the console.
    if (this.#channel?.state === 'joined' && this.#client?.isConnected() === true)
      void this.#channel.send({ type: 'broadcast', event, payload });
  }

  close(): void {
    this.#isClosed = true;
    clearTimeout(this.#reopening);
    if (this.#channel !== undefined) void this.#client?.removeChannel(this.#channel);
  }

  #findReason(error: Error | undefined): TopicState {
    if (error === undefined || !/^unauthorized/i.test(error.message)) return 'disconnected';
    if (!this.#keeper.isExpired) return 'refused';
    // It was the token that was refused, not the user. The next try finds the new one.
    this.#keeper.renew().catch(() => undefined);
    return 'disconnected';
  }

  #reopenLater(): void {
    this.#channel = undefined;
    clearTimeout(this.#reopening);
    this.#reopening = setTimeout(this.#rejoin, REOPEN_MS);
  }
}
