/*
 * Checks how ListReader joins what it reads with the changes it is told, on a faked clock. `start`
 * gives the reader a `read` whose promises wait in `answers`, in the order the readings began, so
 * a test settles each by hand, even out of turn. `seen` and `errors` hold what was passed on, and
 * the length of `answers` is the number of readings. A table of cases tries `applyChange` by
 * itself, and a seeded run mixes gaps, delays and failures and compares the outcome with a
 * simulated table.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRandom } from '../../core/random';
import type { Row } from '../backend';
import { ListReader, type ListReaderOptions } from './list-reader';
import { applyChange, type RowChange } from './table-rows';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const selection = { key: ['id'], order: { column: 'at', isAscending: false } };
const ann = { id: 'ann', at: 1 };
const bob = { id: 'bob', at: 2 };
const cas = { id: 'cas', at: 3 };

test('rows that come or go are read, and one further reading covers all that came meanwhile', async () => {
  const { reader, answers, seen } = start({ shouldReadOnKeyChange: true });
  await answers[0]!.resolve([ann, ann]);
  reader.change({ type: 'UPDATE', row: { ...ann, nick: 'Anna' } });
  expect(seen).toEqual([[ann], [{ ...ann, nick: 'Anna' }]]);

  // Bob's insert starts the second reading. Cas comes while it is under way and is kept with it.
  // The answer [bob, ann] with cas put in has other keys than the answer alone, so nothing is
  // shown and a third reading follows.
  reader.change({ type: 'INSERT', row: bob });
  reader.change({ type: 'INSERT', row: cas });
  expect([seen.length, answers.length]).toEqual([2, 2]);
  await answers[1]!.resolve([bob, ann]);
  expect([seen.length, answers.length]).toEqual([2, 3]);
  await answers[2]!.resolve([cas, bob, ann]);
  expect(seen.slice(2)).toEqual([[cas, bob, ann]]);
  expect(answers).toHaveLength(3);

  reader.change({ type: 'DELETE', row: { id: 'cas' } });
  await answers[3]!.reject(new Error('offline'));
  expect(seen.at(-1)).toEqual([bob, ann]);
});

test('a list whose keys change all the time is read once in each pause, and shown as it is told', async () => {
  const { reader, answers, seen } = start({ shouldReadOnKeyChange: true, keyPauseMs: 5000 });
  await answers[0]!.resolve([ann]);
  reader.change({ type: 'INSERT', row: bob });
  reader.change({ type: 'INSERT', row: cas });
  expect([seen.at(-1), answers.length]).toEqual([[cas, bob, ann], 1]);
  await vi.advanceTimersByTimeAsync(5000);
  // The answer below still holds cas, so the told delete is applied on top of it. Its keys then
  // differ from the answer's, but the new pause puts the next reading off by 5000 ms.
  reader.change({ type: 'DELETE', row: { id: 'cas' } });
  await answers[1]!.resolve([cas, bob, ann]);
  expect([seen.at(-1), answers.length]).toEqual([[bob, ann], 2]);
  await vi.advanceTimersByTimeAsync(5000);
  await answers[2]!.resolve([bob]);
  expect(seen.at(-1)).toEqual([bob]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(answers).toHaveLength(3);
});

test('after a gap the rows are read again, and what an older reading answers late is dropped', async () => {
  const { reader, answers, seen } = start({});
  // No rows are known yet, so the first reading may finish: its rows are shown, and a second one
  // starts at once. With rows known, the next `endGap` replaces the reading under way.
  reader.endGap();
  await answers[0]!.resolve([ann]);
  expect([seen, answers.length]).toEqual([[[ann]], 2]);
  reader.endGap();
  await answers[2]!.resolve([bob]);
  // This `read` pays no heed to its abort signal, so the old answer does arrive. It is dropped
  // because its reading is no longer the current one.
  await answers[1]!.resolve([cas]);
  expect(seen).toEqual([[ann], [bob]]);
  reader.endGap();
  reader.stop();
  await answers[3]!.resolve([cas]);
  expect(seen).toHaveLength(2);
});

test('a failed reading is told and tried again, but nobody hears of a periodic one', async () => {
  let isWanted = true;
  const { answers, errors, seen } = start({ periodMs: 15_000, isWanted: () => isWanted });
  await answers[0]!.reject(new Error('offline'));
  expect(errors).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1000);
  await answers[1]!.resolve([ann]);
  isWanted = false;
  // The ticks at 15 and 30 seconds pass without a reading. The clock then stands at 31 seconds, so
  // the next 15 take in the tick at 45.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(answers).toHaveLength(2);
  isWanted = true;
  await vi.advanceTimersByTimeAsync(15_000);
  await answers[2]!.reject(new Error('offline'));
  expect([errors.length, seen]).toEqual([1, [[ann]]]);
});

test('while the connection is away the rows are read now and then, and a failure is told', async () => {
  let isWanted = true;
  const { reader, answers, errors } = start({ isWanted: () => isWanted });
  await answers[0]!.resolve([ann]);
  reader.beginGap();
  reader.endGap();
  await answers[1]!.resolve([ann]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(answers).toHaveLength(2);

  reader.beginGap();
  await vi.advanceTimersByTimeAsync(3000);
  await answers[2]!.resolve([ann]);
  await vi.advanceTimersByTimeAsync(15_000);
  await answers[3]!.reject(new Error('offline'));
  expect(errors).toHaveLength(1);
  isWanted = false;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(answers).toHaveLength(4);
  reader.endGap();
  await answers[4]!.resolve([ann]);
  reader.beginGap();
  reader.stop();
  isWanted = true;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(answers).toHaveLength(5);
});

test('a reading that fails with the connection is told, though nobody waited for it', async () => {
  const { reader, answers, errors } = start({ periodMs: 15_000 });
  await answers[0]!.resolve([ann]);
  await vi.advanceTimersByTimeAsync(15_000);
  // A failed periodic reading would go unheard, but a gap that begins during it marks the reader
  // as behind, so the failure is told and tried again after 1000 ms.
  reader.beginGap();
  await answers[1]!.reject(new Error('offline'));
  expect(errors).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1000);
  expect(answers).toHaveLength(3);
});

/**
 * Each case starts from cas, bob and ann at 3, 2 and 1, a full list at limit 3. So x at 2.5 lands
 * between cas and bob and pushes ann out.
 */
const changes: [string, RowChange, readonly Row[]][] = [
  [
    'a new row comes to its place',
    { type: 'INSERT', row: { id: 'x', at: 2.5 } },
    [cas, { id: 'x', at: 2.5 }, bob],
  ],
  [
    'a row that moves leaves its old place',
    { type: 'UPDATE', row: { id: 'bob', at: 4 } },
    [{ id: 'bob', at: 4 }, cas, ann],
  ],
  [
    'a change without large values keeps them',
    { type: 'UPDATE', row: { id: 'bob' } },
    [cas, bob, ann],
  ],
  ['a row that matches no more goes', { type: 'UPDATE', row: { ...bob, room: 'b' } }, [cas, ann]],
  ['an unknown row can not go', { type: 'DELETE', row: { id: 'x' } }, [cas, bob, ann]],
];

test.each(changes)('%s', (_name, change, rows) => {
  const filter = { column: 'room', value: 'a' };
  const inRoom = (row: Row): Row => ({ room: 'a', ...row });
  // Only an insert gets the room filled in. An update that names no room is passed on as it is,
  // and its row must stay in the list with the room it had.
  const isTold = change.row['room'] === undefined && change.type === 'INSERT';
  const told = isTold ? { ...change, row: inRoom(change.row) } : change;
  const list = [cas, bob, ann].map(inRoom);
  const result = applyChange(list, told, { ...selection, filter, limit: 3 });
  expect(result).toEqual(rows.map(inRoom));
});

/**
 * Changes arrive late and in order, gaps swallow them, readings take their time or fail. Once all is quiet, the list is
 * the table.
 */
test.each(Array.from({ length: 60 }, (_, seed) => seed))(
  'whatever gets lost, the rows come out right (%i)',
  async (seed) => {
    const random = createRandom(seed);
    let table: readonly Row[] = [];
    let connection = 0;
    let shown: readonly Row[] = [];
    // Odd seeds show changes as they are told, even ones read when keys change, and those
    // divisible by four also pause for a second between such readings.
    const reader = new ListReader({
      ...selection,
      shouldReadOnKeyChange: seed % 2 === 0,
      ...(seed % 4 === 0 && { keyPauseMs: 1000 }),
      read: async () => {
        await wait(random() * 300);
        const answer = table;
        await wait(random() * 300);
        if (random() < 0.2) throw new Error('offline');
        return answer;
      },
      onRows: (rows) => {
        shown = rows;
      },
      onError: () => {},
    });
    reader.start();
    for (let step = 0; step < 80; step++) {
      const row = { id: Math.floor(random() * 8), at: Math.floor(random() * 100), step };
      const isKnown = table.some(({ id }) => id === row.id);
      const type = !isKnown ? 'INSERT' : random() < 0.4 ? 'DELETE' : 'UPDATE';
      const change: RowChange = { type, row: type === 'DELETE' ? { id: row.id } : row };
      table = applyChange(table, change, selection);
      // A change is under way for 100 ms and arrives only if no cut came in that time, as a cut
      // raises `connection`.
      const sentOver = connection;
      setTimeout(() => sentOver === connection && reader.change(change), 100);
      if (random() < 0.1) {
        connection++;
        reader.beginGap();
        // If another cut comes before this rejoin, the numbers differ and only the later one may
        // end the gap.
        const joined = connection;
        setTimeout(() => joined === connection && reader.endGap(), random() * 5000);
      }
      await vi.advanceTimersByTimeAsync(random() * 150);
    }
    await vi.advanceTimersByTimeAsync(60_000);
    reader.stop();
    // Rows with the same `at` may stand in either order, so the content is compared by id, and the
    // falling order of the times is checked by itself.
    const byId = (rows: readonly Row[]): readonly Row[] =>
      rows.toSorted((a, b) => Number(a['id']) - Number(b['id']));
    expect(byId(shown)).toEqual(byId(table));
    const times = shown.map(({ at }) => Number(at));
    expect(times).toEqual(times.toSorted((a, b) => b - a));
  },
);

interface Answer {
  resolve(rows: readonly Row[]): Promise<unknown>;
  reject(error: Error): Promise<unknown>;
}

function start(options: Partial<ListReaderOptions>) {
  const answers: Answer[] = [];
  const seen: (readonly Row[])[] = [];
  const errors: unknown[] = [];
  const reader = new ListReader({
    ...selection,
    read: () =>
      new Promise((resolve, reject) => {
        // Moving the clock by 0 ms lets the reader's promise callbacks run, so a test that awaits
        // the answer sees all its effects in the next line.
        const settle = async (end: () => void): Promise<unknown> => {
          end();
          return vi.advanceTimersByTimeAsync(0);
        };
        answers.push({
          resolve: (rows) => settle(() => resolve(rows)),
          reject: (error) => settle(() => reject(error)),
        });
      }),
    onRows: (rows) => seen.push(rows),
    onError: (error) => errors.push(error),
    ...options,
  });
  reader.start();
  return { reader, answers, seen, errors };
}

function wait(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
