import { backendProvider, type Backend, type Row } from '../../../backend/backend';
import type { LiveListOptions } from '../../../backend/live-list';
import { panelModeProvider } from '../../../core/panel-mode';
import type { Ref } from '../../../core/state/provider';
import type { Stream } from '../../../core/stream';
import { isInBackground, lifeCycleProvider } from '../../../platform/life-cycle';

/** Changes can get lost on their way, so what a player looks at is read again this often. */
const PERIOD_MS = 15_000;
/** The panel runs beside the game, which needs the phone and the connection more. */
const PANEL_PERIOD_MS = 60_000;

/**
 * Every joining and leaving is a reason to read again, but in a full lobby there are several of them each second, and
 * all players together are more than half a megabyte.
 */
const KEY_PAUSE_MS = 5000;

/** The tables of the rooms area that the app shows live. */
interface RoomsTable {
  readonly table: string;
  readonly key: string;
  readonly order?: { readonly column: string; readonly isAscending: boolean };
  /** Whether the rows are read again from time to time, too. */
  readonly isPeriodic?: boolean;
}

/** The rows of a table, or only those of one room, now and after every change. */
export function watchRoomsTable(
  ref: Ref,
  { table, key, order, isPeriodic = false }: RoomsTable,
  roomId?: string,
): Stream<readonly Row[]> {
  const backend = ref.watch(backendProvider);
  return backend.liveLists.watch(
    {
      table,
      key: [key],
      ...(order && { order }),
      ...(roomId !== undefined && { filter: { column: 'room_id', value: roomId } }),
    },
    {
      shouldReadOnKeyChange: true,
      keyPauseMs: KEY_PAUSE_MS,
      ...(isPeriodic && describePeriod(ref, backend)),
    },
  );
}

function describePeriod(ref: Ref, { auth }: Backend): LiveListOptions {
  const lifeCycle = ref.watch(lifeCycleProvider);
  return {
    periodMs: ref.watch(panelModeProvider) ? PANEL_PERIOD_MS : PERIOD_MS,
    isWanted: () => auth.session !== undefined && !isInBackground(lifeCycle.current),
  };
}
