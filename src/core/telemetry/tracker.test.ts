/*
 * Runs the tracker with its real store and uploader against preferences in memory and a fake
 * backend, with fake timers to step through intervals and retries. What was sent is read from the
 * backend's `batches`, `stored` and `presences`, and what still waits from the preferences. The
 * later tests end or kill the tracker at many moments, with preferences that take time for each
 * access.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRandom } from '../random';
import type { Backend, Row } from '../../backend/backend';
import { RequestError } from '../../backend/errors';
import { MemoryPreferences, type PreferenceValue } from '../../platform/preferences';
import { classifyFailure } from '../failures/app-failure';
import { MILLISECOND } from '../time/instant';
import { TelemetryQueueStore } from './queue-store';
import { TelemetryTracker } from './tracker';
import { TelemetryUploader } from './uploader';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

type Json = Readonly<Record<string, unknown>>;

/** Keeps each event once, as the backend does. */
class FakeBackend {
  readonly batches: (readonly Json[])[] = [];
  readonly presences: Json[] = [];
  readonly stored = new Map<string, Json>();
  /**
   * Runs before the events are stored, so a rejection here means that they never arrived. A
   * rejection of `confirm` comes after storing: the backend has them, but the phone takes the
   * upload for failed.
   */
  answer: () => Promise<void> = async () => {};
  confirm: () => Promise<void> = async () => {};

  readonly call = async (name: string, parameters: Row = {}): Promise<unknown> => {
    // Presences skip `answer` and `confirm`, so a test that blocks or breaks uploads still sees
    // them.
    if (name === 'telemetry_presence') {
      this.presences.push(parameters);
      return undefined;
    }
    const events = parameters['p_events'] as readonly Json[];
    this.batches.push(events);
    await this.answer();
    // Keyed by id: a batch that is sent again replaces its events and adds none, and they keep
    // their first place in the order.
    for (const event of events) this.stored.set(String(event['id']), event);
    await this.confirm();
    return undefined;
  };

  get names(): unknown[] {
    return [...this.stored.values()].map((event) => event['name']);
  }
}

async function createTracker(hasConsent = true) {
  // Without consent the key is absent, as for a user who hasn't chosen yet, rather than false.
  const preferences = new MemoryPreferences(hasConsent ? { telemetry_consent: true } : {});
  const backend = new FakeBackend();
  return { preferences, backend, tracker: build(preferences, backend) };
}

function build(preferences: MemoryPreferences, backend: FakeBackend): TelemetryTracker {
  return new TelemetryTracker({
    store: new TelemetryQueueStore(preferences),
    uploader: new TelemetryUploader(() => backend as unknown as Backend),
    readSystemVersion: () => '14',
    now: () => Date.now() * MILLISECOND,
  });
}

const readQueue = async (preferences: MemoryPreferences): Promise<Json[]> =>
  JSON.parse(String((await preferences.get('telemetry_queue')) ?? '[]'));

test('records nothing without consent', async () => {
  const { tracker, backend, preferences } = await createTracker(false);
  await tracker.start('device');
  tracker.track('login');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(backend.batches).toEqual([]);
  // Not even a session id or an empty queue may be written.
  expect(await preferences.keys()).toEqual([]);
});

test('sends what an earlier run has left before the new events, and skips what it cannot read', async () => {
  const { tracker, backend, preferences } = await createTracker();
  const event = { id: 'a', name: 'old', at: '2026-01-01T00:00:00Z', screen: 7 };
  // Of the three entries, the bare string and the one with an unreadable time are left out.
  await preferences.set('telemetry_queue', JSON.stringify([event, 'x', { ...event, at: 'soon' }]));
  await tracker.start('device');
  await vi.advanceTimersByTimeAsync(0);
  expect(backend.names).toEqual(['old', 'session_start', 'app_open']);
  // The screen was a number, so it is dropped while its event stays. The time comes back with
  // milliseconds because it was parsed and formatted again.
  expect(backend.stored.get('a')).toEqual({ id: 'a', name: 'old', at: '2026-01-01T00:00:00.000Z' });
  expect(await preferences.get('telemetry_queue')).toBeUndefined();
});

test('sends a backlog in full batches in a row, and keeps the newest 500 events', async () => {
  const { tracker, backend, preferences } = await createTracker();
  // Failing uploads keep the events on the phone, so that a backlog can build up.
  backend.answer = () => Promise.reject(new RequestError(500, '', ''));
  await tracker.start('device');
  // With the two events of the start, 503 are added. The oldest three fall out: `session_start`,
  // `app_open` and `event 0`.
  for (let number = 0; number < 501; number++) tracker.track(`event ${number}`);
  await vi.advanceTimersByTimeAsync(0);
  expect((await readQueue(preferences)).map((event) => event['name']).slice(0, 1)).toEqual([
    'event 1',
  ]);
  backend.answer = async () => {};
  // Forgets the failed attempts, so that just the batches of the working network are counted.
  backend.batches.length = 0;
  await vi.advanceTimersByTimeAsync(2000);
  expect(backend.batches.map((batch) => batch.length)).toEqual([100, 100, 100, 100, 100]);
});

test('waits longer after each failed upload', async () => {
  const { tracker, backend } = await createTracker();
  const startedAt = Date.now();
  const times: number[] = [];
  backend.answer = async () => {
    times.push((Date.now() - startedAt) / 1000);
    throw new RequestError(500, '', '');
  };
  await tracker.start('device');
  await vi.advanceTimersByTimeAsync(34_000);
  // After 5, 10 and 15 s; the attempts every 15 s fall together with them.
  expect(times).toEqual([0, 5, 15, 30]);
});

test('withdrawn consent ends the recording at once, whatever the network does', async () => {
  const { tracker, backend, preferences } = await createTracker();
  await tracker.start('device');
  // An upload that never ends. If `stop()` waited for it, the test would hang.
  backend.answer = () => new Promise(() => {});
  tracker.track('before');
  await vi.advanceTimersByTimeAsync(2000);
  const stopping = tracker.stop();
  // Tracked before `stop()` has finished: the recording has to end with the call itself, not with
  // its promise.
  tracker.track('after');
  await stopping;
  // The queue and the session id are gone. The consent stays, as changing it is up to whoever
  // calls `stop()`.
  expect(await preferences.keys()).toEqual(['telemetry_consent']);
  expect(backend.presences.at(-1)).toMatchObject({ p_foreground: false });
});

test('reports failures of the backend only while it runs', async () => {
  const { tracker, backend } = await createTracker();
  classifyFailure(new RequestError(500, '', ''));
  await tracker.start('device');
  classifyFailure(new RequestError(500, '', ''));
  await tracker.endSession();
  classifyFailure(new RequestError(500, '', ''));
  // Three failures were classified, but just the one between start and end shows up as
  // `api_error`.
  expect(backend.names).toEqual([
    'session_start',
    'app_open',
    'api_error',
    'session_end',
    'app_close',
  ]);
  expect([...backend.stored.values()][2]).toMatchObject({
    props: { kind: 'server', source: 'RequestError' },
  });
});

test('sends one sign of life for quick changes of screen', async () => {
  const { tracker, backend } = await createTracker();
  await tracker.start('device');
  // Drops what the start itself has sent.
  backend.presences.length = 0;
  tracker.trackScreen('content');
  await vi.advanceTimersByTimeAsync(6000);
  tracker.trackScreen('settings');
  tracker.trackScreen('settings');
  tracker.trackLobbyScreen();
  tracker.trackLobbyScreen();
  // `content` comes right after the start and gets no presence of its own. Six seconds later
  // `settings` gets one at once, and so does the lobby straight after it; repeating a screen adds
  // nothing.
  expect(backend.presences.map((presence) => presence['p_screen'])).toEqual(['settings', 'lobby']);
});

test.each([
  ['a sign-out', (tracker: TelemetryTracker) => tracker.endSession()],
  ['withdrawn consent', (tracker: TelemetryTracker) => tracker.stop()],
  ['the end of the app', async (tracker: TelemetryTracker) => tracker.dispose()],
])('%s in the middle of a start leaves nothing running', async (_, end) => {
  // Each access to the preferences takes 10 ms, so steps of 5 ms end the start both during an
  // access and on the border between two.
  for (let delayMs = 0; delayMs < 60; delayMs += 5) {
    const backend = new FakeBackend();
    const preferences = new SlowPreferences({ telemetry_consent: true }, () => 10);
    const tracker = build(preferences, backend);
    void tracker.start('device');
    await vi.advanceTimersByTimeAsync(delayMs);
    void end(tracker);
    // Leaves time for the last calls that belong to the ending, before they are counted.
    await vi.advanceTimersByTimeAsync(5000);
    const calls = backend.batches.length + backend.presences.length;
    tracker.track('after');
    // Two minutes are long enough for a forgotten interval or retry to show itself as another
    // call.
    await vi.advanceTimersByTimeAsync(120_000);
    expect(backend.batches.length + backend.presences.length).toBe(calls);
    expect(backend.names).not.toContain('after');
  }
});

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'loses no event and makes none twice, killed, cut off and with a wrong clock at any moment (seed %i)',
  async (seed) => {
    // The delays, failures and clock jumps all come from the seed, so a failing case can be
    // repeated.
    const random = createRandom(seed);
    const preferences = new SlowPreferences({ telemetry_consent: true }, () => random() * 300);
    const backend = new FakeBackend();
    // The ids seen in the stored queue. Just these are promised to arrive: an event whose write
    // was cut off may be lost.
    const kept = new Set<unknown>();
    const checkQueue = (): void => {
      const queue = preferences.readQueue();
      for (const { id } of queue) kept.add(id);
      expect(queue.length).toBeLessThanOrEqual(500);
    };
    backend.answer = async () => {
      await wait(random() * 3000);
      if (random() < 0.3) throw new TypeError('Failed to fetch');
    };
    // The backend has the events, but the phone never hears of it.
    backend.confirm = async () => {
      await wait(random() * 500);
      if (random() < 0.3) throw new TypeError('Failed to fetch');
    };
    for (let run = 0; run < 8; run++) {
      const tracker = build(preferences, backend);
      // Each run is a new tracker on the same preferences and backend, like an app that is opened
      // again.
      void tracker.start('device');
      for (let step = 0; step < 20; step++) {
        if (random() < 0.6) tracker.track(`run ${run} step ${step}`);
        // Moves the clock by up to 50,000 s, nearly 14 hours, in either direction.
        if (random() < 0.1) vi.setSystemTime(Date.now() + (random() - 0.5) * 1e8);
        await vi.advanceTimersByTimeAsync(random() * 4000);
        checkQueue();
      }
      // The slow preferences wait on timers too, so a write that is still waiting never happens.
      vi.clearAllTimers(); // The phone kills the app without a word.
    }
    backend.answer = async () => {};
    backend.confirm = async () => {};
    // One last run with a working network has to deliver all that the killed runs have left.
    void build(preferences, backend).start('device');
    await vi.advanceTimersByTimeAsync(20_000);
    expect([...kept].filter((id) => !backend.stored.has(String(id)))).toEqual([]);
    const own = backend.names.filter((name) => String(name).startsWith('run'));
    // About 96 events are expected from 8 runs of 20 steps at 0.6 each; the bound keeps the test
    // from passing with next to nothing sent.
    expect(own.length).toBeGreaterThan(20);
    // Run and step make each name unique, so a name that comes twice would be one event stored
    // under two ids.
    expect(new Set(own).size).toBe(own.length);
    expect(preferences.readQueue()).toEqual([]);
  },
);

/** Takes its time for each access, in which the app can be killed. */
class SlowPreferences extends MemoryPreferences {
  readonly #delayMs: () => number;
  /**
   * Mirrors the stored queue, so that the test can look at it without the delay of `get`.
   */
  #queue = '[]';

  constructor(values: Readonly<Record<string, boolean>>, delayMs: () => number) {
    super(values);
    this.#delayMs = delayMs;
  }

  readQueue(): readonly Json[] {
    return JSON.parse(this.#queue) as readonly Json[];
  }

  override async get(key: string): Promise<PreferenceValue | undefined> {
    await wait(this.#delayMs());
    return super.get(key);
  }

  override async set(key: string, value: PreferenceValue): Promise<void> {
    await wait(this.#delayMs());
    // Changed after the wait, as the store is: a kill during the wait leaves the old queue in
    // both.
    if (key === 'telemetry_queue') this.#queue = String(value);
    await super.set(key, value);
  }

  override async remove(key: string): Promise<void> {
    await wait(this.#delayMs());
    if (key === 'telemetry_queue') this.#queue = '[]';
    await super.remove(key);
  }
}

function wait(delayMs: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, delayMs));
}
