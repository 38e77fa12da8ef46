import type { Stream } from '../core/stream';
import type { Row } from './backend';

export interface LiveListQuery {
  readonly table: string;
  readonly schema?: string;
  /** The columns that tell rows apart. */
  readonly key: readonly string[];
  readonly filter?: { readonly column: string; readonly value: string };
  readonly order?: { readonly column: string; readonly isAscending: boolean };
  readonly limit?: number;
}

export interface LiveListOptions {
  /** Reads again this often, whatever the changes tell. */
  readonly periodMs?: number;
  /** Reads again when a key comes or goes, for tables whose changes are not told in full. */
  readonly shouldReadOnKeyChange?: boolean;
  /** Asked before each periodic reading: not in the background, for one. */
  readonly isWanted?: () => boolean;
}

/**
 * The rows that match, now and after every change. The first reading starts at once, whatever the socket does, and the
 * rows are read again after every gap in the connection. A lost socket is a gap; only a failed reading is an error.
 */
export interface LiveLists {
  watch(query: LiveListQuery, options?: LiveListOptions): Stream<readonly Row[]>;
}
