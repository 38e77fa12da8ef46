/*
 * Joins the hero data with its looks. The JSON decides which heroes exist and in what order; the
 * table here adds helmet, weapon and colour changes by slug, and outfits supplies the faction's
 * base colours. The list is put together once, when the module loads.
 */
import heroes from '../../dev/data/heroes.json' with { type: 'json' };
import type { Faction } from '../drawing/color.ts';
import { type Helmet, helmets } from './helmets.ts';
import { type Outfit, outfits } from './outfit.ts';
import { type Weapon, weapons } from './weapons.ts';

export interface Hero {
  readonly slug: string;
  readonly faction: Faction;
  readonly helmet: Helmet;
  readonly outfit: Outfit;
  readonly weapon: Weapon;
}

/**
 * Only the colours that differ from the faction's need to be given.
 */
type Look = Pick<Hero, 'helmet' | 'weapon'> & { readonly colors?: Partial<Outfit> };

/** Each hero wears the faction's colours in a shade of their own. */
const looks: Record<string, Look> = {
  zurda: { helmet: helmets.punk, weapon: weapons.scatter, colors: { dark: '#4A2450' } },
  trasto: { helmet: helmets.bucket, weapon: weapons.hammer, colors: { main: '#8A4A86' } },
  nudo: { helmet: helmets.hood, weapon: weapons.bow, colors: { main: '#C2336E' } },
  yunque: { helmet: helmets.bull, weapon: weapons.hammer },
  corvina: {
    helmet: helmets.raven,
    weapon: weapons.longRifle,
    colors: { main: '#2F4E8C', second: '#F0C36A' },
  },
  tambor: { helmet: helmets.trooper, weapon: weapons.rifle, colors: { main: '#5B86C4' } },
  ozona: { helmet: helmets.halo, weapon: weapons.rifle },
  quilla: { helmet: helmets.keel, weapon: weapons.blade, colors: { main: '#A9D4E0' } },
  nimbra: { helmet: helmets.lynx, weapon: weapons.scatter, colors: { second: '#4FC3B8' } },
  tizon: { helmet: helmets.mask, weapon: weapons.launcher },
  calima: { helmet: helmets.crescent, weapon: weapons.blade, colors: { main: '#B23A2E' } },
  farol: { helmet: helmets.lantern, weapon: weapons.hammer, colors: { main: '#A4602E' } },
};

/**
 * A hero's own colours are spread last and win: corvina replaces main and second and keeps dark
 * and glow from her faction.
 */
export const heroList: readonly Hero[] = heroes.map(({ slug, faction }) => {
  // Each slug in the JSON needs an entry in looks; without one, this line throws while the module
  // loads.
  const { helmet, weapon, colors } = looks[slug]!;
  // The cast checks nothing at run time, so the JSON must use the keys of outfits.
  const known = faction as Faction;
  return { slug, faction: known, helmet, weapon, outfit: { ...outfits[known], ...colors } };
});
