import { errorTypeName } from '../app-log';
import { setApiErrorHook, type AppFailure } from '../failures/app-failure';
import { SECOND, type Instant } from '../time/instant';
import { EventQueue } from './event-queue';
import { NamedTimers } from './named-timers';
import type { TelemetryQueueStore } from './queue-store';
import type { TelemetryEvent, TelemetryProps } from './telemetry-event';
import type { Presence, TelemetrySession, TelemetryUploader } from './uploader';

/** The backend takes no more in one call. */
const BATCH_SIZE = 100;
/** For events that a lost connection has left behind. */
const UPLOAD_INTERVAL_MS = 15_000;
/** How old the backend's knowledge of where the user is may get. */
const PRESENCE_INTERVAL_MS = 60_000;
/** A burst of events goes out together, this long after its last one. */
const FLUSH_DELAY_MS = 2000;
/** Longer by this after each failure in a row, up to the limit: a backend in trouble is left alone. */
const RETRY_STEP_MS = 5000;
const MAX_RETRY_MS = 60_000;
/** Quick changes of screen are one sign of life. */
const PRESENCE_QUIET_TIME = 5 * SECOND;

export interface TrackerParts {
  readonly store: TelemetryQueueStore;
  readonly uploader: TelemetryUploader;
  now(): Instant;
  /** The phone may tell it only after a while. */
  readSystemVersion(): string;
}

interface TrackOptions {
  readonly props?: TelemetryProps;
  readonly roomId?: string;
  readonly screen?: string;
}

/**
 * Records what happens in the app and sends it in batches, once the user has agreed. Events are stored before they are
 * sent and removed only when the backend has them; it skips those that it knows.
 */
export class TelemetryTracker {
  readonly #parts: TrackerParts;
  readonly #queue: EventQueue;
  readonly #timers = new NamedTimers<'upload' | 'presence' | 'flush' | 'retry'>();
  /** Raised by everything that a start under way must not outlive. */
  #runs = 0;
  #isEnabled = false;
  #uploading: Promise<void> | undefined;
  #isInForeground = true;
  #failures = 0;
  #deviceId: string | undefined;
  #sessionId: string | undefined;
  #screen = 'lobby';
  #roomId: string | undefined;
  #lastPresence: { readonly at: Instant; readonly isInForeground: boolean } | undefined;

  constructor(parts: TrackerParts) {
    this.#parts = parts;
    this.#queue = new EventQueue(parts.store);
  }

  get isEnabled(): boolean {
    return this.#isEnabled;
  }

  get screen(): string {
    return this.#screen;
  }

  /** Does nothing without the user's stored consent. */
  async start(deviceId: string): Promise<void> {
    if (this.#isEnabled) {
      this.#deviceId = deviceId;
      return;
    }
    const { store } = this.#parts;
    const run = ++this.#runs;
    if ((await store.readConsent()) !== true) return;
    await this.#queue.load();
    if (run !== this.#runs) return; // Started again, stopped or left meanwhile.
    this.#isEnabled = true;
    setApiErrorHook(this.#recordApiError);
    this.#deviceId = deviceId;
    this.#sessionId = crypto.randomUUID();
    this.#screen = 'lobby';
    this.#roomId = undefined;
    this.#isInForeground = true;
    this.#failures = 0;
    this.enqueue('session_start', { screen: 'app' });
    this.enqueue('app_open', { screen: 'app' });
    this.#startPeriodicWork();
    void store.saveSessionId(this.#sessionId).catch(() => {});
    await this.#queue.save();
    if (run !== this.#runs) return;
    // Whoever starts telemetry has other things to do than to wait for the network.
    void this.#upload();
    void this.#sendPresence({ isForced: true });
  }

  /** The user has withdrawn the consent: nothing is recorded from this moment on, and what waits is deleted. */
  async stop(): Promise<void> {
    this.#disable();
    void this.#sendPresence({ isForced: true, isInForeground: false });
    await this.#queue.clear();
    await this.#parts.store.saveSessionId(undefined);
  }

  /** The app or the account is being left. The last events still go out, now or after the next start. */
  async endSession(): Promise<void> {
    this.#runs++;
    if (!this.#isEnabled) return;
    this.#disable();
    this.#enqueueHere('session_end');
    this.#enqueueHere('app_close');
    this.#timers.cancel();
    await this.#queue.save();
    await this.#uploading; // It began without the last events.
    await this.#upload();
  }

  dispose(): void {
    this.#disable();
    this.#timers.close();
    void this.#queue.save();
  }

  track(name: string, { props, roomId, screen = this.#screen }: TrackOptions = {}): void {
    if (!this.#isEnabled) return;
    this.enqueue(name, {
      screen,
      ...(props && { props }),
      ...(roomId !== undefined && { roomId }),
    });
  }

  /** Also takes events while telemetry is off; they wait for its next start. */
  enqueue(name: string, { props = {}, roomId, screen }: TrackOptions = {}): void {
    this.#queue.add({
      id: crypto.randomUUID(),
      name,
      at: this.#parts.now(),
      ...(screen !== undefined && { screen }),
      ...(roomId !== undefined && { roomId }),
      props,
    });
    this.#timers.set('flush', FLUSH_DELAY_MS, () => void this.#upload());
  }

  /** Without a view, only the place is remembered for later events. */
  trackScreen(screen: string, shouldRecordView = true): void {
    if (!this.#isEnabled) return;
    const hasChanged = screen !== this.#screen || this.#roomId !== undefined;
    this.#screen = screen;
    this.#roomId = undefined;
    if (!hasChanged) return;
    if (shouldRecordView) this.enqueue('screen_view', { screen });
    void this.#sendPresence();
  }

  trackLobbyScreen(): void {
    if (!this.#isEnabled) return;
    if (this.#roomId === undefined && this.#screen === 'lobby') return;
    this.#screen = 'lobby';
    this.#roomId = undefined;
    this.enqueue('screen_view', { screen: 'lobby' });
    void this.#sendPresence({ isForced: true });
  }

  trackRoomView(roomId: string): void {
    if (!this.#isEnabled) return;
    this.#screen = 'room';
    this.#roomId = roomId;
    this.enqueue('room_view', { screen: 'room', roomId });
    void this.#sendPresence({ isForced: true });
  }

  onAppBackground(): void {
    this.#changeForeground(false, 'app_background');
  }

  onAppResumed(): void {
    this.#changeForeground(true, 'app_resume');
  }

  onAppDetached(): void {
    void this.endSession();
  }

  #changeForeground(isInForeground: boolean, name: string): void {
    if (!this.#isEnabled) return;
    this.#isInForeground = isInForeground;
    this.#enqueueHere(name);
    void this.#sendPresence({ isForced: true, isInForeground });
    void this.#upload();
  }

  #enqueueHere(name: string): void {
    this.enqueue(name, {
      screen: this.#screen,
      ...(this.#roomId !== undefined && { roomId: this.#roomId }),
    });
  }

  #disable(): void {
    if (this.#isEnabled) setApiErrorHook(undefined);
    this.#runs++;
    this.#isEnabled = false;
    this.#timers.cancel();
  }

  readonly #recordApiError = (failure: AppFailure, error: unknown): void =>
    this.track('api_error', { props: { kind: failure.kind, source: errorTypeName(error) } });

  get #session(): TelemetrySession | undefined {
    if (this.#deviceId === undefined || this.#sessionId === undefined) return undefined;
    const systemVersion = this.#parts.readSystemVersion();
    return { deviceId: this.#deviceId, sessionId: this.#sessionId, systemVersion };
  }

  #upload(): Promise<void> {
    this.#uploading ??= this.#sendBatches().finally(() => (this.#uploading = undefined));
    return this.#uploading;
  }

  /** One after another until the queue is empty or one fails. */
  async #sendBatches(): Promise<void> {
    const session = this.#session;
    if (session === undefined) return;
    try {
      let batch: readonly TelemetryEvent[];
      do {
        batch = this.#queue.first(BATCH_SIZE);
        if (batch.length === 0) return;
        await this.#parts.uploader.ingest(session, batch);
        this.#failures = 0;
        await this.#queue.remove(batch);
      } while (batch.length === BATCH_SIZE);
    } catch {
      this.#failures++;
      const delay = Math.min(MAX_RETRY_MS, RETRY_STEP_MS * this.#failures);
      this.#timers.set('retry', delay, () => void this.#upload());
    }
  }

  async #sendPresence({
    isForced = false,
    isInForeground = this.#isInForeground,
  }: { readonly isForced?: boolean; readonly isInForeground?: boolean } = {}): Promise<void> {
    const session = this.#session;
    if (session === undefined) return;
    const at = this.#parts.now();
    const last = this.#lastPresence;
    const isDue =
      isForced ||
      last === undefined ||
      Math.abs(at - last.at) >= PRESENCE_QUIET_TIME || // The clock may have been set back.
      last.isInForeground !== isInForeground;
    if (!isDue) return;
    this.#lastPresence = { at, isInForeground };
    const presence: Presence = { screen: this.#screen, roomId: this.#roomId, isInForeground };
    // A lost sign of life is followed by the next one.
    await this.#parts.uploader.sendPresence(session, presence).catch(() => {});
  }

  #startPeriodicWork(): void {
    this.#timers.cancel();
    this.#timers.repeat('upload', UPLOAD_INTERVAL_MS, () => void this.#upload());
    this.#timers.repeat(
      'presence',
      PRESENCE_INTERVAL_MS,
      () => void this.#sendPresence({ isForced: true }),
    );
  }
}
