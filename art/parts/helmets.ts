/*
 * Gathers the helmet builders of four style files in one object, from which heroes.ts picks by
 * key, such as helmets.punk.
 */
import { bull, raven, trooper } from './helmets/armas-y-fuerzas.ts';
import { crescent, lantern, mask } from './helmets/pyro.ts';
import { bucket, hood, punk } from './helmets/renegados.ts';
import { halo, keel, lynx } from './helmets/skytech.ts';

export type { Helmet } from './helmets/helmet.ts';

export const helmets = {
  punk,
  bucket,
  hood,
  bull,
  raven,
  trooper,
  halo,
  keel,
  lynx,
  mask,
  crescent,
  lantern,
};
