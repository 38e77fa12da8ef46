/*
 * Checks the reading of a player's row against a fixed moment, so that no real clock takes part.
 * Each case gives the signs of life as ages in seconds, which createSigns turns into instants
 * before NOW, and names only the fields of the reading that matter to it. Many cases sit on or
 * next to a limit.
 */
import { expect, test } from 'vitest';
import { MILLISECOND, MINUTE, SECOND } from '../../../core/time/instant';
import { computeParticipantPresence } from './participant-presence';

type Signs = Parameters<typeof computeParticipantPresence>[0];

/**
 * In microseconds this is 1.8e15, which a number still holds exactly.
 */
const NOW = 1_800_000_000 * SECOND;

/** Signs of life by how many seconds ago they were. */
function createSigns(
  ago: { joined?: number; seen: number; since?: number; opened?: number },
  more: Partial<Signs> = {},
): Signs {
  const at = (seconds: number): number => NOW - seconds * SECOND;
  // With a joining 600 seconds ago and a sign 5 seconds ago, the two lie 595 seconds apart. That
  // is past the 7 second limit, so a row without a phase isn't taken for a silent newcomer.
  return {
    joinedAt: at(ago.joined ?? 600),
    lastSeen: at(ago.seen),
    gamePhaseSince: ago.since === undefined ? undefined : at(ago.since),
    gameOpenedAt: ago.opened === undefined ? undefined : at(ago.opened),
    gamePhase: undefined,
    gameState: undefined,
    ...more,
  };
}

const out = { gamePhase: 'fuera' } as const;

// The place is kept for 120 seconds from a base that depends on the last word. Left 139 seconds
// ago and heard 10 seconds later, the base is 19.5 seconds after leaving, so 0.5 seconds remain. A
// word after 5 or 25 seconds is outside the window, and the count runs from that word itself. At
// exactly 30 seconds of silence the player still counts as in the game, and the next look comes a
// millisecond later.
test.each<[string, Signs, object]>([
  [
    'has just joined',
    createSigns({ joined: 2, seen: 2 }),
    { state: 'esperando', nextChangeIn: 2 * SECOND },
  ],
  [
    'joined without a word from the phone',
    createSigns({ joined: 10, seen: 10 }),
    { state: 'fueraCuenta', countdownSeconds: 5, leaveIn: 110 * SECOND },
  ],
  ['stays silent after joining', createSigns({ joined: 18, seen: 18 }), { state: 'ausente' }],
  [
    'left the game',
    createSigns({ seen: 3.2, since: 3.2 }, out),
    { state: 'fueraCuenta', countdownSeconds: 12, nextChangeIn: 0.8 * SECOND },
  ],
  [
    'has a second left on the count',
    createSigns({ seen: 15, since: 14 }, out),
    { state: 'fueraCuenta', countdownSeconds: 1, nextChangeIn: SECOND },
  ],
  [
    'is past the count',
    createSigns({ seen: 15.5, since: 15.5 }, out),
    { state: 'fueraCuenta', countdownSeconds: 0, nextChangeIn: 1.5 * SECOND },
  ],
  [
    'is away',
    createSigns({ seen: 17, since: 17 }, out),
    { state: 'ausente', leaveIn: 103 * SECOND, nextChangeIn: SECOND },
  ],
  [
    'gave a last word in time',
    createSigns({ seen: 129, since: 139 }, out),
    { state: 'ausente', leaveIn: 0.5 * SECOND },
  ],
  [
    'lost the place after the last word',
    createSigns({ seen: 129.5, since: 139.5 }, out),
    { state: 'saliendo' },
  ],
  [
    'gave the last word too early',
    createSigns({ seen: 120, since: 125 }, out),
    { state: 'saliendo' },
  ],
  [
    'gave the last word late',
    createSigns({ seen: 119, since: 144 }, out),
    { state: 'ausente', leaveIn: SECOND },
  ],
  [
    'is silent for as long as one may',
    createSigns({ seen: 30, since: 90 }, { gamePhase: 'partida' }),
    { state: 'partida', nextChangeIn: MILLISECOND },
  ],
  [
    'is silent for too long',
    createSigns({ seen: 31, since: 90 }, { gamePhase: 'partida' }),
    { state: 'ausente', leaveIn: 89 * SECOND },
  ],
  [
    'changed the phase after the last sign',
    createSigns({ seen: 90, since: 10 }, { gamePhase: 'lobby' }),
    { state: 'lobby', nextChangeIn: 20 * SECOND },
  ],
  [
    'has a phase that goes before the state',
    createSigns({ seen: 5, since: 90 }, { gamePhase: 'en_juego', gameState: 'lobby' }),
    { state: 'enJuego' },
  ],
  [
    'has only a state',
    createSigns({ seen: 5 }, { gameState: 'lobby' }),
    { state: 'lobby', inGameFor: undefined },
  ],
  [
    'is about to fill a minute',
    createSigns({ seen: 5, since: 90, opened: 760 }, { gamePhase: 'lobby' }),
    { state: 'lobby', inGameFor: 12 * MINUTE + 40 * SECOND, nextChangeIn: 20 * SECOND },
  ],
  [
    'seems to have joined in the future',
    createSigns({ joined: -1, seen: -1 }),
    { state: 'esperando', nextChangeIn: 4 * SECOND },
  ],
])('a player who %s', (_, signs, expected) => {
  expect(computeParticipantPresence(signs, NOW, true)).toMatchObject(expected);
});

test('nothing is known before the clock is', () => {
  // With a ready clock, 500 seconds of silence would read 'saliendo'.
  expect(computeParticipantPresence(createSigns({ seen: 500 }), NOW, false)).toEqual({
    state: 'esperando',
  });
});
