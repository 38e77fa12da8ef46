/*
 * Keeps rows in maps by table name and key, and turns each write into a Change. A write alters the
 * maps first and then hands its change to #tell, which opens a transaction unless one is under
 * way. There the triggers run at once and can write or throw; the watchers hear of the changes
 * only when the outermost work has succeeded. When it throws, the changes are undone from last to
 * first.
 */
import type { Clock } from './clock.ts';
import { Refusal } from './http.ts';
import type { Table } from './area.ts';

export type Row = Record<string, unknown>;

/**
 * An insert has only row, a delete only old, an update both. #undo goes by which one is missing,
 * not by the type.
 */
export interface Change {
  readonly table: Table;
  readonly type: 'INSERT' | 'UPDATE' | 'DELETE';
  /** The row after the change, and before it. */
  readonly row?: Row;
  readonly old?: Row;
}

type Watcher = (change: Change) => void;

/** Tables in memory. All writes go through here: they keep keys and unique columns, and tell the watchers. */
export class Store {
  readonly #clock: Clock;
  readonly #rows = new Map<string, Map<string, Row>>();
  readonly #triggers: Watcher[] = [];
  readonly #watchers: Watcher[] = [];
  /** The changes of the transaction that is under way. */
  #pending: Change[] | undefined;

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  /** Hears of every change at once, and may write more in the same transaction. */
  onWrite(trigger: Watcher): void {
    this.#triggers.push(trigger);
  }

  /** Hears of changes that are there to stay. */
  watch(watcher: Watcher): void {
    this.#watchers.push(watcher);
  }

  /**
   * The list is new, so rows can be removed while going through it, but it holds the stored
   * objects themselves. An update puts a new object in place, so a row that was read earlier keeps
   * its old values.
   */
  rows<R extends object>(table: Table<R>): R[] {
    return [...this.#rowsByKey(table).values()] as R[];
  }

  find<R extends object>(table: Table<R>, values: Partial<R>): R | undefined {
    const wanted = Object.entries(values);
    for (const row of this.#rowsByKey(table).values())
      if (wanted.every(([name, value]) => row[name] === value)) return row as R;
    return undefined;
  }

  filter<R extends object>(table: Table<R>, values: Partial<R>): R[] {
    const wanted = Object.entries(values);
    return this.rows(table).filter((row) =>
      wanted.every(([name, value]) => (row as Row)[name] === value),
    );
  }

  insert<R extends object>(table: Table<R>, values: Partial<R>): R {
    const row = { ...table.blank(this.#clock.timestamp()), ...values } as Row;
    // Has to come before the set, which would silently replace a row with the same key.
    this.#refuseDuplicates(table, row);
    this.#rowsByKey(table).set(keyOf(table, row), row);
    this.#tell({ table: table as unknown as Table, type: 'INSERT', row });
    return row as R;
  }

  /**
   * Old must be the stored object itself: duplicates are told apart from it by identity, so with a
   * copy, a change to a unique column would clash with the row's own entry.
   */
  update<R extends object>(table: Table<R>, old: R, values: Partial<R>): R {
    const row = { ...old, ...values } as Row;
    if (Object.keys(values).some((name) => isUnique(table, name)))
      this.#refuseDuplicates(table, row, old as Row);
    this.#replace(table as unknown as Table, old as Row, row);
    this.#tell({ table: table as unknown as Table, type: 'UPDATE', row, old: old as Row });
    return row as R;
  }

  /** Adds the row, or changes the one that has its key already. */
  put<R extends object>(table: Table<R>, values: Partial<R>): R {
    const old = this.#rowsByKey(table).get(keyOf(table, values as Row));
    return old === undefined ? this.insert(table, values) : this.update(table, old as R, values);
  }

  remove<R extends object>(table: Table<R>, old: R): void {
    if (!this.#rowsByKey(table).delete(keyOf(table, old as Row))) return;
    this.#tell({ table: table as unknown as Table, type: 'DELETE', old: old as Row });
  }

  /** Either all of the work's changes stay, or, when it throws, none. */
  transaction<T>(work: () => T): T {
    // An inner transaction joins the outer one, whose end decides on its changes too. The work
    // must be synchronous, as nothing here waits for a promise.
    if (this.#pending !== undefined) return work();
    const changes: Change[] = [];
    this.#pending = changes;
    try {
      const result = work();
      // Cleared before the watchers run, so that a write by one of them starts a transaction of
      // its own.
      this.#pending = undefined;
      for (const change of changes) for (const watcher of this.#watchers) watcher(change);
      return result;
    } catch (error) {
      this.#pending = undefined;
      // Take an insert and then an update of one row: undoing the update brings back the old row,
      // and undoing the insert removes it. The other way round the old row would be left over.
      for (const change of changes.toReversed()) this.#undo(change);
      throw error;
    }
  }

  /**
   * Tells neither triggers nor watchers.
   */
  clear(): void {
    this.#rows.clear();
  }

  #tell(change: Change): void {
    this.transaction(() => {
      this.#pending?.push(change);
      for (const trigger of this.#triggers) trigger(change);
    });
  }

  #undo({ table, row, old }: Change): void {
    if (old === undefined) this.#rowsByKey(table).delete(keyOf(table, row!));
    else if (row === undefined) this.#rowsByKey(table).set(keyOf(table, old), old);
    else this.#replace(table, row, old);
  }

  #replace(table: Table, old: Row, row: Row): void {
    const rows = this.#rowsByKey(table);
    const key = keyOf(table, row);
    if (key !== keyOf(table, old)) rows.delete(keyOf(table, old));
    rows.set(key, row);
  }

  #refuseDuplicates<R extends object>(table: Table<R>, row: Row, old?: Row): void {
    const taken = this.#rowsByKey(table).get(keyOf(table, row));
    const isTaken = (taken !== undefined && taken !== old) || this.#hasTwin(table, row, old);
    if (!isTaken) return;
    const message = `duplicate key value violates unique constraint on "${table.name}"`;
    throw new Refusal(409, '23505', message);
  }

  #hasTwin<R extends object>(table: Table<R>, row: Row, old: Row | undefined): boolean {
    if (table.unique === undefined) return false;
    // Nulls don't clash, so several rows may have null in a unique column. Each column counts
    // alone, not in combination with the others.
    const wanted = table.unique.filter((name) => row[name] !== null);
    for (const other of this.#rowsByKey(table).values())
      if (other !== old && wanted.some((name) => other[name] === row[name])) return true;
    return false;
  }

  #rowsByKey<R extends object>(table: Table<R>): Map<string, Row> {
    const rows = this.#rows.get(table.name) ?? new Map<string, Row>();
    this.#rows.set(table.name, rows);
    return rows;
  }
}

function keyOf<R extends object>(table: Table<R>, row: Row): string {
  // The line break keeps the parts apart: 1 and 23 differ from 12 and 3. Values become text, so 1
  // and '1' make the same key.
  return table.key.map((name) => String(row[name])).join('\n');
}

function isUnique<R extends object>(table: Table<R>, column: string): boolean {
  return table.key.includes(column) || (table.unique?.includes(column) ?? false);
}
