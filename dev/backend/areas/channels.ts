/*
 * Links a user to a stream channel on the strength of a Google consent, and keeps claims for
 * channels that have no row in stream_channels. linkChannel first checks the identity, then the
 * token and its scope, and only then looks at the channel. Failed checks are thrown as an
 * EdgeRefusal with a status, while outcomes such as a taken channel come back as an ordinary
 * result. unlinkChannel clears both links and claims, so the user can start afresh.
 */
import { randomUUID } from 'node:crypto';
import { isOwnRow, isSignedIn, type Call, type Table } from '../area.ts';
import { providerTokens } from '../auth/providers.ts';
import { findIdentity, users } from '../auth/records.ts';
import { EdgeRefusal } from '../functions.ts';
import type { Row } from '../store.ts';

type StreamChannel = {
  readonly id: string;
  readonly handle: string | null;
  readonly display_name: string | null;
  readonly youtube_channel_id: string | null;
  readonly avatar_url: string | null;
  readonly tags_display: readonly string[] | null;
  readonly tags: readonly string[];
  readonly featured: boolean;
  readonly always_on: boolean;
  readonly enabled: boolean;
  readonly sort_order: number | null;
};

export const streamChannelTable: Table<StreamChannel> = {
  name: 'stream_channels',
  key: ['id'],
  unique: ['youtube_channel_id'],
  // A new channel is enabled but not featured, and has 100 as its sort_order unless the row says
  // otherwise.
  blank: () => ({
    id: '',
    handle: null,
    display_name: null,
    youtube_channel_id: null,
    avatar_url: null,
    tags_display: null,
    tags: [],
    featured: false,
    always_on: false,
    enabled: true,
    sort_order: 100,
  }),
  mayRead: isSignedIn,
};

/** Accepted links between users and channels. */
export const channelOwners: Table<{
  /**
   * With the user as key and the channel as unique, the relation is one to one: a user has at most
   * one channel, and a channel at most one owner.
   */
  readonly user_id: string;
  readonly stream_channel_id: string;
}> = {
  name: 'user_stream_channels',
  key: ['user_id'],
  unique: ['stream_channel_id'],
  blank: () => ({ user_id: '', stream_channel_id: '' }),
  mayRead: isOwnRow,
};

/**
 * The key is the claim's own id, so one user can have claims for several channels.
 */
type ChannelClaim = {
  readonly id: string;
  readonly user_id: string;
  readonly status: 'pending' | 'rejected';
  readonly display_name: string | null;
  readonly avatar_url: string | null;
  readonly created_at: string;
};

/** Channels that are not ours yet and wait for somebody to look at them. */
export const channelClaims: Table<ChannelClaim> = {
  name: 'stream_channel_claims',
  key: ['id'],
  blank: (now) => ({
    id: randomUUID(),
    user_id: '',
    status: 'pending',
    display_name: null,
    avatar_url: null,
    created_at: now,
  }),
  mayRead: isOwnRow,
};

export const channelTables = [streamChannelTable, channelOwners, channelClaims];

/** Links the channel that the caller's Google account has at the video site. */
export function linkChannel({ provider_token: token }: Row, call: Call): Row {
  const { store, userId = '' } = call;
  if (findIdentity(store.find(users, { id: userId }), 'google') === undefined)
    throw new EdgeRefusal(403, 'google_not_linked');
  // The token is looked up as text, so a missing or odd value simply finds no consent and ends in
  // google_token below.
  const consent = store.find(providerTokens, { token: String(token) });
  if (consent?.provider !== 'google') throw new EdgeRefusal(400, 'google_token');
  if (!consent.scopes.includes('youtube.readonly')) throw new EdgeRefusal(403, 'google_scope');
  const { channel } = consent.account;
  // An account without a channel is a normal outcome, not a refusal, and leaves no claim behind.
  if (channel === undefined) return { ok: true, result: 'no_channel' };
  const answer = (result: string): Row => ({
    ok: true,
    result,
    channel: { display_name: channel.name },
  });
  const known = store.find(streamChannelTable, { youtube_channel_id: channel.id });
  if (known === undefined) {
    // Trying again reuses the user's latest claim with the same display name instead of piling up
    // new ones. The answer is that claim's status, so after a rejection it stays rejected.
    const claim =
      store.filter(channelClaims, { user_id: userId, display_name: channel.name }).at(-1) ??
      store.insert(channelClaims, { user_id: userId, display_name: channel.name });
    return answer(claim.status);
  }
  // The channel's owner is checked before the user's other link. Otherwise a user who repeats the
  // call for their own channel would hear user_has_other_channel instead of already_linked.
  const owner = store.find(channelOwners, { stream_channel_id: known.id });
  if (owner !== undefined)
    return answer(owner.user_id === userId ? 'already_linked' : 'channel_taken');
  // The channel is free here, but the user may still hold another one. That link is kept, and must
  // be removed before a new one can be made.
  if (store.find(channelOwners, { user_id: userId }) !== undefined)
    return answer('user_has_other_channel');
  store.insert(channelOwners, { user_id: userId, stream_channel_id: known.id });
  return answer('linked');
}

/**
 * Answers ok even when there was nothing to remove. Rejected claims go too, so a later attempt
 * opens a new pending one.
 */
export function unlinkChannel({ store, userId }: Call): string {
  if (userId === undefined) return 'unauthenticated';
  for (const link of store.filter(channelOwners, { user_id: userId }))
    store.remove(channelOwners, link);
  for (const claim of store.filter(channelClaims, { user_id: userId }))
    store.remove(channelClaims, claim);
  return 'ok';
}
