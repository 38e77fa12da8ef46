/** The lobby of a fresh backend. */
export interface SeedRoom {
  /**
   * Eight capital letters in each seeded room, and no code occurs twice.
   */
  readonly code: string;
  /**
   * A plain string, so the compiler doesn't notice a misspelt mode. 'default' stands among the
   * values like the others.
   */
  readonly mode: string;
  /**
   * No seeded room has more players than places. BRAVOSUL (5 of 5) and TRIOFULL (3 of 3) are
   * exactly full.
   */
  readonly places: number;
  /**
   * An age instead of a moment, so the data doesn't grow stale with the calendar. No phaseMinutes
   * of a player exceeds the age of the room: in LONEWOLF both are 2.
   */
  readonly minutesOld: number;
  /**
   * Missing in LONEWOLF and NOMODEYT, which show a room that nobody has named.
   */
  readonly title?: string;
  /**
   * Only `true` is allowed, so an open room leaves the field out. OLDROOMZ is the closed one, and
   * its empty player list means that it has no leader.
   */
  readonly isClosed?: true;
  /**
   * Independent of the free places: CERRADAX is locked with 2 of 3 taken.
   */
  readonly isLocked?: true;
  /**
   * Only KRONOSXA and BRAVOSUL have one, so readers have to cope with undefined.
   */
  readonly score?: number;
  /**
   * Missing is not the same as 0 here: NOMODEYT and OLDROOMZ leave it out.
   */
  readonly visits?: number;
  /** Devices that watch without playing. */
  readonly spectators?: number;
  /** In the order in which they joined; the first one leads. */
  readonly players: readonly SeedPlayer[];
}

/**
 * Only nick and country are required. The player of NOMODEYT has nothing else and so covers the
 * case without picture, phase and look.
 */
export interface SeedPlayer {
  /**
   * Free text with spaces, dots and other scripts, as in 'Bruno V.' or 'Дрон'. No nick occurs
   * twice among the seeded players.
   */
  readonly nick: string;
  /** The number of one of our portraits; missing for players without a picture. */
  readonly avatar?: number;
  /**
   * Two capital letters, as in ISO 3166.
   */
  readonly country: string;
  /** Missing: the game has not been seen yet. */
  readonly phase?: 'fuera' | 'en_juego' | 'lobby' | 'partida';
  /** How long the phase lasts already. */
  readonly phaseMinutes?: number;
  /**
   * One value at most, so a seeded player never combines two of these looks.
   */
  readonly look?: 'plate' | 'banner' | 'frame';
  /** The name of an account that plays here. */
  readonly account?: string;
}

/**
 * The rooms differ on purpose in what they leave out, so a change to one can remove the only
 * example of a case, such as the locked or the closed room. The account 'LiaMontes' in KRONOSXA
 * repeats a name from the seed accounts, and both have to change together.
 */
export const seedRooms: readonly SeedRoom[] = [
  {
    code: 'KRONOSXA',
    mode: 'sabotaje',
    places: 5,
    minutesOld: 96,
    title: 'Noche épica',
    score: 94,
    visits: 41,
    spectators: 3,
    players: [
      {
        nick: 'LiaMontes',
        avatar: 12,
        country: 'ES',
        phase: 'partida',
        phaseMinutes: 12,
        look: 'banner',
        account: 'LiaMontes',
      },
      {
        nick: 'ZeroKelvin',
        avatar: 17,
        country: 'MX',
        phase: 'partida',
        phaseMinutes: 12,
        look: 'plate',
      },
      {
        nick: 'Mai_chan',
        avatar: 20,
        country: 'JP',
        phase: 'partida',
        phaseMinutes: 12,
        look: 'frame',
      },
      { nick: 'tobi.exe', avatar: 4, country: 'AR', phase: 'lobby', phaseMinutes: 1 },
    ],
  },
  {
    code: 'BRAVOSUL',
    mode: 'duelo_pelotones',
    places: 5,
    minutesOld: 71,
    title: 'BR na área!',
    score: 76,
    visits: 23,
    spectators: 1,
    players: [
      {
        nick: 'Caio Brasa',
        avatar: 5,
        country: 'BR',
        phase: 'lobby',
        phaseMinutes: 3,
        look: 'plate',
      },
      { nick: 'lu_ferraz', avatar: 9, country: 'BR', phase: 'lobby', phaseMinutes: 3 },
      { nick: 'Gui77', country: 'PT', phase: 'en_juego', phaseMinutes: 20, look: 'frame' },
      { nick: 'Duda', avatar: 3, country: 'BR', phase: 'lobby', phaseMinutes: 2, look: 'plate' },
      { nick: 'Rafinha', avatar: 7, country: 'BR', phase: 'fuera', phaseMinutes: 1 },
    ],
  },
  {
    code: 'LONEWOLF',
    mode: 'battle_royale',
    places: 3,
    minutesOld: 2,
    visits: 2,
    players: [{ nick: 'PixelNomad', avatar: 14, country: 'CO', phase: 'lobby', phaseMinutes: 2 }],
  },
  {
    code: 'TRIOFULL',
    mode: 'battle_royale',
    places: 3,
    minutesOld: 34,
    title: 'Top 1 o nada',
    visits: 9,
    players: [
      {
        nick: 'Kaiser',
        avatar: 8,
        country: 'DE',
        phase: 'partida',
        phaseMinutes: 8,
        look: 'plate',
      },
      { nick: 'Anoushka', avatar: 23, country: 'IN', phase: 'partida', phaseMinutes: 8 },
      { nick: 'Дрон', avatar: 19, country: 'RU', phase: 'partida', phaseMinutes: 8, look: 'frame' },
    ],
  },
  {
    code: 'ARCADEMX',
    mode: 'arcade',
    places: 4,
    minutesOld: 18,
    title: 'Puro relajo',
    visits: 6,
    spectators: 1,
    players: [
      { nick: 'ElChapulín', country: 'MX', phase: 'en_juego', phaseMinutes: 5 },
      { nick: 'XimenaR', avatar: 2, country: 'MX', phase: 'lobby', phaseMinutes: 4, look: 'plate' },
    ],
  },
  {
    code: 'CERRADAX',
    mode: 'duelo_equipo',
    places: 3,
    minutesOld: 55,
    title: 'Scrims',
    isLocked: true,
    visits: 4,
    players: [
      { nick: 'Hexa', avatar: 11, country: 'CL', phase: 'lobby', phaseMinutes: 9 },
      { nick: 'Bruno V.', avatar: 24, country: 'CL', phase: 'fuera', phaseMinutes: 4 },
    ],
  },
  {
    code: 'NOMODEYT',
    mode: 'default',
    places: 3,
    minutesOld: 1,
    players: [{ nick: 'Jugador-7F3A21', country: 'PE' }],
  },
  {
    code: 'DELHIHUB',
    mode: 'sabotaje',
    places: 5,
    minutesOld: 27,
    title: 'Desi squad',
    visits: 7,
    players: [
      { nick: 'राहुल', avatar: 16, country: 'IN', phase: 'lobby', phaseMinutes: 6, look: 'frame' },
      { nick: 'Priya_07', avatar: 10, country: 'IN', phase: 'partida', phaseMinutes: 2 },
      { nick: 'Arjun', country: 'IN', phase: 'lobby', phaseMinutes: 6 },
    ],
  },
  {
    code: 'OLDROOMZ',
    mode: 'battle_royale',
    places: 3,
    minutesOld: 240,
    title: 'Hasta mañana',
    isClosed: true,
    players: [],
  },
];

/** Where players have their pictures. There are 24. */
export function portraitAddress(number: number): string {
  // The file names have two digits: 4 becomes 04.webp and 12 stays 12.webp.
  return `https://media.quorvel.example/avatars/${String(number).padStart(2, '0')}.webp`;
}

/** For players who come and go, and for crowds. */
export const spareNicks: readonly string[] = [
  'Nico_R',
  'Sombra',
  'mel0dy',
  'Tío Paco',
  'Vex',
  'JuanchoGG',
  'Aria',
  'b00mer',
  'Yuki',
  'Falcón',
  'Camila.z',
  'R4ptor',
  'Lobo Gris',
  'Maxi',
  'Ivanka',
  'Sergey',
  'Tulio',
  'Bela',
  'Kenji',
  'Óscar_M',
];

/**
 * Eight countries against twenty nicks: the lists aren't pairs, and an index into one may lie
 * beyond the end of the other.
 */
export const spareCountries: readonly string[] = ['ES', 'MX', 'AR', 'BR', 'CO', 'US', 'IN', 'RU'];
