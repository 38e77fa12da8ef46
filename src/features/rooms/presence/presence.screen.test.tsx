/*
 * Renders the presence hook with a real timer and records the states it passes through. Nothing
 * from outside changes after the first render, so the second state can only come from the hook's
 * own timer.
 */
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { renderPage } from '../../../../dev/testing/render';
import { serverClockSyncProvider } from '../../../core/server-clock/providers';
import { override } from '../../../core/state/provider';
import { formatInstant, MILLISECOND } from '../../../core/time/instant';
import { parseParticipant, type RoomParticipant } from '../records/participant';
import { useParticipantPresence } from './use-participant-presence';

const seen: string[] = [];

function PresenceText() {
  // The hook compares participants by identity, so a new object on each render would make it set
  // its state without end.
  const [participant] = useState(createNewcomer);
  const { state } = useParticipantPresence(participant);
  if (seen.at(-1) !== state) seen.push(state);
  return state;
}

/** Who joined 3.5 seconds ago reads "connecting" for another half. */
function createNewcomer(): RoomParticipant {
  const joinedAt = formatInstant((Date.now() - 3500) * MILLISECOND);
  // Without last_seen the joining counts as the last sign, hence 'fueraCuenta' after four seconds.
  return parseParticipant({ id: 'p', room_id: 'r', joined_at: joinedAt });
}

test('a row changes by itself in the moment in which the player does', async () => {
  const sync = { state: 'ready', value: undefined } as const;
  await renderPage(<PresenceText />, {
    overrides: [override(serverClockSyncProvider, () => sync)],
  });
  await vi.waitFor(() => expect(seen).toEqual(['esperando', 'fueraCuenta']), 5000);
});
