import { afterEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { isSignedIn, type BackendArea, type Table } from '../../../dev/backend/area';
import { eventually } from '../../../dev/testing/eventually';
import { createRandom } from '../../core/random';
import { Emitter } from '../../core/stream';
import type { LifeCycleState } from '../../platform/life-cycle';
import type { Row } from '../backend';
import { connectBackend, type ConnectedBackend, type ConnectOptions } from '../connect';
import { startStandIn } from '../testing';
import type { TopicState } from './topics';

const notes: Table = {
  name: 'notes',
  key: ['id'],
  // A note written with nothing but an id is in room 'a', and so shows up in the lists filtered by
  // that room.
  blank: () => ({ id: 0, room_id: 'a', text: '' }),
  mayRead: isSignedIn,
};

const notesArea: BackendArea = {
  name: 'notes',
  tables: [notes],
  topics: [
    {
      pattern: /^talk:/,
      mayJoin: ({ 0: _ }, call) => call.userId !== undefined,
      maySend: () => true,
    },
  ],
};

const NOTES = { table: 'notes', key: ['id'], order: { column: 'id', isAscending: true } };

type Transport = NonNullable<ConnectOptions['transport']>;

afterEach(() => void vi.useRealTimers());

test('a list is there before the socket, follows changes, and is read again after a gap', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  const app = createPhone().start();
  await app.auth.signUpAnonymously();
  const write = (rows: Row): unknown => standIn.switch('rows', { table: 'notes', ...rows });
  write({ upsert: [{ id: 1 }, { id: 2, room_id: 'b' }] });
  // With the socket silenced before anyone watches, the first rows can only come from a reading.
  standIn.switch('socket', { do: 'silence' });
  const lists = [NOTES, { ...NOTES, filter: { column: 'room_id', value: 'a' } }].map((query) => {
    const list: { ids: unknown[] } = { ids: [] };
    app.liveLists.watch(query).listen((rows) => (list.ids = rows.map(({ id }) => id)));
    return list;
  });
  const expectIds = (...ids: number[][]): Promise<void> =>
    eventually(() => expect(lists.map((list) => list.ids)).toEqual(ids));
  await expectIds([1, 2], [1]);

  standIn.switch('socket', { do: 'normal' });
  standIn.switch('socket', { do: 'drop' });
  write({ upsert: { id: 3 }, delete: { id: 1 } });
  await expectIds([2, 3], [3]);
  // Two lists that each read at first and again after the gap make 4. The count is taken only
  // then, so that these readings are not mistaken for ones caused by the next write.
  await eventually(() => expect(countReadings(standIn)).toBeGreaterThanOrEqual(4));
  const readings = countReadings(standIn);
  // Note 2 moves from room 'b' to 'a', so the filtered list must gain a row it has never read. The
  // unchanged count shows that the change alone brought it.
  write({ upsert: [{ id: 4 }, { id: 2, room_id: 'a', text: 'moved' }] });
  await expectIds([2, 3, 4], [2, 3, 4]);
  expect(countReadings(standIn)).toBe(readings);
});

test('cuts at random points leave every list with exactly the rows of the backend', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  const lists = await Promise.all(
    Array.from({ length: 6 }, async (_, index) => {
      const app = await signIn(createPhone().start());
      const list: { rows: readonly Row[] } = { rows: [] };
      const options = { shouldReadOnKeyChange: index % 2 === 0 };
      app.liveLists.watch(NOTES, options).listen(
        (rows) => (list.rows = rows),
        () => {},
      );
      return list;
    }),
  );
  const random = createRandom(7);
  for (let step = 0; step < 150; step++) {
    const id = Math.floor(random() * 12);
    // The step number as text makes each version of a note differ, so a list left with an old
    // version fails the comparison too.
    const change = random() < 0.4 ? { delete: { id } } : { upsert: { id, text: String(step) } };
    standIn.switch('rows', { table: 'notes', ...change });
    if (random() < 0.04) standIn.switch('socket', { do: 'drop' });
    if (random() < 0.1)
      standIn.switch('answer', {
        kind: 'table',
        name: 'notes',
        delayMs: random() * 200,
        cut: random() < 0.5,
      });
    await new Promise((resolve) => setTimeout(resolve, random() * 40));
  }
  const rows = standIn.store.rows(notes).toSorted((a, b) => Number(a['id']) - Number(b['id']));
  // The lists start out empty, so with an empty table the comparison below would hold even if
  // nothing had ever arrived.
  expect(rows.length).toBeGreaterThan(0);
  standIn.switch('answer', { kind: 'table', name: 'notes', times: 0 });
  await eventually(() => expect(lists).toEqual(lists.map(() => ({ rows }))));
});

test('rows are read while the live connection is kept away, and nobody hears more than they want', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  let isBlocked = false;
  // `isBlocked` is looked at when a socket is made, so setting it leaves open sockets alone and
  // sends only later ones to a port where no backend answers.
  class TestSocket extends WebSocket {
    constructor(address: string | URL) {
      super(isBlocked ? 'ws://127.0.0.1:1' : address);
    }
  }
  const transport = TestSocket as unknown as Transport;
  const app = await signIn(createPhone().start({ transport }));
  const write = (id: number): unknown => standIn.switch('rows', { table: 'notes', upsert: { id } });
  const watch = () => {
    const list = { count: 0, errors: 0, stop: () => {} };
    list.stop = app.liveLists.watch(NOTES).listen(
      (rows) => (list.count = rows.length),
      () => list.errors++,
    );
    return list;
  };
  const [list, stopped] = [watch(), watch()];
  // The write is repeated with each try, but with the same id, so the table keeps one row. Four
  // readings are two for each of the two lists.
  await eventually(() => {
    write(1);
    expect([list.count, stopped.count, countReadings(standIn)]).toEqual([1, 1, 4]);
  });
  write(2);
  stopped.stop(); // The backend has told of the row already.
  // Once the other list has row 2, the change has come through, and only then does the unchanged
  // count of the stopped one mean anything.
  await eventually(() => expect(list.count).toBe(2));
  expect(stopped.count).toBe(1);

  // The block has to come before the drop, or the app might reconnect at once and get row 3 after
  // a normal gap.
  isBlocked = true;
  standIn.switch('socket', { do: 'drop' });
  write(3);
  await eventually(() => expect(list.count).toBe(3));
  expect(list.errors).toBe(0);
});

test('however long an outage lasts, the next try is only seconds away', async () => {
  // Loaded while time is still real: the faked clock can run through its minute without waiting
  // for a module that is being loaded.
  await import('@supabase/realtime-js');
  vi.useFakeTimers();
  const triedAt: number[] = [];
  class DeadSocket {
    readyState = 0;
    onclose = (_event: object): void => {};
    constructor() {
      triedAt.push(Date.now());
      // The close comes in a later timer because the client can set its `onclose` only after the
      // constructor has returned. State 3 is CLOSED in the WebSocket standard.
      setTimeout(() => {
        this.readyState = 3;
        this.onclose({});
      });
    }
    close(): void {}
  }
  const storage = { getItem: () => null, setItem: () => {}, removeItem: () => {} };
  const transport = DeadSocket as unknown as Transport;
  const site = { url: 'http://127.0.0.1:1', key: 'public-key' };
  const backend = connectBackend({ ...site, mode: 'app', storage, transport });
  backend.topics.watch('talk:1', {});
  await vi.advanceTimersByTimeAsync(60_000);
  // `slice(1)` shifts the index by one, so `triedAt[index]` is the try before `at`: tries at 0,
  // 1000 and 3000 would give pauses of 1000 and 2000.
  const pauses = triedAt.slice(1).map((at, index) => at - triedAt[index]!);
  // Without enough pauses the next check would prove little: the maximum of none is -Infinity,
  // which is below any bound.
  expect(pauses.length).toBeGreaterThan(10);
  expect(Math.max(...pauses)).toBeLessThan(4500);
  backend.close();
});

test('all who watch a topic share it, and hear of every gap', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  const app = await signIn(createPhone().start());
  const other = await signIn(createPhone().start());
  const watchers = [watchTopic(app, 'talk:1'), watchTopic(app, 'talk:1')];
  const sender = watchTopic(other, 'talk:1');
  const waitForJoins = (count: number): Promise<void> =>
    eventually(() => {
      for (const { states } of [...watchers, sender])
        expect(states.filter((state) => state === 'joined')).toHaveLength(count);
    });
  await waitForJoins(1);
  sender.watch.send('typing', { uid: 'x' });
  await eventually(() =>
    expect(watchers.map(({ heard }) => heard)).toEqual([['typing'], ['typing']]),
  );
  // Checked after both watchers have heard the message, so it has been passed round by now, and
  // the sender was left out.
  expect(sender.heard).toEqual([]);

  standIn.switch('socket', { do: 'drop' });
  await waitForJoins(2);
  expect(watchers[0]!.states).toEqual(['joined', 'disconnected', 'joined']);

  // Watched again in the same moment in which its channel ends.
  for (const { watch } of watchers) watch.stop();
  // `late` has a record of its own, so a single 'joined' shows that the end of the old channel did
  // not reach it.
  const late = watchTopic(app, 'talk:1');
  await eventually(() => expect(late.states).toEqual(['joined']));
  standIn.switch('broadcast', { topic: 'talk:1', event: 'INSERT', payload: {} });
  await eventually(() => expect(late.heard).toEqual(['INSERT']));
  expect(watchers[0]!.heard).toEqual(['typing']);
});

test('a channel that the backend closes is opened again, but not in the background', async () => {
  const { createPhone } = await startStandIn([notesArea]);
  const sockets: WebSocket[] = [];
  class TestSocket extends WebSocket {
    constructor(address: string | URL) {
      super(address);
      sockets.push(this);
    }
  }
  const transport = TestSocket as unknown as Transport;
  const lifeCycle = { current: 'resumed' as const, changes: new Emitter<LifeCycleState>() };
  const app = await signIn(createPhone().start({ transport, lifeCycle }));
  const topic = watchTopic(app, 'talk:1');
  await eventually(() => expect(topic.states).toEqual(['joined']));
  const close = (): void => {
    // A Phoenix frame holds the join reference, the reference, the topic, the event and the
    // payload. Emitted on the client's own socket, it ends the channel for the client while the
    // connection stays open.
    const frame = JSON.stringify([null, null, 'realtime:talk:1', 'phx_close', {}]);
    sockets[0]!.emit('message', frame, false);
  };
  close(); // As it does when the token expires.
  await eventually(() => expect(topic.states).toEqual(['joined', 'disconnected', 'joined']));

  close();
  lifeCycle.changes.emit('paused');
  // There is no event to wait for when nothing should happen, so a set time is given in which a
  // second socket would show up.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect(sockets).toHaveLength(1);
  lifeCycle.changes.emit('resumed');
  await eventually(() => expect(topic.states.at(-1)).toBe('joined'));
  expect(sockets).toHaveLength(2);
});

test('a refused topic is told apart from a lost connection, and from an expired token', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  const phone = createPhone();
  const app = await signIn(phone.start());
  const closed = watchTopic(app, 'secret');
  await eventually(() => expect(closed.states).toEqual(['refused']));
  app.close();

  standIn.switch('tokens', { lifetimeSeconds: 0 });
  // This refresh must come before token answers are cut, or it would fail itself. It leaves the
  // phone with a token that has already run out, so the restarted app needs a new one, and its
  // first two tries for that are cut.
  await phone.start().auth.refresh();
  standIn.switch('answer', { kind: 'auth', name: 'token', cut: 'before', times: 2 });
  standIn.switch('tokens', { lifetimeSeconds: 3600 });
  const restarted = watchTopic(phone.start(), 'talk:1');
  await eventually(() => expect(restarted.states.at(-1)).toBe('joined'));
  expect(restarted.states).not.toContain('refused');
});

test('in the background the app closes its socket and reads nothing, and the room panel goes on', async () => {
  const { standIn, createPhone } = await startStandIn([notesArea]);
  const phone = createPhone();
  const changes = new Emitter<LifeCycleState>();
  const lifeCycle = { current: 'resumed' as LifeCycleState, changes };
  const turn = (state: LifeCycleState): void => {
    lifeCycle.current = state;
    changes.emit(state);
  };
  const app = await signIn(phone.start({ lifeCycle }));
  const panel = phone.start({ mode: 'panel', lifeCycle });
  const inApp = watchTopic(app, 'talk:1');
  const inPanel = watchTopic(panel, 'talk:1');
  // App and panel share one phone, so each list gets a room of its own, by which `countReadings`
  // tells whose readings it counts.
  for (const [page, value] of [[app, 'a'] as const, [panel, 'b'] as const]) {
    const list = { ...NOTES, filter: { column: 'room_id', value } };
    page.liveLists.watch(list, { periodMs: 50 }).listen(() => {});
  }
  const say = (event: string): unknown =>
    standIn.switch('broadcast', { topic: 'talk:1', event, payload: {} });
  await eventually(() => expect([inApp.states, inPanel.states]).toEqual([['joined'], ['joined']]));

  turn('paused');
  await eventually(() => expect(inApp.states.at(-1)).toBe('disconnected'));
  const opened = watchTopic(app, 'talk:2');
  say('missed');
  await eventually(() => expect(inPanel.heard).toEqual(['missed']));
  expect(opened.states).toEqual([]);
  const [readInApp, readInPanel] = [countReadings(standIn, 'a'), countReadings(standIn, 'b')];
  // The panel serves as the clock: three more readings of its list, at one every 50 ms, leave time
  // in which the app would have read as well.
  await eventually(() => expect(countReadings(standIn, 'b')).toBeGreaterThan(readInPanel + 2));
  expect(countReadings(standIn, 'a')).toBe(readInApp);

  // Back and forth, faster than a socket closes.
  for (const state of ['resumed', 'paused', 'resumed'] as const) turn(state);
  await eventually(() =>
    expect([inApp, opened].map(({ states }) => states.at(-1))).toEqual(['joined', 'joined']),
  );
  say('heard');
  await eventually(() => expect(inApp.heard).toEqual(['heard']));
});

async function signIn(backend: ConnectedBackend): Promise<ConnectedBackend> {
  await backend.auth.signUpAnonymously();
  return backend;
}

function watchTopic(backend: ConnectedBackend, name: string) {
  const heard: string[] = [];
  const states: TopicState[] = [];
  const watch = backend.topics.watch(name, {
    onMessage: (event) => heard.push(event),
    onState: (state) => states.push(state),
  });
  return { heard, states, watch };
}

/** Of the whole table, or of one room's notes. */
function countReadings(standIn: { switch(name: string): unknown }, room?: string): number {
  // The calls add up over the whole test, so compare counts taken before and after. Without a
  // room, filtered readings count too, as the first test needs for its two lists.
  const calls = standIn.switch('calls') as { name: string; query: Record<string, string> }[];
  return calls.filter(
    ({ name, query }) =>
      name === 'notes' && (room === undefined || query['room_id'] === `eq.${room}`),
  ).length;
}
