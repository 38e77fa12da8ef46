import { expect, onTestFinished, test } from 'vitest';
import {
  participants,
  rooms,
  spectators,
  visitors,
} from '../../../../dev/backend/areas/rooms/records';
import { eventually } from '../../../../dev/testing/eventually';
import { createRandom } from '../../../core/random';
import { backendProvider, type Backend, type Row } from '../../../backend/backend';
import { startStandIn } from '../../../backend/testing';
import type { Async } from '../../../core/state/async';
import { Container } from '../../../core/state/container';
import { override, type Provider } from '../../../core/state/provider';
import { Emitter } from '../../../core/stream';
import { networkProvider, type Network } from '../../../platform/network';
import { lobbyStatusFor } from '../records/lobby-status';
import { parseParticipant } from '../records/participant';
import { parseRoom } from '../records/room';
import {
  lobbyPlayerCountProvider,
  roomOccupancyProvider,
  roomParticipantsProvider,
  roomsStreamProvider,
  roomSpectatorCountProvider,
  roomVisitorCountProvider,
} from './room-streams';

async function openLobby() {
  const { standIn, createPhone } = await startStandIn();
  const backend = createPhone().start();
  await backend.auth.signUpAnonymously();
  return { standIn, container: createContainer(backend) };
}

function createContainer(backend: Backend): Container {
  const container = new Container({
    overrides: [
      override(backendProvider, () => backend),
      override(networkProvider, (): Network => ({
        // The network is fixed here rather than taken from the machine, and as nobody else holds
        // the emitter, it never changes during a test.
        query: async () => ['none'],
        changes: new Emitter(),
      })),
    ],
  });
  onTestFinished(() => container.dispose());
  return container;
}

/** Listens, as a screen would, and gives what the screen shows. */
function show<Value>(
  container: Container,
  stream: Provider<Async<Value>>,
): () => Value | undefined {
  // The listener stays until the test ends. The returned function reads anew at each call, so a
  // retried expectation sees later values; it gives undefined until the first list is there.
  onTestFinished(container.listen(stream, () => {}));
  return () => container.read(stream).value;
}

test('the lobby is there while the socket says nothing', async () => {
  const { standIn, container } = await openLobby();
  // Silenced before anything listens, so the rooms have to come without word from the socket.
  standIn.switch('socket', { do: 'silence' });
  const shownRooms = show(container, roomsStreamProvider);
  await eventually(() => expect(shownRooms()).toHaveLength(standIn.store.rows(rooms).length));
});

test('a lobby that loses the network says so, and keeps its rooms', async () => {
  const { standIn, container } = await openLobby();
  const shownRooms = show(container, roomsStreamProvider);
  // The rooms must have arrived before the backend closes, or there would be nothing to keep.
  await eventually(() => expect(shownRooms()).not.toHaveLength(0));
  const before = shownRooms();
  standIn.close();
  const readStatus = () => lobbyStatusFor(container.read(roomsStreamProvider), false, undefined);
  await eventually(() => expect(readStatus().kind).toBe('offline'));
  // The very same array, not an equal one: the error leaves the last value untouched.
  expect(shownRooms()).toBe(before);
});

test('sockets cut at random leave exactly the rows of the backend', async () => {
  await Promise.all([1, 2, 3, 4, 5].map(runCutLobby));
});

async function runCutLobby(seed: number): Promise<void> {
  const { standIn, container } = await openLobby();
  // The seed fixes the choices but not the timing of timers and sockets, so a failing seed repeats
  // its writes, though perhaps not their exact interleaving.
  const random = createRandom(seed);
  const pick = <Item>(items: readonly Item[]): Item => items[Math.floor(random() * items.length)]!;
  const roomIds = ['a', 'b', 'c', 'd'];
  const write = (table: string, change: Row): unknown =>
    standIn.switch('rows', { table, ...change });
  // The random title makes each repeated upsert a real change, so the record of that room can't
  // simply be reused.
  const upsertRoom = (room_id: string): unknown =>
    write('rooms', {
      upsert: { room_id, invite_code: `CODE${room_id}`, title: String(random()) },
    });
  roomIds.forEach(upsertRoom);
  const shown = {
    rooms: show(container, roomsStreamProvider),
    occupancy: show(container, roomOccupancyProvider),
    players: show(container, roomParticipantsProvider('a')),
    spectators: show(container, roomSpectatorCountProvider('a')),
  };
  // These two providers give plain values rather than an Async, so they don't fit show and are
  // listened to directly.
  onTestFinished(container.listen(lobbyPlayerCountProvider, () => {}));
  onTestFinished(container.listen(roomVisitorCountProvider('a'), () => {}));

  for (let step = 0; step < 200; step++) {
    // Sixteen ids for 200 steps, so most writes meet an id used before. The id also settles the
    // room: p5 gives 5 % 4 = 1 and is in room b each time.
    const number = Math.floor(random() * 16);
    const id = `p${number}`;
    // Participants stand here twice and so get about half of the writes, as three of the compared
    // values depend on them.
    const table = pick([
      'room_participants',
      'room_participants',
      'room_visitors',
      'room_spectators',
    ]);
    // The row to delete may not exist, so removals that change nothing are part of the mix.
    const isGoing = random() < 0.3;
    // Whoever changes the room leaves and comes as a new row, so a row keeps its room.
    const row = { id, room_id: roomIds[number % 4], device_id: id, nick: `${step}` };
    write(table, isGoing ? { delete: { id } } : { upsert: row });
    if (random() < 0.1) upsertRoom(pick(roomIds));
    if (random() < 0.05) standIn.switch('socket', { do: 'drop' });
    // A delay of up to 300 ms outlasts many steps of at most 30 ms, so a table's answer can be
    // older than changes made since.
    if (random() < 0.1)
      standIn.switch('answer', { kind: 'table', delayMs: random() * 300, cut: random() < 0.3 });
    await new Promise((resolve) => setTimeout(resolve, random() * 30));
  }

  // Orders that are left would meet the last readings.
  standIn.switch('answer', { kind: 'table', times: 0 });
  // The store is read again at each attempt, and all values have to agree in the same one.
  await eventually(() => {
    const { store } = standIn;
    const players = store.rows(participants).map(parseParticipant);
    const ofRoomA = players.filter(({ roomId }) => roomId === 'a');
    expect(shown.rooms(), `seed ${seed}`).toEqual(
      store
        .rows(rooms)
        .map(parseRoom)
        .toSorted((a, b) => b.createdAt - a.createdAt),
    );
    expect(shown.players(), `seed ${seed}`).toEqual(
      ofRoomA.toSorted((a, b) => a.joinedAt - b.joinedAt),
    );
    // Compared as sets, because the order of players across rooms means nothing here.
    const shownPlayers = [...shown.occupancy()!.values()].flatMap((room) => room.participants);
    expect(new Set(shownPlayers)).toEqual(new Set(players));
    expect(container.read(lobbyPlayerCountProvider)).toBe(players.length);
    expect(shown.spectators()).toBe(store.filter(spectators, { room_id: 'a' }).length);
    expect(container.read(roomVisitorCountProvider('a'))).toBe(
      store.filter(visitors, { room_id: 'a' }).length,
    );
  });
}
