import type { Row } from '../../../backend/backend';
import { classifyFailure } from '../../../core/failures/app-failure';
import type { Stream } from '../../../core/stream';

/**
 * The records of a live list. One row that can't be read is an error of the whole list, until a list comes that can.
 * All errors are of the few kinds that the app tells apart.
 */
export function streamRecords<Item>(
  rows: Stream<readonly Row[]>,
  key: string,
  parse: (row: Row) => Item,
): Stream<readonly Item[]> {
  return {
    listen: (onRecords, onError) => {
      const readRecords = createRecordReader(key, parse);
      const fail = (error: unknown): void => onError?.(classifyFailure(error));
      return rows.listen((list) => {
        let records: readonly Item[];
        try {
          records = readRecords(list);
        } catch (error) {
          fail(error);
          return;
        }
        onRecords(records);
      }, fail);
    },
  };
}

interface Known<Item> {
  readonly row: Row;
  readonly record: Item;
}

/**
 * Reads one list after another. A row that says the same as before keeps its record, and a list its array: with a
 * thousand rows and many changes a second, neither parsing nor views could keep up otherwise.
 */
export function createRecordReader<Item>(
  key: string,
  parse: (row: Row) => Item,
): (rows: readonly Row[]) => readonly Item[] {
  let known = new Map<unknown, Known<Item>>();
  let last: readonly Item[] | undefined;
  return (rows) => {
    const next = new Map<unknown, Known<Item>>();
    const records = rows.map((row) => {
      const former = known.get(row[key]);
      const isSame = former !== undefined && saysTheSame(former.row, row);
      const record = isSame ? former.record : parse(row);
      next.set(row[key], { row, record });
      return record;
    });
    known = next;
    const isSameList =
      last?.length === records.length && records.every((record, index) => record === last?.[index]);
    if (!isSameList) last = records;
    return last ?? records;
  };
}

function saysTheSame(row: Row, other: Row): boolean {
  if (row === other) return true;
  const columns = Object.keys(row);
  return (
    columns.length === Object.keys(other).length &&
    columns.every((column) => isSameValue(row[column], other[column]))
  );
}

function isSameValue(value: unknown, other: unknown): boolean {
  if (Object.is(value, other)) return true;
  const areObjects = typeof value === 'object' && typeof other === 'object';
  return areObjects && JSON.stringify(value) === JSON.stringify(other);
}
