import type { Ring } from './solid.ts';

/**
 * Rings as text, from bottom to top: 'height width depth shift, ...'. Without a depth they are round;
 * the shift moves them towards the viewer.
 */
export const rings = (text: string): Ring[] =>
  text.split(',').map((ring) => {
    const [y, w, d, z] = ring.trim().split(/\s+/).map(Number);
    return { y: y!, w: w!, d: d ?? w!, z: z ?? 0 };
  });
