/** The colours of one player's armour. */
export interface Outfit {
  readonly main: string;
  readonly second: string;
  readonly dark: string;
  /**
   * Helmets wrap this one as { glow }, while the other three are passed as plain paint.
   */
  readonly glow: string;
}

/**
 * Keyed by faction, as heroes.ts looks them up. Each entry has all four colours, so a hero may
 * replace just some.
 */
export const outfits = {
  city: { main: '#4A5C7E', second: '#93A7C8', dark: '#1B2438', glow: '#B6E65B' },
  renegados: { main: '#A83A78', second: '#E6D3CF', dark: '#2B1730', glow: '#FF9AD6' },
  armas_y_fuerzas: { main: '#3F6CB8', second: '#C9D6EC', dark: '#162238', glow: '#BFD8FF' },
  skytech: { main: '#D5E3EA', second: '#2C9DB8', dark: '#18303C', glow: '#7DF0FF' },
  pyro: { main: '#C4582E', second: '#F0B45A', dark: '#2C1A1A', glow: '#FFD27A' },
} satisfies Record<string, Outfit>;
