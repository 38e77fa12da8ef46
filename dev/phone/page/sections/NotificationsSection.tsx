/*
 * Sends the app the tap on a sample notification, or a new push token. Both reach it as events of
 * the push plugin.
 */
import type { PushData } from '../../../../src/platform/push-messages';
import { usePhone } from '../phone-context';
import { Section } from '../Section';

/**
 * Some samples carry a type and others only a channel, so both forms can be tried. The names also
 * serve as keys and must differ.
 */
const NOTIFICATIONS: readonly (readonly [name: string, data: PushData])[] = [
  ['A channel is live', { type: 'live' }],
  ['New guide', { type: 'guide' }],
  ['App update', { type: 'app_update' }],
  ['Mention in the chat', { type: 'mention', room_slug: 'general' }],
  ['News', { channel: 'news' }],
  ['Balance', { channel: 'balance' }],
  ['Event', { channel: 'events' }],
];

export function NotificationsSection() {
  const phone = usePhone();
  // The time in the token sets it apart from the one before.
  return (
    <Section title="Tap a notification">
      <div className="actions">
        {NOTIFICATIONS.map(([name, data]) => (
          <button
            key={name}
            type="button"
            onClick={() => {
              // The tap is sent first, then the app comes to the front.
              phone.tapNotification(data);
              phone.change({ lifeCycle: 'resumed' });
            }}
          >
            {name}
          </button>
        ))}
      </div>
      <div className="actions">
        <button type="button" onClick={() => phone.refreshPushToken(`push-token-${Date.now()}`)}>
          Give the phone a new push token
        </button>
      </div>
    </Section>
  );
}
