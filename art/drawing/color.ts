/** The colours of the whole world: a night city under one lime light. */
export const lime = '#B6E65B';
export const page = '#101318';
export const gold = '#F5B740';
export const red = '#FF4D6D';
export const night = '#0A0F1C';

export const factionColors = {
  renegados: '#FF3DA5',
  armas_y_fuerzas: '#5B9BFF',
  skytech: '#19D3F0',
  pyro: '#FF6A2B',
} as const;
export type Faction = keyof typeof factionColors;

type Rgb = readonly [number, number, number];

/** A colour on the way from one to the other; `share` is the part of the second. */
export function mix(from: string, to: string, share: number): string {
  const [a, b] = [parse(from), parse(to)];
  const t = Math.min(1, Math.max(0, share));
  return format(a.map((value, index) => value + (b[index]! - value) * t) as unknown as Rgb);
}

function parse(color: string): Rgb {
  const value = Number.parseInt(color.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

function format(rgb: Rgb): string {
  return `#${rgb.map((value) => clampByte(value).toString(16).padStart(2, '0')).join('')}`;
}

function clampByte(value: number): number {
  return Math.min(255, Math.max(0, Math.round(value)));
}
