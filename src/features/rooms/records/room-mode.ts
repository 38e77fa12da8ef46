/** The game's modes, in the order in which the app offers them. */
export const ROOM_MODES = [
  'battleRoyale',
  'sabotaje',
  'dueloEquipo',
  'dueloPelotones',
  'arcade',
] as const;

export type RoomMode = (typeof ROOM_MODES)[number];

const WIRE_VALUES: Readonly<Record<RoomMode, string>> = {
  battleRoyale: 'battle_royale',
  sabotaje: 'sabotaje',
  dueloEquipo: 'duelo_equipo',
  dueloPelotones: 'duelo_pelotones',
  arcade: 'arcade',
};

/** The places that a mode has. In the arcade the leader chooses their number. */
export const ROOM_MODE_SLOTS: Readonly<Record<RoomMode, number | undefined>> = {
  battleRoyale: 3,
  sabotaje: 5,
  dueloEquipo: 3,
  dueloPelotones: 5,
  arcade: undefined,
};

export function roomModeToWire(mode: RoomMode): string {
  return WIRE_VALUES[mode];
}

/** Undefined for a room whose leader has not chosen a mode yet. */
export function roomModeFromWire(text: string): RoomMode | undefined {
  return ROOM_MODES.find((mode) => WIRE_VALUES[mode] === text);
}
