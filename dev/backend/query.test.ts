/*
 * Runs query strings through parseFilters and then arrange over three fixed rows, and compares the
 * ids in the order they come out.
 */
import { expect, test } from 'vitest';
import { arrange, parseFilters } from './query.ts';

/**
 * A null and two spellings of UTC, 'Z' and '+00:00', make the time comparisons do some work.
 */
const rows = [
  { id: 1, name: 'a,b', tags: ['x'], at: '2026-01-01T00:00:00Z' },
  { id: 2, name: 'Bee', tags: [], at: null },
  { id: 3, name: 'c', tags: ['x', 'y'], at: '2025-01-01T00:00:00+00:00' },
];

test.each([
  ['id=eq.2', [2]],
  ['name=in.("a,b",c)', [1, 3]],
  ['or=(id.eq.1,and(id.gt.2,name.neq.z))', [1, 3]],
  ['name=ilike.b%', [2]],
  ['at=is.null', [2]],
  ['at=not.is.null&at=gt.2025-06-01', [1]],
  ['at=not.gt.2025-06-01', [3]],
  ['tags=cs.{x,y}', [3]],
  ['order=at.desc', [2, 1, 3]],
  ['order=at.asc&limit=1&offset=1', [1]],
])('%s', (text, ids) => {
  const query = new URLSearchParams(text);
  const found = arrange(rows.filter(parseFilters(query, rows[0]!)), query);
  expect(found.map((row) => row['id'])).toEqual(ids);
});
