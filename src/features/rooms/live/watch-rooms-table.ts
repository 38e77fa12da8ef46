import { backendProvider, type Row } from '../../../backend/backend';
import { panelModeProvider } from '../../../core/panel-mode';
import type { Ref } from '../../../core/state/provider';
import type { Stream } from '../../../core/stream';

/** Changes can get lost on their way, so what a player looks at is read again this often. */
const PERIOD_MS = 15_000;
/** The panel runs beside the game, which needs the phone and the connection more. */
const PANEL_PERIOD_MS = 60_000;

/** The tables of the rooms area that the app shows live. */
interface RoomsTable {
  readonly table: string;
  readonly key: string;
  /** Those that are needed; all when missing. */
  readonly columns?: string;
  readonly order?: { readonly column: string; readonly isAscending: boolean };
  /** Whether the rows are read again from time to time, too. */
  readonly isPeriodic?: boolean;
}

/** The rows of a table, or only those of one room, now and after every change. */
export function watchRoomsTable(
  ref: Ref,
  { table, key, columns, order, isPeriodic = false }: RoomsTable,
  roomId?: string,
): Stream<readonly Row[]> {
  const { liveLists, auth } = ref.watch(backendProvider);
  const periodMs = ref.watch(panelModeProvider) ? PANEL_PERIOD_MS : PERIOD_MS;
  return liveLists.watch(
    {
      table,
      key: [key],
      ...(columns && { columns }),
      ...(order && { order }),
      ...(roomId !== undefined && { filter: { column: 'room_id', value: roomId } }),
    },
    {
      shouldReadOnKeyChange: true,
      // In a full lobby somebody comes or goes several times a second, and all players are half a megabyte.
      ...(roomId === undefined && { keyPauseMs: periodMs }),
      ...(isPeriodic && { periodMs }),
      isWanted: () => auth.session !== undefined,
    },
  );
}
