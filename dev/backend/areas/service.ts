/*
 * Gives the server's time and stores what phones report about their use. Events pile up in one
 * table, where the first copy of an id stays, while presence keeps a single row per device that a
 * newer call replaces. Both reports pass through readDevice before anything is written, and the
 * user comes from the call itself, not from the parameters.
 */
import type { BackendArea, Call, Table } from '../area.ts';
import { refuse } from '../http.ts';
import type { Row } from '../store.ts';

type TelemetryEvent = {
  readonly id: string;
  readonly device_id: string;
  readonly session_id: string;
  readonly user_id: string | null;
  readonly name: string;
  readonly at: string;
  readonly screen: string | null;
  readonly room_id: string | null;
  readonly props: Row | null;
  readonly received_at: string;
};

export const telemetryEvents: Table<TelemetryEvent> = {
  name: 'telemetry_events',
  key: ['id'],
  // The sender gives `at`, but ingest sets no received_at, so that one comes from here and holds
  // the server's time of arrival.
  blank: (now) => ({
    id: '',
    device_id: '',
    session_id: '',
    user_id: null,
    name: '',
    at: now,
    screen: null,
    room_id: null,
    props: null,
    received_at: now,
  }),
};

type TelemetryPresence = {
  readonly device_id: string;
  readonly session_id: string;
  readonly user_id: string | null;
  readonly screen: string | null;
  readonly room_id: string | null;
  readonly foreground: boolean;
  readonly seen_at: string;
};

/** Where each device is now: its last call wins. */
export const telemetryPresence: Table<TelemetryPresence> = {
  name: 'telemetry_presence',
  key: ['device_id'],
  blank: (now) => ({
    device_id: '',
    session_id: '',
    user_id: null,
    screen: null,
    room_id: null,
    foreground: false,
    seen_at: now,
  }),
};

/**
 * Only lower-case hex digits match, so the same id in capitals is refused.
 */
const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/;
/** A phone sends what it has gathered in pieces of this size. */
const MOST_EVENTS = 100;

/** The server's time, and what the app tells about its use. */
export const serviceArea: BackendArea = {
  name: 'service',
  tables: [telemetryEvents, telemetryPresence],
  functions: { server_now: (_, { clock }) => clock.timestamp() },
  openFunctions: { telemetry_ingest: ingest, telemetry_presence: notePresence },
};

/** A phone repeats a batch until it is taken, so events that are already here are skipped. */
function ingest(parameters: Row, { store, userId }: Call): void {
  const { p_events: events } = parameters;
  const device = readDevice(parameters);
  // An empty batch is refused like one that is too big: 1 to 100 events pass, 101 don't.
  if (!Array.isArray(events) || events.length === 0 || events.length > MOST_EVENTS)
    throw refuse('telemetry_bad_events');
  for (const {
    id,
    name,
    at,
    screen = null,
    room_id = null,
    props = null,
  } of events as TelemetryEvent[]) {
    if (typeof id !== 'string' || typeof name !== 'string') throw refuse('telemetry_bad_events');
    // This also catches an id that comes twice in one batch, since the first copy is in the store
    // by the time the second is looked up.
    if (store.find(telemetryEvents, { id }) !== undefined) continue;
    // A phone may report before anybody has signed in; its events then have a null user_id.
    store.insert(telemetryEvents, {
      id,
      name,
      at,
      screen,
      room_id,
      props,
      ...device,
      user_id: userId ?? null,
    });
  }
}

function notePresence(parameters: Row, { store, clock, userId }: Call): void {
  // The row is replaced as a whole, so a screen or room left out of this call becomes null instead
  // of keeping its last value. Only a real true counts as foreground; the text 'true' doesn't.
  store.put(telemetryPresence, {
    ...readDevice(parameters),
    user_id: userId ?? null,
    screen: (parameters['p_screen'] ?? null) as string | null,
    room_id: (parameters['p_room_id'] ?? null) as string | null,
    foreground: parameters['p_foreground'] === true,
    seen_at: clock.timestamp(),
  });
}

function readDevice({ p_device_id, p_session_id }: Row): { device_id: string; session_id: string } {
  // String() turns a missing id into 'undefined', which fails the pattern, so missing and
  // malformed ids get the same refusal.
  const [device_id, session_id] = [String(p_device_id), String(p_session_id)];
  if (!UUID.test(device_id) || !UUID.test(session_id)) throw refuse('telemetry_bad_device');
  return { device_id, session_id };
}
