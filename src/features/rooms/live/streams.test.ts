/*
 * Drives the stream wrappers by hand on a fake clock, and the record reader with plain rows.
 * follow wraps an emitter and collects values and errors in one list, so a test emits, moves the
 * clock and compares everything heard so far, in order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Emitter } from '../../../core/stream';
import { holdBackErrors } from './hold-back-errors';
import { createRecordReader } from './record-stream';
import { settleStream } from './settle-stream';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function follow(wrap: (source: Emitter<number>) => ReturnType<typeof settleStream<number>>) {
  const source = new Emitter<number>();
  const heard: unknown[] = [];
  const stop = wrap(source).listen(
    (value) => heard.push(value),
    (error) => heard.push(error),
  );
  return { source, heard, stop };
}

test('an outage is told once after its grace, at once when offline, and not at all when it was short', async () => {
  let isOffline = false;
  const { source, heard, stop } = follow((stream) =>
    holdBackErrors(stream, { graceMs: 6000, isOffline: () => isOffline }),
  );
  // The value comes at 5999 ms, one before the grace ends, and clears the timer.
  source.fail('first');
  await vi.advanceTimersByTimeAsync(5999);
  source.emit(1);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([1]);

  source.fail('second');
  // Replaces the error but not the timer, so 'third' is told 6000 ms after 'second'. 'fourth'
  // starts no new grace, since no value has come in between.
  source.fail('third');
  await vi.advanceTimersByTimeAsync(6000);
  source.fail('fourth');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([1, 'third']);

  isOffline = true;
  source.fail('fifth');
  expect(heard).toEqual([1, 'third', 'fifth']);
  isOffline = false;
  // Ends the outage, so 'sixth' gets a grace of its own, which stop then cancels.
  source.emit(2);
  source.fail('sixth');
  stop();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([1, 'third', 'fifth', 2]);
});

test('a burst gives its last value, and one that never ends is heard all the same', async () => {
  const { source, heard, stop } = follow((stream) =>
    settleStream(stream, { quietMs: 300, atMostMs: 1000 }),
  );
  for (const value of [1, 2, 3]) source.emit(value);
  await vi.advanceTimersByTimeAsync(299);
  expect(heard).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(heard).toEqual([3]);
  // A value every 20 ms never leaves 300 ms of quiet. Value 49 comes at 980 ms and may wait only
  // min(300, 1000 - 980) = 20, so it is heard at 1000. The next wait starts with 50 and ends with
  // 99 in the same way.
  for (let value = 0; value < 100; value++) {
    source.emit(value);
    await vi.advanceTimersByTimeAsync(20);
  }
  expect(heard).toEqual([3, 49, 99]);
  source.emit(5);
  source.fail('lost');
  // The error has dropped 5, and stopping drops 6.
  source.emit(6);
  stop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard).toEqual([3, 49, 99, 'lost']);
});

test('rows that say the same again keep their records, and the list its array', () => {
  // The copy makes every parsing visible: a row parsed again would give an equal record, but not
  // the same one.
  const read = createRecordReader('id', (row) => ({ ...row }));
  // New objects at each call, so the rows have to be compared by what they say, nested values
  // included.
  const rows = () => [
    { id: 1, look: { tag: 'A' } },
    { id: 2, look: null },
  ];
  const first = read(rows());
  expect(read(rows())).toBe(first);
  // Swapped and with one row changed: records are found by id, not by position.
  const [ana, bea] = read([{ id: 2, look: { tag: 'B' } }, rows()[0]!]);
  expect([ana, bea]).toEqual([{ id: 2, look: { tag: 'B' } }, first[0]]);
  expect(bea).toBe(first[0]);
  expect(read([])).toEqual([]);
});
