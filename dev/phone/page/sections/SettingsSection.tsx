/*
 * Sets the phone's network, language, display settings, tilt and life cycle. Values are drawn from
 * the phone's state and written back to it, so the controls also follow changes made elsewhere.
 * Settings are one nested object and go through a helper that merges them.
 */
import { languageNativeNames } from '../../../../src/l10n/language';
import type { PhoneSettingsState } from '../../../../src/platform/phone-settings';
import { Choice, Field, Switch } from '../fields';
import { usePhone, usePhoneState } from '../phone-context';
import { Section } from '../Section';

const LANGUAGES = Object.entries(languageNativeNames);

export function SettingsSection() {
  const phone = usePhone();
  const { settings, network, isMetered, tilt, lifeCycle } = usePhoneState();
  // A change replaces the settings whole, so the rest is copied in. It comes from the phone itself
  // and not from the last render, which may lag by a frame: two quick changes both survive.
  const set = (change: Partial<PhoneSettingsState>): void =>
    phone.change({ settings: { ...phone.state.settings, ...change } });
  // Compares the first two letters only: "es-ES" finds the first tag that begins with "es".
  // Without a match the list falls back to "en".
  const language = LANGUAGES.find(([tag]) => settings.languages[0]?.startsWith(tag.slice(0, 2)));
  // Picking a network also sets whether it is metered, true for mobile and false otherwise; the
  // switch below can overrule that until the next pick. "Away" goes through goToBackground, so
  // that the app hears inactive, hidden and paused in turn, where a plain change would send paused
  // alone.
  return (
    <Section title="Phone" isOpenAtFirst>
      <Choice
        label="Network"
        value={network[0]}
        options={[
          ['wifi', 'Wi-Fi'],
          ['mobile', 'mobile'],
          ['none', 'offline'],
        ]}
        onChange={(kind) =>
          phone.change({ network: [kind ?? 'none'], isMetered: kind === 'mobile' })
        }
      />
      <Switch
        label="Metered"
        isOn={isMetered}
        onChange={(next) => phone.change({ isMetered: next })}
      />
      <Field label="Language">
        <select
          value={language?.[0] ?? 'en'}
          onChange={(event) => set({ languages: [event.currentTarget.value] })}
        >
          {LANGUAGES.map(([tag, name]) => (
            <option key={tag} value={tag}>
              {name}
            </option>
          ))}
        </select>
      </Field>
      <Choice
        label="Text size"
        value={settings.textScale}
        options={[
          [0.85, 'small'],
          [1, 'normal'],
          [1.3, 'large'],
          [2, 'huge'],
        ]}
        onChange={(textScale) => set({ textScale })}
      />
      <Switch
        label="Bold text"
        isOn={settings.hasBoldText}
        onChange={(hasBoldText) => set({ hasBoldText })}
      />
      <Switch
        label="Remove animations"
        isOn={settings.shouldReduceMotion}
        onChange={(shouldReduceMotion) => set({ shouldReduceMotion })}
      />
      <Field label="Tilt">
        <input
          type="range"
          min={-9.8}
          max={9.8}
          step={0.1}
          value={tilt}
          onChange={(event) => phone.change({ tilt: event.currentTarget.valueAsNumber })}
        />
      </Field>
      <Choice
        label="The app is"
        value={lifeCycle}
        options={[
          ['resumed', 'in front'],
          ['inactive', 'covered'],
          ['paused', 'away'],
          ['detached', 'closed'],
        ]}
        onChange={(next) =>
          next === 'paused' ? phone.goToBackground() : phone.change({ lifeCycle: next })
        }
      />
    </Section>
  );
}
