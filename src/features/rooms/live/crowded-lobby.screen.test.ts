/*
 * Measures in a real browser whether the lobby's streams keep up with a crowd on a slowed
 * processor. The test fills a backend, signs in, slows the page down and listens to the streams
 * until the crowd has arrived. Only then does it count long tasks for a fixed time, and at last it
 * stops the changes and compares the player count with the table.
 */
import { cdp, commands } from 'vitest/browser';
import { expect, onTestFinished, test } from 'vitest';
import { eventually } from '../../../../dev/testing/eventually';
import { backendProvider } from '../../../backend/backend';
import { connectBackend } from '../../../backend/connect';
import { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import {
  lobbyPlayerCountProvider,
  roomOccupancyProvider,
  roomsStreamProvider,
  roomVisitorCountsProvider,
} from './room-streams';

const CROWD = { rooms: 500, players: 1500, changesPerSecond: 50 };
/**
 * At 50 changes a second this covers about 400 changes. Long tasks may take a quarter of it, 2000
 * ms.
 */
const MEASURED_MS = 8000;

test('a crowded lobby stays right, and leaves a slow phone time for everything else', async () => {
  localStorage.clear();
  const url = await commands.startBackend({ seed: ['accounts'] });
  const turn = async (name: string, body: object): Promise<void> => {
    await fetch(`${url}/_dev/${name}`, { method: 'POST', body: JSON.stringify(body) });
  };
  await turn('crowd', CROWD);
  const backend = connectBackend({ url, key: 'public-key', mode: 'app' });
  onTestFinished(() => backend.close());
  await backend.auth.signUpAnonymously();
  await slowDown(6);

  const container = new Container({ overrides: [override(backendProvider, () => backend)] });
  onTestFinished(() => container.dispose());
  let occupancies = 0;
  container.listen(roomOccupancyProvider, () => occupancies++);
  for (const stream of [roomsStreamProvider, roomVisitorCountsProvider, lobbyPlayerCountProvider])
    container.subscribe(stream, () => {});
  // The count is undefined until both rooms and players are there, and that fails the expectation
  // as well.
  await eventually(() => expect(container.read(lobbyPlayerCountProvider)).toBeGreaterThan(1000));

  // Watching starts after the first load, whose parsing of the whole crowd would otherwise count.
  const countLongTasks = watchLongTasks();
  occupancies = 0;
  await new Promise((resolve) => setTimeout(resolve, MEASURED_MS));
  // A page that does nothing but keep up with its data has no time left.
  expect(countLongTasks()).toBeLessThan(MEASURED_MS / 4);
  // Keeps the limit above honest: a lobby that had stopped updating would cause no long tasks
  // either.
  expect(occupancies).toBeGreaterThan(3);

  // The changes stop first, or the query and the shown count would belong to different moments.
  await turn('crowd', { changesPerSecond: 0 });
  const players = await backend.query((tables) => tables.from('room_participants').select('id'));
  await eventually(() => expect(container.read(lobbyPlayerCountProvider)).toBe(players.length));
}, 40_000);

async function slowDown(rate: number): Promise<void> {
  const browser = cdp() as unknown as { send(name: string, body: object): Promise<void> };
  await browser.send('Emulation.setCPUThrottlingRate', { rate });
  // Rate 1 is normal speed. The call that restores it registers nothing further, so this ends
  // after one step.
  if (rate > 1) onTestFinished(() => slowDown(1));
}

/** Milliseconds spent in tasks of more than 50, in which the page answers nobody. */
function watchLongTasks(): () => number {
  let sum = 0;
  const observer = new PerformanceObserver((list) => {
    // The whole duration counts, not just the part over 50: a task of 60 ms adds 60.
    for (const { duration } of list.getEntries()) sum += duration;
  });
  observer.observe({ type: 'longtask' });
  onTestFinished(() => observer.disconnect());
  return () => sum;
}
