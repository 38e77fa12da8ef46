import type { NovedadChannel, PushTargetRequest } from '../../../core/requests/shell-requests';
import type { PushData } from '../../../platform/push-messages';

/** Where a tapped push message leads, by its type. Undefined for a type that this version doesn't know. */
export function parsePushTarget(data: PushData): PushTargetRequest | undefined {
  const { type, channel_id: channelId, room_slug: roomSlug, message_id: messageId } = data;
  switch (type) {
    case 'live':
      return { target: 'live', ...(channelId !== undefined && { channelId }) };
    case 'guide':
      return { target: 'guides' };
    case 'app_update':
      return { target: 'update' };
    case 'mention':
      return {
        target: 'mention',
        ...(roomSlug !== undefined && { roomSlug }),
        ...(messageId !== undefined && { messageId }),
      };
    default:
      return undefined;
  }
}

const NEWS_CHANNELS: readonly NovedadChannel[] = ['news', 'balance', 'events'];

/** The news channel that a message without a type belongs to. */
export function parsePushChannel({ channel }: PushData): NovedadChannel | undefined {
  const name = channel?.trim().toLowerCase();
  return NEWS_CHANNELS.find((known) => known === name);
}
