/*
 * Draws the controls that change the gallery's settings. It holds no state: a control writes its
 * one field through changeSettings into the address, the hash change renders the form again, and
 * the new value comes back from there.
 */
import { languageNativeNames } from '../../src/l10n/language';
import styles from './Gallery.module.css';
import { changeSettings, useGallerySettings } from './settings';

/**
 * Each scale is shown as a percentage, 0.85 as 85 %. A scale that comes from a link but isn't
 * listed here has no matching option in the select, though the settings still hold it.
 */
const TEXT_SCALES = [0.85, 1, 1.3, 1.5, 2];

/** Language, text size, motion and network for all pieces at once. */
export function GallerySwitches() {
  const settings = useGallerySettings();
  // Enter in the search field would submit the form and load the page anew, hence preventDefault.
  return (
    <form className={styles.switches} onSubmit={(event) => event.preventDefault()}>
      <input
        aria-label="Search"
        placeholder="Search"
        value={settings.search}
        onChange={({ target }) => changeSettings({ search: target.value })}
      />
      <select
        aria-label="Language"
        value={settings.language}
        onChange={({ target }) => changeSettings({ language: target.value })}
      >
        {Object.entries(languageNativeNames).map(([tag, name]) => (
          <option key={tag} value={tag}>
            {name}
          </option>
        ))}
      </select>
      <select
        aria-label="Text size"
        value={settings.textScale}
        onChange={({ target }) => changeSettings({ textScale: Number(target.value) })}
      >
        {TEXT_SCALES.map((scale) => (
          <option key={scale} value={scale}>
            {scale * 100} %
          </option>
        ))}
      </select>
      <label>
        <input
          type="checkbox"
          checked={settings.shouldReduceMotion}
          onChange={({ target }) => changeSettings({ shouldReduceMotion: target.checked })}
        />
        Still
      </label>
      <label>
        <input
          type="checkbox"
          checked={settings.isOffline}
          onChange={({ target }) => changeSettings({ isOffline: target.checked })}
        />
        Offline
      </label>
    </form>
  );
}
