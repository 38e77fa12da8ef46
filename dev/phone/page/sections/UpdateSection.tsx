/*
 * Sets the installed build and the result that the next install is to report, both kept in the
 * phone's state.
 */
import { Choice, Field } from '../fields';
import { usePhone, usePhoneState } from '../phone-context';
import { Section } from '../Section';

export function UpdateSection() {
  const phone = usePhone();
  const { installedVersion, installResult } = usePhoneState();
  // An emptied number field gives NaN, which becomes build 0. Only the code changes; the version's
  // name is copied along.
  return (
    <Section title="Updates" note={`build ${installedVersion.versionCode}`}>
      <Field label="Installed build">
        <input
          type="number"
          value={installedVersion.versionCode}
          onChange={(event) =>
            phone.change({
              installedVersion: {
                ...installedVersion,
                versionCode: event.currentTarget.valueAsNumber || 0,
              },
            })
          }
        />
      </Field>
      <Choice
        label="Result of the next install"
        value={installResult}
        options={[
          [undefined, 'none'],
          ['success', 'done'],
          ['failure', 'failed'],
        ]}
        onChange={(next) => phone.change({ installResult: next })}
      />
      <p className="hint">The app reads both when it comes back to the front.</p>
    </Section>
  );
}
