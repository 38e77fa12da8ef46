import type { Row } from '../../../backend/backend';
import { parseInstant, type Instant } from '../../../core/time/instant';
import {
  isMissing,
  normalizeCountryCode,
  requireInstant,
  requireText,
  secureUrlUpTo300,
} from './fields';
import { parseParticipantAppearance, type ParticipantAppearance } from './participant-appearance';

/** The screen of the game that the phone last saw. */
const GAME_STATES = ['lobby', 'partida'] as const;
export type GameState = (typeof GAME_STATES)[number];

/** 'fuera': out of the game. 'en_juego': in the game, on a screen that is not known. */
const GAME_PHASES = ['fuera', 'en_juego', 'lobby', 'partida'] as const;
export type GamePhase = (typeof GAME_PHASES)[number];

/** A player with a place in a room. */
export interface RoomParticipant {
  readonly id: string;
  readonly roomId: string;
  readonly nick: string;
  readonly deviceId: string;
  readonly joinedAt: Instant;
  /** The last sign of life that the player's phone gave. */
  readonly lastSeen: Instant;
  readonly gameState: GameState | undefined;
  readonly gamePhase: GamePhase | undefined;
  readonly gamePhaseSince: Instant | undefined;
  readonly gameOpenedAt: Instant | undefined;
  readonly countryCode: string | undefined;
  readonly avatarUrl: string | undefined;
  readonly appearance: ParticipantAppearance | undefined;
}

/** Throws when a column that the player can't do without is missing or of another type. */
export function parseParticipant(row: Row): RoomParticipant {
  const joinedAt = requireInstant(row['joined_at'], 'joined_at');
  const lastSeen = row['last_seen'];
  return {
    id: requireText(row['id'], 'id'),
    roomId: requireText(row['room_id'], 'room_id'),
    nick: requireText(row['nick'] ?? 'jugador', 'nick'),
    deviceId: requireText(row['device_id'] ?? '', 'device_id'),
    joinedAt,
    lastSeen: isMissing(lastSeen) ? joinedAt : requireInstant(lastSeen, 'last_seen'),
    gameState: GAME_STATES.find((state) => state === row['game_state']),
    gamePhase: GAME_PHASES.find((phase) => phase === row['game_phase']),
    gamePhaseSince: parseInstant(row['game_phase_since']),
    gameOpenedAt: parseInstant(row['game_opened_at']),
    countryCode: normalizeCountryCode(row['country_code']),
    avatarUrl: secureUrlUpTo300(row['avatar_url']),
    appearance: parseParticipantAppearance(row['appearance']),
  };
}
