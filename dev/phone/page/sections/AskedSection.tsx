/*
 * Narrows the phone's recorded calls to those in a table of effects a user would notice, and lists
 * them newest first with a short label and their argument. The table is keyed by channel and
 * method with a space between, and a call without an entry is neither shown nor counted.
 */
import type { RecordedCall } from '../../simulated-phone';
import { usePhoneValue } from '../phone-context';
import { Section } from '../Section';

/** The calls that a user would notice. */
const NAMES: Readonly<Record<string, string>> = {
  'quorvel/clipboard write': 'Copied',
  'quorvel/room_panel copyTeamId': 'Copied /teamid',
  'quorvel/share share': 'Shared',
  'quorvel/links open': 'Opened',
  'quorvel/haptics vibrate': 'Vibrated',
  'quorvel/screen allowOrientations': 'Orientation',
  'quorvel/screen setSystemBars': 'System bars',
  'lobby/game/launcher openGame': 'Started the game',
  'lobby/game/launcher openInvite': 'Opened an invitation',
  'lobby/update showReadyNotification': 'Notified',
  'lobby/settings/system openChannelSettings': 'System settings',
  'lobby/settings/system openAppNotificationSettings': 'System settings',
  'lobby/capture/control openUsageAccess': 'System settings: usage access',
  'lobby/capture/control requestOverlayPermission': 'System settings: display over other apps',
  'lobby/update openInstallSettings': 'System settings: install packages',
  'lobby/update install': 'Installed',
};

const MOST_SHOWN = 20;

export function AskedSection() {
  const calls = usePhoneValue((phone) => phone.calls);
  const asked = calls.filter((call) => nameOf(call) !== undefined);
  // The note counts all matches, the list stops at the newest 20. Keys count from the oldest: of
  // 25 calls the newest has key 25 and the last one shown 6, so a row keeps its key when a newer
  // call comes, until the phone drops old calls.
  return (
    <Section title="What the app asked for" note={asked.length} isOpenAtFirst>
      <ol className="log">
        {asked
          .slice(-MOST_SHOWN)
          .toReversed()
          .map((call, index) => (
            <li key={asked.length - index}>
              <b>{nameOf(call)}</b> {describeArgument(call)}
            </li>
          ))}
      </ol>
    </Section>
  );
}

function nameOf({ channel, method }: RecordedCall): string | undefined {
  return NAMES[`${channel} ${method}`];
}

function describeArgument({ argument }: RecordedCall): string {
  // The type of null is "object" too, so it becomes an empty list and no text.
  const values = typeof argument === 'object' ? Object.values(argument ?? {}) : [argument];
  // Strings stay without quotes: { path: "a", size: 2 } reads "a 2".
  return values
    .map((value) => (typeof value === 'string' ? value : JSON.stringify(value)))
    .join(' ');
}
