import type { Row } from '../backend';

/** What the backend tells of a changed row. Of a deleted one it knows only the key. */
export interface RowChange {
  readonly type: 'INSERT' | 'UPDATE' | 'DELETE';
  readonly row: Row;
}

/** Which rows a list holds, and in which order. */
export interface RowSelection {
  readonly key: readonly string[];
  readonly filter?: { readonly column: string; readonly value: string };
  readonly order?: { readonly column: string; readonly isAscending: boolean };
  readonly limit?: number;
}

/** The list after a change; the same list when the change is none of its business. */
export function applyChange(
  rows: readonly Row[],
  { type, row }: RowChange,
  selection: RowSelection,
): readonly Row[] {
  const { key, filter, order, limit } = selection;
  const place = findPlace(rows, row, key);
  const former = rows[place];
  // Large values that did not change are missing in the change.
  const next = { ...former, ...row };
  const isMatch = filter === undefined || String(next[filter.column]) === filter.value;
  if (type === 'DELETE' || !isMatch) return former === undefined ? rows : rows.toSpliced(place, 1);
  const isInPlace =
    former !== undefined && former[order?.column ?? ''] === next[order?.column ?? ''];
  if (isInPlace) return rows.with(place, next);
  const others = former === undefined ? rows : rows.toSpliced(place, 1);
  const follower =
    order === undefined ? -1 : others.findIndex((other) => isBefore(next, other, order));
  return others.toSpliced(follower === -1 ? others.length : follower, 0, next).slice(0, limit);
}

/** The first row of each key. */
export function dropRepeated(rows: readonly Row[], key: readonly string[]): readonly Row[] {
  const seen = new Set<unknown>();
  return rows.filter((row) => {
    const text = describeKey(row, key);
    return !seen.has(text) && seen.add(text);
  });
}

export function haveSameKeys(
  some: readonly Row[],
  others: readonly Row[],
  key: readonly string[],
): boolean {
  if (some.length !== others.length) return false;
  const known = new Set(some.map((row) => describeKey(row, key)));
  return others.every((row) => known.has(describeKey(row, key)));
}

function describeKey(row: Row, key: readonly string[]): unknown {
  const [column, ...further] = key;
  if (column !== undefined && further.length === 0) return row[column];
  return JSON.stringify(key.map((column) => row[column]));
}

/** With many rows and many changes this is what takes the time, so the common case is a plain comparison. */
function findPlace(rows: readonly Row[], row: Row, key: readonly string[]): number {
  const [column, ...further] = key;
  if (column === undefined || further.length > 0)
    return rows.findIndex((other) => isSameRow(other, row, key));
  const value = row[column];
  return rows.findIndex((other) => other[column] === value);
}

function isSameRow(row: Row, other: Row, key: readonly string[]): boolean {
  return key.every((column) => row[column] === other[column]);
}

function isBefore(row: Row, other: Row, order: NonNullable<RowSelection['order']>): boolean {
  const [first, second] = order.isAscending ? [row, other] : [other, row];
  const a = first[order.column];
  const b = second[order.column];
  // Times are texts of one form, so their order is that of their letters.
  return typeof a === 'number' && typeof b === 'number' ? a < b : String(a) < String(b);
}
