import type { Solid } from '../../solid/solid.ts';
import type { Vector } from '../../solid/vector.ts';
import type { Outfit } from '../outfit.ts';

/** Helmets are about 2 wide and 2.4 high around the origin and look towards the viewer. */
export type Helmet = (outfit: Outfit) => Solid;

export const circle = (radius: number, y: number, z = 0, steps = 20): Vector[] =>
  Array.from({ length: steps }, (_, step) => {
    const angle = (step / steps) * Math.PI * 2;
    return [Math.cos(angle) * radius, y, Math.sin(angle) * radius + z];
  });
