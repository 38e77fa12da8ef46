/*
 * Turns a table query into a live stream of rows by pairing a `ListReader`, which is given a way
 * to read the table, with a channel that reports the table's changes. Nothing is opened until
 * someone listens; each listener then gets a reader and a channel of its own, and both end when it
 * stops. Changes go from the channel through `readChange` to the reader, while the channel's
 * states tell it where gaps begin and end. Whoever needs only the changes takes the same kind of
 * channel without a reader.
 */
import { asRecord } from '../../core/json';
import type { Stream } from '../../core/stream';
import { throwLater } from '../../core/throw-later';
import type { Backend, Row } from '../backend';
import type { Connection } from './connection';
import { ListReader } from './list-reader';
import type { LiveListOptions, LiveListQuery, LiveLists, TableListener } from './live-list';
import type { RowChange } from './table-rows';

/** A reading that got stuck must not keep the next one from starting for long. */
const READ_TIMEOUT_MS = 15_000;

export class TableLists implements LiveLists {
  readonly #connection: Connection;
  readonly #query: Backend['query'];
  #lastChannel = 0;

  constructor(connection: Connection, query: Backend['query']) {
    this.#connection = connection;
    this.#query = query;
  }

  watch(list: LiveListQuery, options: LiveListOptions = {}): Stream<readonly Row[]> {
    return {
      listen: (onRows, onError) => {
        const reader = new ListReader({
          ...list,
          ...options,
          // Stands after the spread options, so it replaces the caller's `isWanted` and asks it
          // only while the connection is active. Without one, an active connection is enough.
          isWanted: () => this.#connection.isActive && (options.isWanted?.() ?? true),
          read: (signal) => this.#read(list, signal),
          onRows,
          // A failure that nobody expects reaches the page's global hook.
          onError: (error) => (onError ?? throwLater)(error),
        });
        const stopWatching = this.#watchChanges(list, {
          onChange: (change) => reader.change(change),
          // While the table is refused nothing is told, so every further try is a reason to look.
          onState: (state) => {
            if (state === 'joined' || state === 'refused') reader.endGap();
            if (state === 'disconnected') reader.beginGap();
          },
        });
        reader.start();
        return () => {
          reader.stop();
          stopWatching();
        };
      },
    };
  }

  watchTable(table: string, listener: TableListener): () => void {
    return this.#watchChanges({ table }, listener);
  }

  #watchChanges(
    { table, schema = 'public', filter }: Pick<LiveListQuery, 'table' | 'schema' | 'filter'>,
    listener: TableListener,
  ): () => void {
    // A filter on column 'room_id' with value '7' becomes 'room_id=eq.7'; without a filter the key
    // is left out and changes of the whole table are told.
    const wish = {
      event: '*' as const,
      schema,
      table,
      ...(filter && { filter: `${filter.column}=eq.${filter.value}` }),
    };
    let isStopped = false;
    const channel = this.#connection.open({
      // A name of its own for each: the client gives the same channel for the same name.
      name: `table-${table}-${++this.#lastChannel}`,
      isPrivate: false,
      bind: (open) =>
        void open.on('postgres_changes', wish, (message) => {
          // Until the backend knows, it goes on telling.
          if (!isStopped) listener.onChange(readChange(message));
        }),
      onState: (state) => listener.onState?.(state),
    });
    return () => {
      isStopped = true;
      channel.close();
    };
  }

  #read(
    { table, schema = 'public', columns = '*', filter, order, limit }: LiveListQuery,
    signal: AbortSignal,
  ): Promise<readonly Row[]> {
    return this.#query(
      (tables) => {
        // The filter is the same equality that the channel uses, so the rows read and the changes
        // told belong to one selection. With a descending order and a limit of 20 the 20 highest
        // rows come back; without an order it is open which 20 these are.
        let query = tables.schema(schema).from(table).select(columns);
        if (filter !== undefined) query = query.eq(filter.column, filter.value);
        if (order !== undefined)
          query = query.order(order.column, { ascending: order.isAscending });
        return limit === undefined ? query : query.limit(limit);
      },
      { signal, timeoutMs: READ_TIMEOUT_MS },
    );
  }
}

function readChange(message: {
  readonly eventType: RowChange['type'];
  readonly new: unknown;
  readonly old: unknown;
}): RowChange {
  // A deletion carries its row in `old`, the other two types carry the current one in `new`.
  const isGone = message.eventType === 'DELETE';
  return { type: message.eventType, row: asRecord(isGone ? message.old : message.new) };
}
