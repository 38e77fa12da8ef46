/*
 * Answers calls about an account's name, password flag, country and session, and seeds the
 * accounts and channels that the backend starts with. Both ensureProfile and the seeding end in
 * createProfile, which copies has_password from account_flags into the new profile. From then on
 * the flag lives in two rows, and markPasswordSet writes both to keep them equal. Linking and
 * unlinking of channels is handed on to the functions for channels.
 */
import { accounts, type SeedAccount } from '../../data/accounts.ts';
import { providerAccounts } from '../../data/provider-accounts.ts';
import { streamChannels } from '../../data/stream-channels.ts';
import type { BackendArea, Call, Context, Table } from '../area.ts';
import { isOwnRow } from '../area.ts';
import { describeAccount } from '../auth/providers.ts';
import { createIdentity, findIdentity, users, type User } from '../auth/records.ts';
import { sessions } from '../auth/sessions.ts';
import type { Row } from '../store.ts';
import {
  channelTables,
  linkChannel,
  channelClaims,
  channelOwners,
  streamChannelTable,
  unlinkChannel,
} from './channels.ts';

export type Profile = {
  readonly user_id: string;
  readonly username: string;
  readonly avatar_url: string | null;
  readonly has_password: boolean;
};

export const profiles: Table<Profile> = {
  name: 'profiles',
  key: ['user_id'],
  blank: () => ({ user_id: '', username: '', avatar_url: null, has_password: false }),
  mayRead: isOwnRow,
};

/**
 * Facts about an account that hold with or without a profile.
 */
type AccountFlags = {
  readonly user_id: string;
  /** Kept apart from the profile, which only exists once the account has a name. */
  readonly has_password: boolean;
  readonly is_moderator: boolean;
  readonly is_hud_admin: boolean;
};

const accountFlags: Table<AccountFlags> = {
  name: 'account_flags',
  key: ['user_id'],
  blank: () => ({ user_id: '', has_password: false, is_moderator: false, is_hud_admin: false }),
};

/**
 * An account without a row reads as one with no password and no special role, so callers need no
 * check for a missing row.
 */
export function readFlags({ store }: Context, userId: string | undefined): AccountFlags {
  return store.find(accountFlags, { user_id: userId ?? '' }) ?? accountFlags.blank('');
}

export const accountsArea: BackendArea = {
  name: 'accounts',
  tables: [profiles, accountFlags, ...channelTables],
  functions: {
    mark_my_password_set: (_, call) => markPasswordSet(call),
    request_country: (_, { settings }) => settings.country,
    // The last of the user's rows in the store's order counts as the active session; without one
    // the answer is null.
    my_active_session_id: (_, { store, userId }) =>
      store.filter(sessions, { user_id: userId! }).at(-1)?.id ?? null,
  },
  /** Some of them only to answer that nobody is signed in. */
  openFunctions: {
    // A malformed name gives false, not an error, and isTaken is reached only with a real string.
    is_username_available: ({ p_username: name }, { store }) =>
      isUsername(name) && !isTaken(store.rows(profiles), name),
    ensure_my_profile: ({ p_username: name }, call) => ensureProfile(call, name),
    unlink_my_stream_channel: (_, call) => unlinkChannel(call),
  },
  edgeFunctions: { 'link-youtube-channel': linkChannel },
  seed: seedAccounts,
};

/**
 * Takes 3 to 11 ASCII letters, digits or underscores. Other types fail here, so callers may pass
 * raw parameters.
 */
function isUsername(name: unknown): name is string {
  return typeof name === 'string' && /^[A-Za-z0-9_]{3,11}$/.test(name);
}

/**
 * Compares without regard to case, so TomasGK also blocks TOMASGK, while the profile keeps the
 * spelling it was created with.
 */
function isTaken(all: readonly Profile[], name: string): boolean {
  return all.some((profile) => profile.username.toLowerCase() === name.toLowerCase());
}

/** Without a wish the name comes from the sign-up's data: one call of a sign-up runs beside the one with the name. */
function ensureProfile(call: Call, wish: unknown): Row {
  const { store, userId } = call;
  const user = store.find(users, { id: userId ?? '' });
  if (user === undefined) return { result: 'unauthenticated' };
  const profile = store.find(profiles, { user_id: user.id });
  // Comes before the checks of the name, so that repeating the call is harmless: it returns the
  // name in use, whatever the wish.
  if (profile !== undefined) return { result: 'exists', profile_username: profile.username };
  // A wish of null counts as none. A name from the sign-up's data goes through the same checks
  // below as one from the call.
  const name = wish ?? user.user_metadata['username'];
  if (name === undefined || name === null) return { result: 'need_username' };
  if (!isUsername(name)) return { result: 'invalid' };
  if (isTaken(store.rows(profiles), name)) return { result: 'taken' };
  createProfile(call, user, name);
  return { result: 'created', profile_username: name };
}

/**
 * Callers must have checked the name already. The picture comes from a Discord identity if there
 * is one, otherwise it stays null.
 */
function createProfile(context: Context, user: User, username: string): void {
  const picture = findIdentity(user, 'discord')?.identity_data['avatar_url'];
  context.store.insert(profiles, {
    user_id: user.id,
    username,
    avatar_url: typeof picture === 'string' ? picture : null,
    has_password: readFlags(context, user.id).has_password,
  });
}

function markPasswordSet(call: Call): void {
  const user_id = call.userId!;
  // The flag is stored even when there is no profile to update, because createProfile picks it up
  // from here later.
  call.store.put(accountFlags, { user_id, has_password: true });
  const profile = call.store.find(profiles, { user_id });
  if (profile !== undefined) call.store.update(profiles, profile, { has_password: true });
}

function seedAccounts(context: Context): void {
  // Channels go in first, because the accounts' links name them by id.
  for (const channel of streamChannels) context.store.insert(streamChannelTable, channel);
  for (const account of accounts) seedAccount(context, account);
}

function seedAccount(context: Context, account: SeedAccount): void {
  const { store, clock } = context;
  const { id, name, email = null, password, address, discord, google } = account;
  // A pending address stands only in new_email: the user has no email, no password that depends on
  // it being confirmed, and no email identity, and counts as anonymous.
  const isPending = address === 'pending';
  const linked = providerAccounts.filter((other) => other.id === discord || other.id === google);
  // An account without an address of its own takes that of its first linked provider account, but
  // gets neither a password nor an email identity from it.
  const ownEmail = email ?? linked[0]?.email ?? null;
  const user = store.insert(users, {
    id,
    email: isPending ? null : ownEmail,
    email_confirmed_at: address === undefined ? clock.timestamp() : null,
    new_email: isPending ? email : null,
    password: email === null ? null : password,
    is_anonymous: isPending,
    identities: [
      ...(email === null || isPending ? [] : [createIdentity('email', id, { email })]),
      ...linked.map(describeAccount),
    ],
    user_metadata: { lang: 'es', ...(name !== undefined && { username: name }) },
  });
  // Must come before createProfile, which reads has_password from this row. The other way round,
  // the profile would start with false.
  store.put(accountFlags, {
    user_id: id,
    has_password: email !== null,
    is_moderator: account.isModerator ?? false,
    is_hud_admin: account.isHudAdmin ?? false,
  });
  // Without a name there is neither a profile nor a username in the metadata, so ensure_my_profile
  // answers need_username.
  if (name !== undefined) createProfile(context, user, name);
  if (account.channel !== undefined)
    store.insert(channelOwners, { user_id: id, stream_channel_id: account.channel });
  if (account.hasPendingClaim)
    store.insert(channelClaims, { user_id: id, display_name: linked[0]?.channel?.name ?? null });
}
