import { MILLISECOND, MINUTE, SECOND, type Instant } from '../../../core/time/instant';
import type { RoomParticipant } from '../records/participant';

/** What a player is doing. All spans of time are in microseconds, like instants. */
export type PresenceReading =
  /** Not known yet: the clock isn't ready, or the player has only just come. */
  | { readonly state: 'esperando'; readonly nextChangeIn?: number }
  /** Out of the game, with seconds to come back before the others read "away". */
  | {
      readonly state: 'fueraCuenta';
      readonly countdownSeconds: number;
      readonly leaveIn: number;
      readonly nextChangeIn: number;
    }
  /** Away. The place is lost when `leaveIn` is over. */
  | { readonly state: 'ausente'; readonly leaveIn: number; readonly nextChangeIn: number }
  | { readonly state: 'saliendo'; readonly nextChangeIn?: undefined }
  /** In the game; 'enJuego' on a screen that isn't known. */
  | {
      readonly state: 'lobby' | 'partida' | 'enJuego';
      readonly inGameFor: number | undefined;
      readonly nextChangeIn: number;
    };

export type ParticipantPresence = PresenceReading['state'];

type Signs = Pick<
  RoomParticipant,
  'lastSeen' | 'joinedAt' | 'gamePhase' | 'gamePhaseSince' | 'gameState' | 'gameOpenedAt'
>;

/** A new player's phone needs this long for its first word about the game. */
const FIRST_SIGN_IN = 4 * SECOND;
/** A sign of life that comes later after the joining means that the phone does report. */
const JOIN_REPORTS_END = 7 * SECOND;
/** Players in the game give a sign at least every 20 seconds. */
const SILENCE_LIMIT = 30 * SECOND;
const OUT_COUNTDOWN = 15 * SECOND;
/** The count rests at zero for a moment before it turns into "away". */
const AWAY_AFTER = 17 * SECOND;
const PLACE_KEPT_FOR = 120 * SECOND;
/** The phone's last word after the game was left comes in this time, and then the place is kept from its end. */
const LAST_WORD_FROM = 8 * SECOND;
const LAST_WORD_UNTIL = 19.5 * SECOND;

/** Works out what a player's row shows at a moment of the server's time, and when that next changes. */
export function computeParticipantPresence(
  signs: Signs,
  now: Instant,
  isClockReady: boolean,
): PresenceReading {
  if (!isClockReady) return { state: 'esperando' };
  const { lastSeen, joinedAt, gamePhase, gamePhaseSince, gameState } = signs;
  const phaseStart = gamePhaseSince ?? lastSeen;
  const lastAlive = Math.max(lastSeen, phaseStart);
  const silence = sinceOrZero(lastAlive, now);
  const leaveIn = findLeaveBase(signs, phaseStart, lastAlive) + PLACE_KEPT_FOR - now;
  if (leaveIn <= 0) return { state: 'saliendo' };

  if (gamePhase === 'fuera') return readOutOfGame(sinceOrZero(phaseStart, now), leaveIn);
  if (gamePhase === undefined) {
    const sinceJoin = sinceOrZero(joinedAt, now);
    if (sinceJoin < FIRST_SIGN_IN)
      return { state: 'esperando', nextChangeIn: FIRST_SIGN_IN - sinceJoin };
    if (lastSeen - joinedAt < JOIN_REPORTS_END) return readOutOfGame(sinceJoin, leaveIn);
  }
  if (silence > SILENCE_LIMIT) return readAway(leaveIn);
  return readInGame(gamePhase ?? gameState, signs.gameOpenedAt, silence, now);
}

function findLeaveBase(
  { gamePhase, lastSeen }: Signs,
  phaseStart: Instant,
  lastAlive: Instant,
): Instant {
  const wordCameIn = lastSeen - phaseStart;
  const isLastWord =
    gamePhase === 'fuera' && wordCameIn >= LAST_WORD_FROM && wordCameIn <= LAST_WORD_UNTIL;
  return isLastWord ? phaseStart + LAST_WORD_UNTIL : lastAlive;
}

function readOutOfGame(outFor: number, leaveIn: number): PresenceReading {
  if (outFor >= AWAY_AFTER) return readAway(leaveIn);
  const remaining = OUT_COUNTDOWN - outFor;
  const isOver = remaining <= 0;
  return {
    state: 'fueraCuenta',
    countdownSeconds: isOver ? 0 : Math.ceil(remaining / SECOND),
    leaveIn,
    nextChangeIn: isOver ? AWAY_AFTER - outFor : untilNextSecond(remaining),
  };
}

function readAway(leaveIn: number): PresenceReading {
  return { state: 'ausente', leaveIn, nextChangeIn: untilNextSecond(leaveIn) };
}

function readInGame(
  screen: string | undefined,
  openedAt: Instant | undefined,
  silence: number,
  now: Instant,
): PresenceReading {
  const inGameFor = openedAt === undefined ? undefined : sinceOrZero(openedAt, now);
  const untilNextMinute = inGameFor === undefined ? Infinity : MINUTE - (inGameFor % MINUTE);
  const untilChange = Math.min(SILENCE_LIMIT - silence, untilNextMinute);
  return {
    state: screen === 'lobby' || screen === 'partida' ? screen : 'enJuego',
    inGameFor,
    nextChangeIn: untilChange > 0 ? untilChange : MILLISECOND,
  };
}

/** Until a count in whole seconds, rounded up, drops by one. */
function untilNextSecond(duration: number): number {
  const rest = duration - (Math.ceil(duration / SECOND) - 1) * SECOND;
  return rest > 0 ? rest : SECOND;
}

/** Phones and backend may disagree a little, so a moment can seem to lie ahead. */
function sinceOrZero(start: Instant, now: Instant): number {
  return Math.max(0, now - start);
}
