import { arenaFrames } from './frames/arena.ts';
import { cityFrames } from './frames/city.ts';
import { elementFrames } from './frames/elements.ts';
import { feastFrames } from './frames/feasts.ts';
import type { Frame } from './frames/pieces.ts';

/** In the order of the picker: a collection stands where its first frame does. */
export const frames: readonly Frame[] = [
  ...cityFrames,
  ...arenaFrames,
  ...elementFrames,
  ...feastFrames,
];
