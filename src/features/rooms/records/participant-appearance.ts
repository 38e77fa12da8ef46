import { asRecord } from '../../../core/json';
import { secureUrlUpTo300 } from './fields';

/** Where Discord keeps pictures of profiles. */
export const discordCdnHost = 'cdn.discordapp.com';

export const assetIdPattern = /^[a-z0-9_]{1,80}$/;
export const paletteNamePattern = /^[a-z_]{1,20}$/;
export const guildTagPattern = /^[\p{L}\p{N}]{2,4}$/u;

/** How a player looks to the others in a room. What was missing or unusable is undefined. */
export interface ParticipantAppearance {
  /** The kind of background that the player chose. */
  readonly bg: 'plate' | 'banner' | undefined;
  /** The path of a nameplate's pictures, and the name of the colours that go with it. */
  readonly plate: string | undefined;
  readonly pal: string | undefined;
  readonly banner: string | undefined;
  /** An RGB colour, which stands in where there is no banner. */
  readonly accent: number | undefined;
  /** The decoration around the photo. */
  readonly frame: string | undefined;
  readonly photo: string | undefined;
  readonly tag: string | undefined;
  readonly tagBadge: string | undefined;
}

/** Undefined when nothing of it could be shown. It never throws: a player is worth more than their look. */
export function parseParticipantAppearance(value: unknown): ParticipantAppearance | undefined {
  const { bg, plate, pal, banner, accent, frame, photo, tag, tag_badge } = asRecord(value);
  const appearance: ParticipantAppearance = {
    bg: bg === 'plate' || bg === 'banner' ? bg : undefined,
    plate: typeof plate === 'string' && isValidPlateAsset(plate) ? plate : undefined,
    pal: keepIfMatches(pal, paletteNamePattern),
    banner: discordCdnUrlUnder(banner, 'banners/'),
    accent: isRgbColor(accent) ? accent : undefined,
    frame: keepIfMatches(frame, assetIdPattern),
    photo: discordCdnUrlUnder(photo, 'avatars/'),
    tag: keepIfMatches(tag, guildTagPattern),
    tagBadge: discordCdnUrlUnder(tag_badge, 'guild-tag-badges/'),
  };
  return isEmptyAppearance(appearance) ? undefined : appearance;
}

export function hasBackground({ bg, plate, banner, accent }: ParticipantAppearance): boolean {
  if (bg === 'plate') return plate !== undefined;
  return bg === 'banner' && (banner !== undefined || accent !== undefined);
}

/** The path becomes part of an address, so nothing in it may lead elsewhere. */
export function isValidPlateAsset(path: string): boolean {
  return (
    path.length >= 12 &&
    path.length <= 160 &&
    path.startsWith('nameplates/') &&
    path.endsWith('/') &&
    !path.includes('..') &&
    !path.includes('//') &&
    // oxlint-disable-next-line no-control-regex
    !/[?#\\\s\x00-\x1f\x7f]/.test(path)
  );
}

/** The address, if it is one of a picture in that folder of Discord's. */
export function discordCdnUrlUnder(value: unknown, folder: string): string | undefined {
  const url = secureUrlUpTo300(value);
  return url?.startsWith(`https://${discordCdnHost}/${folder}`) ? url : undefined;
}

function isEmptyAppearance(appearance: ParticipantAppearance): boolean {
  const { frame, photo, tag } = appearance;
  const hasDetail = frame !== undefined || photo !== undefined || tag !== undefined;
  return !hasDetail && !hasBackground(appearance);
}

function keepIfMatches(value: unknown, pattern: RegExp): string | undefined {
  return typeof value === 'string' && pattern.test(value) ? value : undefined;
}

function isRgbColor(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= 0xffffff;
}
