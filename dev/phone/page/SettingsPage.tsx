/*
 * Plays the system's page for one permission. Showing it sends the app to the background, the
 * switch writes into the phone's state, and the button clears settingsPage and resumes the app.
 */
import { useEffect } from 'react';
import type { PhoneState } from '../phone-state';
import { Switch } from './fields';
import { PERMISSION_NAMES } from './permission-names';
import { usePhone, usePhoneState } from './phone-context';

interface SettingsPageProps {
  readonly permission: keyof PhoneState['permissions'];
}

/** The page of the system settings to which the app has sent its user. */
export function SettingsPage({ permission }: SettingsPageProps) {
  const phone = usePhone();
  // A permission can also be undefined, which shows as off. A change hands over the whole record,
  // so the others are copied along.
  const { permissions } = usePhoneState();
  useEffect(() => phone.goToBackground(), [phone]);
  return (
    <div className="settings-page">
      <h2>{PERMISSION_NAMES[permission]}</h2>
      <Switch
        label="Quorvel"
        isOn={permissions[permission] === true}
        onChange={(isOn) => phone.change({ permissions: { ...permissions, [permission]: isOn } })}
      />
      <button
        type="button"
        className="plain"
        onClick={() => phone.change({ settingsPage: undefined, lifeCycle: 'resumed' })}
      >
        Back to the app
      </button>
    </div>
  );
}
