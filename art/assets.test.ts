/*
 * Compares picture files and two JSON catalogs on disk with the values expected of them. The
 * tables `pictures` and `stickers` hold the expected names, sizes and counts; `readSize` takes
 * dimensions out of image headers and `readCatalog` parses the entries. Nothing is drawn here, so
 * the files must exist before the tests run. The tests share no changing state and can run in
 * whatever order.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import heroes from '../dev/data/heroes.json' with { type: 'json' };

/**
 * Both roots are relative, so the tests must be started from the folder that holds `public` and
 * `dev`.
 */
const assets = 'public/assets';
const seeds = 'dev/data/pictures';

/** Files whose names and sizes the app counts on. */
const pictures: Record<string, readonly [width: number, height: number]> = {
  'images/room_hero.jpg': [1440, 960],
  'images/my_room_hero.jpg': [1296, 1080],
  'images/invitation_hero.jpg': [1160, 800],
  'images/invalid_link_hero.jpg': [1080, 771],
  'images/update_hero.webp': [1320, 800],
  'images/auth/auth_cover_hero.webp': [1080, 2400],
  'images/auth/auth_bg_secondary.webp': [1080, 2400],
  'images/auth/auth_bg_discord.webp': [1080, 2400],
  'images/auth/quorvel_logo.webp': [288, 288],
  'images/settings/settings_hero.webp': [960, 1200],
  'logo/Shardfall_White_Logo.png': [1760, 700],
  ...named(
    'images/balance/faction_',
    ['renegados', 'armas_y_fuerzas', 'skytech', 'pyro'],
    [52, 44],
  ),
  ...named(
    'images/balance/faction_big_',
    ['renegados', 'armas_y_fuerzas', 'skytech', 'pyro'],
    [416, 352],
  ),
  ...named(
    'images/balance/drone_',
    ['hitch', 'guard', 'medpro', 'agent', 'zenith', 'shadow'],
    [96, 96],
  ),
  ...named('images/balance/', ['class_trooper', 'class_enforcer', 'other_fixes'], [96, 96]),
  ...named(
    'images/rewards/',
    ['joker_cards', 'hero_cards', 'bucks', 'nuts', 'coils', 'plugins', 'cubes'],
    [256, 256],
  ),
};

/** How many stickers each series has in a pack. */
const stickers: Record<string, Record<string, number>> = {
  stickers: { '59a1': 11, '6228': 14, b338: 12, f937: 4, '4030': 2 },
  medallas: { '8873': 11 },
  sprays: { '59a1': 10, f937: 4, '5f2b': 20, '7f52': 13, '4030': 6 },
  lapidas: { '59a1': 10, f937: 4, '397e': 20, a37d: 12 },
};

describe('bundled pictures', () => {
  it.each(Object.entries(pictures))('%s has its size', (path, size) => {
    expect(readSize(`${assets}/${path}`)).toEqual(size);
  });

  it('has every sticker of every pack, small enough to be sent around', () => {
    const folder = `${assets}/images/stickers/recortes`;
    for (const [pack, series] of Object.entries(stickers)) {
      // The counts become file names: '6228' with 14 gives 6228_01.png to 6228_14.png.
      const names = Object.entries(series).flatMap(([name, count]) =>
        Array.from(
          { length: count },
          (_, index) => `${name}_${String(index + 1).padStart(2, '0')}.png`,
        ),
      );
      // Whole lists are compared, so a surplus file fails as well as an absent one.
      expect(readdirSync(`${folder}/${pack}`).toSorted()).toEqual(names.toSorted());
      const paths = names.map((name) => `${folder}/${pack}/${name}`);
      // Collecting the offenders makes a failure print their paths.
      expect(paths.filter((path) => readSize(path).join() !== '360,360')).toEqual([]);
      expect(paths.filter((path) => statSync(path).size > 40_000)).toEqual([]);
    }
  });

  it('leaves the package light', () => {
    const files = readdirSync(assets, { recursive: true, encoding: 'utf8' });
    const drawn = files.filter((name) => /\.(png|jpg|webp)$/.test(name));
    const total = drawn.reduce((sum, name) => sum + statSync(`${assets}/${name}`).size, 0);
    expect(total).toBeLessThan(15_000_000);
  });
});

/**
 * `k` and `p` are optional because art/catalogs.ts writes them for nameplates but not for
 * decorations.
 */
interface Item {
  readonly a: string;
  readonly k?: string;
  readonly n: string;
  readonly c: string;
  readonly p?: string;
}

describe('appearance catalogs', () => {
  it.each([
    ['decorations', /^[a-z0-9_]{1,80}$/, 4],
    ['nameplates', /^nameplates\/[a-z0-9_]+\/[a-z0-9_]+\/$/, 6],
  ])('%s keeps the rules of its entries', (name, address, collections) => {
    const { built, items } = readCatalog(name);
    expect(Number.isInteger(built)).toBe(true);
    expect(items).toHaveLength(24);
    expect(new Set(items.map((item) => item.a)).size).toBe(24);
    expect(new Set(items.map((item) => item.c)).size).toBe(collections);
    for (const { a, n, c } of items) {
      expect(a).toMatch(address);
      expect(Math.max(n.length, c.length)).toBeLessThanOrEqual(80);
    }
  });

  it('names the pictures of a nameplate after its address, and uses every colour twice', () => {
    const { items } = readCatalog('nameplates');
    // `k` is the first 12 hex digits of the SHA-256 of `a`, so a changed address also changes the
    // file names that the next test looks for.
    for (const { a, k } of items)
      expect(k).toBe(createHash('sha256').update(a).digest('hex').slice(0, 12));
    const colors = items.map(({ p }) => p);
    // A colour whose first and last positions coincide occurs once. Eleven colours used twice fill
    // 22 of the 24 places, so some occur more often.
    const rare = colors.filter((color) => colors.indexOf(color) === colors.lastIndexOf(color));
    expect(new Set(colors).size).toBe(11);
    expect(rare).toEqual([]);
  });

  it('has a picture for every entry and every hero', () => {
    // A nameplate's address ends in a slash, so `static.png` lands inside the folder it names.
    const files = [
      ...readCatalog('decorations').items.flatMap(({ a }) => [
        `decorations/${a}.webp`,
        `decoration-presets/${a}.webp`,
      ]),
      ...readCatalog('nameplates').items.flatMap(({ a, k }) => [
        `nameplates/${k}.webp`,
        `nameplates-hd/${k}.webp`,
        `collectibles/${a}static.png`,
      ]),
      ...heroes.map(({ slug }) => `heroes/${slug}.webp`),
    ];
    const missing = files.filter((path) => !existsSync(`${seeds}/${path}`));
    expect(missing).toEqual([]);
  });
});

/**
 * The table at the top calls this while the module is still loading. That works because function
 * declarations are hoisted; `ending` stays inside because a module constant down here would not be
 * initialised yet.
 */
function named(prefix: string, names: readonly string[], size: readonly [number, number]) {
  const ending = '.webp';
  return Object.fromEntries(names.map((name) => [`${prefix}${name}${ending}`, size]));
}

function readCatalog(name: string): { built: number; items: readonly Item[] } {
  return JSON.parse(readFileSync(`${assets}/appearance/${name}.json`, 'utf8'));
}

/** Width and height out of the head of a PNG, JPEG or WebP file. */
function readSize(path: string): [number, number] {
  const bytes = readFileSync(path);
  // After the 8-byte signature come the length and name of IHDR, 4 bytes each, so the width starts
  // at byte 16.
  if (path.endsWith('.png')) return [bytes.readUInt32BE(16), bytes.readUInt32BE(20)];
  if (path.endsWith('.jpg')) {
    // Starts after the two-byte start marker. A segment's length counts its own two bytes but not
    // the marker's, hence the 2 added at each jump.
    let at = 2;
    // Frame headers are C0 to C2; every other segment is skipped by its length.
    while (bytes[at + 1]! < 0xc0 || bytes[at + 1]! > 0xc2) at += 2 + bytes.readUInt16BE(at + 2);
    // A frame header stores the height before the width, so the two are swapped here.
    return [bytes.readUInt16BE(at + 7), bytes.readUInt16BE(at + 5)];
  }
  const kind = bytes.toString('latin1', 12, 16);
  // The extended form stores both canvas sides less one in 24 bits: 1079 means 1080.
  if (kind === 'VP8X') return [bytes.readUIntLE(24, 3) + 1, bytes.readUIntLE(27, 3) + 1];
  if (kind === 'VP8 ') return [bytes.readUInt16LE(26) & 0x3fff, bytes.readUInt16LE(28) & 0x3fff];
  // The lossless form packs both sides less one into 14 bits each: 288 by 288 is stored as 287 +
  // 287 * 16384 = 4702495.
  const bits = bytes.readUInt32LE(21);
  return [(bits & 0x3fff) + 1, ((bits >> 14) & 0x3fff) + 1];
}
