import { useEffect, useState } from 'react';
import { serverClockProvider, serverClockSyncProvider } from '../../../core/server-clock/providers';
import { useValue } from '../../../core/state/react';
import { MILLISECOND, MINUTE } from '../../../core/time/instant';
import type { RoomParticipant } from '../records/participant';
import { computeParticipantPresence, type PresenceReading } from './participant-presence';

/** What a player is doing now. The component renders again at the very moment in which that changes. */
export function useParticipantPresence(participant: RoomParticipant): PresenceReading {
  const clock = useValue(serverClockProvider);
  const sync = useValue(serverClockSyncProvider);
  const [moment, setMoment] = useState(() => ({ participant, sync, now: clock.now() }));
  if (moment.participant !== participant || moment.sync !== sync)
    setMoment({ participant, sync, now: clock.now() });

  // A clock that is measured anew, or could not be measured, still tells the time.
  const isClockReady = sync.state !== 'loading' || clock.isSynced || clock.failures > 0;
  const reading = computeParticipantPresence(participant, moment.now, isClockReady);
  const { nextChangeIn = MINUTE } = reading;
  useEffect(() => {
    const delay = Math.min(nextChangeIn, MINUTE);
    const timer = setTimeout(
      () => setMoment((last) => ({ ...last, now: clock.now() })),
      Math.ceil(delay / MILLISECOND),
    );
    return () => clearTimeout(timer);
  }, [moment, nextChangeIn, clock]);
  return reading;
}
