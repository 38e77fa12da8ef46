/*
 * Decides how a user appears to others in a room: nick, picture and a chosen look. The settings
 * are checked by RULES, kept per user in looks, and turned by describeLook into the appearance on
 * the device's participant row. Nick and picture take another path, from the Discord identity
 * through syncNick. The three calls for a device begin with readOwnDevice, which throws for a
 * device of somebody else before anything here is changed.
 */
import { toPictureAddress } from '../../../data/provider-accounts.ts';
import type { Call, Table } from '../../area.ts';
import { findIdentity, users } from '../../auth/records.ts';
import type { Row } from '../../store.ts';
import { readOwnDevice } from './devices.ts';
import { readNick } from './places.ts';
import { participants } from './records.ts';

/** The look that each user has chosen, as the app sent it. */
export const looks: Table<{ readonly user_id: string; readonly settings: Row }> = {
  name: 'player_looks',
  key: ['user_id'],
  blank: () => ({ user_id: '', settings: {} }),
};

/**
 * Takes 32 lowercase hex digits, with or without a_ in front.
 */
const isHash = (value: unknown): boolean => matches(value, /^(a_)?[0-9a-f]{32}$/);

/** What each setting must be when it is there. */
const RULES: Readonly<Record<string, (value: unknown) => boolean>> = {
  publish: isBoolean,
  bg: (value) => matches(value, /^(plate|banner|none)$/),
  photo_anim: isBoolean,
  plate: (value) => isPlate(value),
  pal: (value) => matches(value, /^[a-z_]{1,20}$/),
  banner: isHash,
  // A whole number from 0 to 16777215, which is 0xffffff; a string of digits is refused.
  accent: (value) => Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 0xffffff,
  frame: (value) => matches(value, /^[a-z0-9_]{1,80}$/),
  avatar: isHash,
  // Two to four letters or digits of any script, so ñ passes here though it doesn't in a username.
  tag: (value) => matches(value, /^[\p{L}\p{N}]{2,4}$/u),
  tag_gid: (value) => matches(value, /^\d{1,20}$/),
  tag_badge: isHash,
};

/** With settings: keeps them and shows them where the device plays now. With a room: shows the kept ones there. */
export function applyAppearance(parameters: Row, call: Call): string {
  const { store, userId = '' } = call;
  const device_id = readOwnDevice(parameters, call);
  const { p_settings: settings, p_room_id: room_id } = parameters;
  if (settings !== undefined && settings !== null) {
    // Refused before the store is touched, so the look kept earlier stays in force.
    if (!isLook(settings)) return 'invalid';
    store.put(looks, { user_id: userId, settings });
  }
  const look = store.find(looks, { user_id: userId });
  if (look === undefined) return 'no_settings';
  // Without a room the device's place is found wherever it is. With one, only a place in that very
  // room counts, and otherwise the answer is not_member, though new settings have been kept by
  // then.
  const wanted = { device_id, ...(typeof room_id === 'string' && { room_id }) };
  const place = store.find(participants, wanted);
  if (place === undefined) return 'not_member';
  store.update(participants, place, {
    appearance: describeLook(look.settings, findDiscordId(call)),
  });
  return 'ok';
}

/** Puts the account's Discord name and picture on the row. */
export function syncNick(parameters: Row, call: Call): string {
  const { store, userId = '' } = call;
  const device_id = readOwnDevice(parameters, call);
  const place = store.find(participants, { device_id });
  if (place === undefined) return 'ok';
  const data = findIdentity(store.find(users, { id: userId }), 'discord')?.identity_data;
  const claims = data?.['custom_claims'] as { readonly global_name?: string } | undefined;
  // The global name wins over full_name. With neither, or without a Discord identity, the row
  // stays as it is.
  const name = claims?.global_name ?? data?.['full_name'];
  if (name === undefined) return 'no_discord';
  const avatar_url = (data?.['avatar_url'] ?? null) as string | null;
  const nick = readNick(name, device_id);
  // Writes only on a real difference, so that repeated calls cause no needless change of the row.
  if (nick !== place.nick || avatar_url !== place.avatar_url)
    store.update(participants, place, { nick, avatar_url });
  return 'ok';
}

/** The account leaves the phone: its name, picture and look go, the place stays. */
export function releaseDevice(parameters: Row, call: Call): string {
  // Takes the nick from the call's fallback, and succeeds as well when the device is in no room.
  const device_id = readOwnDevice(parameters, call);
  const place = call.store.find(participants, { device_id });
  const nick = readNick(parameters['p_fallback_nick'], device_id);
  if (place !== undefined)
    call.store.update(participants, place, { nick, avatar_url: null, appearance: null });
  return 'ok';
}

/** What the others see. Addresses are built here, so that nobody can point them elsewhere. */
export function describeLook(settings: Row, discordId: string | undefined): Row | null {
  // Only a plain true publishes. A missing or null setting hides the whole look, and the null
  // replaces what the row showed before.
  if (settings['publish'] !== true) return null;
  const { bg, plate, pal, accent, frame, tag, tag_gid, tag_badge, banner, avatar } = settings;
  // Without a Discord id there is no address, and the entry is dropped further down.
  const addressOf = (folder: string, hash: unknown): string | undefined =>
    typeof hash === 'string' && discordId !== undefined
      ? toPictureAddress(`${folder}/${discordId}`, hash)
      : undefined;
  const look = {
    ...(bg === 'plate' && { bg, plate, pal }),
    ...(bg === 'banner' && { bg, accent, banner: addressOf('banners', banner) }),
    frame,
    photo: settings['photo_anim'] === true ? addressOf('avatars', avatar) : undefined,
    tag,
    tag_badge:
      typeof tag_badge === 'string' && typeof tag_gid === 'string'
        ? toPictureAddress(`guild-tag-badges/${tag_gid}`, tag_badge)
        : undefined,
  };
  // Drops what is unset: publish true, bg none and tag GO leave just the tag. A published look
  // with nothing in it becomes an empty object, not null.
  const present = Object.entries(look).filter(([, value]) => value !== undefined && value !== null);
  return Object.fromEntries(present);
}

function findDiscordId({ store, userId = '' }: Call): string | undefined {
  return findIdentity(store.find(users, { id: userId }), 'discord')?.id;
}

/**
 * One unknown name or bad value refuses the whole object. Null passes for a known name, and hasOwn
 * keeps inherited names such as constructor from being taken for rules.
 */
function isLook(settings: unknown): settings is Row {
  if (typeof settings !== 'object' || settings === null || Array.isArray(settings)) return false;
  return Object.entries(settings).every(
    ([name, value]) => Object.hasOwn(RULES, name) && (value === null || RULES[name]!(value)),
  );
}

/**
 * The path must start with nameplates/, end in a slash and have 12 to 160 characters.
 * nameplates/a/ passes with 13; nameplates// has the length but fails on its double slash. Dots in
 * a row, query signs, backslashes and blanks are refused, since they could change where a path
 * leads.
 */
function isPlate(value: unknown): boolean {
  return (
    matches(value, /^nameplates\/.*\/$/) &&
    matches(value, /^.{12,160}$/) &&
    !matches(value, /\.\.|\/\/|[?#\\\s\p{Cc}]/u)
  );
}

function matches(value: unknown, pattern: RegExp): boolean {
  return typeof value === 'string' && pattern.test(value);
}

function isBoolean(value: unknown): boolean {
  return typeof value === 'boolean';
}
