/*
 * Switches the permissions the phone has granted, and whether its user agrees when the system
 * asks.
 */
import { Switch } from '../fields';
import { usePhone, usePhoneState } from '../phone-context';
import { PERMISSION_NAMES } from '../permission-names';
import { Section } from '../Section';

const PERMISSIONS = ['notifications', 'overlay', 'usage', 'install'] as const;

export function PermissionsSection() {
  const phone = usePhone();
  const { permissions, willAgree } = usePhoneState();
  // Notifications that were not asked about yet show as off, and switching them can only give true
  // or false. The other permissions are copied, since a change replaces the whole object.
  return (
    <Section title="Permissions">
      {PERMISSIONS.map((name) => (
        <Switch
          key={name}
          label={PERMISSION_NAMES[name]}
          isOn={permissions[name] === true}
          onChange={(isOn) => phone.change({ permissions: { ...permissions, [name]: isOn } })}
        />
      ))}
      <Switch
        label="Say yes when the system asks"
        isOn={willAgree}
        onChange={(next) => phone.change({ willAgree: next })}
      />
    </Section>
  );
}
