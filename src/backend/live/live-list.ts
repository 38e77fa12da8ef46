import type { Stream } from '../../core/stream';
import type { Row } from '../backend';
import type { RowChange } from './table-rows';
import type { TopicState } from './topics';

export interface LiveListQuery {
  readonly table: string;
  readonly schema?: string;
  /** The columns that tell rows apart. */
  readonly key: readonly string[];
  /** What is read of each row, such as 'id,room_id'; all of it when missing. Changes bring whole rows anyway. */
  readonly columns?: string;
  readonly filter?: { readonly column: string; readonly value: string };
  readonly order?: { readonly column: string; readonly isAscending: boolean };
  readonly limit?: number;
}

export interface LiveListOptions {
  /** Reads again this often, whatever the changes tell. */
  readonly periodMs?: number;
  /** Reads again when a key comes or goes, for tables whose changes are not told in full. */
  readonly shouldReadOnKeyChange?: boolean;
  /**
   * For long lists whose keys change all the time: for so long after a reading such changes are shown as they are told,
   * and only then checked by the next one.
   */
  readonly keyPauseMs?: number;
  /** Asked before each reading that nothing has caused but time. In the background the app never does those. */
  readonly isWanted?: () => boolean;
}

export interface TableListener {
  onChange(change: RowChange): void;
  /** Comes with every try to join, so the same state may come several times. */
  onState?(state: TopicState): void;
}

/**
 * The rows that match, now and after every change. The first reading starts at once, whatever the socket does, and the
 * rows are read again after every gap in the connection, and now and then in a long one. A lost socket is a gap; only a
 * failed reading is an error.
 */
export interface LiveLists {
  /** Each listener has a list of its own, from its first rows on. */
  watch(query: LiveListQuery, options?: LiveListOptions): Stream<readonly Row[]>;
  /** Only tells that rows change, for what is worked out of a table on the backend's side. Gives the function that stops. */
  watchTable(table: string, listener: TableListener): () => void;
}
