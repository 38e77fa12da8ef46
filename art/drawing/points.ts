/** Points are written as text, 'x y, x y', so that a whole drawing is seen at a glance. */
export const xy = (text: string): [number, number][] => parse(text).map(([x, y]) => [x!, y!]);
export const xyz = (text: string): [number, number, number][] =>
  parse(text).map(([x, y, z]) => [x!, y!, z!]);

const parse = (text: string): number[][] =>
  text.split(',').map((point) => point.trim().split(/\s+/).map(Number));
