import { Switch } from '../fields';
import { usePhone, usePhoneState } from '../phone-context';
import { Section } from '../Section';

const PERMISSIONS = [
  ['notifications', 'Notifications'],
  ['overlay', 'Display over other apps'],
  ['usage', 'Usage access'],
  ['install', 'Install packages'],
] as const;

export function PermissionsSection() {
  const phone = usePhone();
  const { permissions, willAgree } = usePhoneState();
  return (
    <Section title="Permissions">
      {PERMISSIONS.map(([name, label]) => (
        <Switch
          key={name}
          label={label}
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
