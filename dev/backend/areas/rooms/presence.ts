import type { Context } from '../../area.ts';
import type { Row } from '../../store.ts';
import { devices } from './devices.ts';
import { participants, spectators, type Participant } from './records.ts';

/** Phones report at least this often while the game runs. */
const REPORT_MS = 20_000;

/** What the phone's native layer reports by itself: that its player is there, and where in the game. */
export function notePresence(
  { device_id: id, hold, ...values }: Row,
  context: Context,
): Row | null {
  const { store, clock } = context;
  const device_id = id as string;
  const device = store.find(devices, { device_id });
  if (device !== undefined && typeof hold === 'boolean')
    store.update(devices, device, { is_held: hold });
  const place = store.find(participants, { device_id });
  if (place === undefined) return null;
  const changes = { last_seen: clock.timestamp(), ...values } as Partial<Participant>;
  return store.update(participants, place, changes);
}

/** Reports for players who have no phone, but are to stay. */
export function reportHeldPlayers({ store, clock }: Context): void {
  const oldest = clock.now() - REPORT_MS;
  const held = new Set(store.filter(devices, { is_held: true }).map((device) => device.device_id));
  const isSilent = (device_id: string, seen: string | null): boolean =>
    held.has(device_id) && Date.parse(seen ?? '1970-01-01') <= oldest;
  for (const place of store.rows(participants))
    if (isSilent(place.device_id, place.last_seen))
      store.update(participants, place, { last_seen: clock.timestamp() });
  for (const guest of store.rows(spectators))
    if (isSilent(guest.device_id, guest.seen_at))
      store.update(spectators, guest, { seen_at: clock.timestamp() });
}
