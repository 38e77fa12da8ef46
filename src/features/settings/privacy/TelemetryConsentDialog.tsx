import { useAppLocalizations } from '../../../l10n/localizations';
import { useBackGuard, useRoute } from '../../../ui/navigation/context';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './TelemetryConsentDialog.module.css';

/** Asks whether the app may send usage events. Its route gives the answer. */
export function TelemetryConsentDialog() {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  // Back is an answer, too. Without any the question comes again at the next start.
  useBackGuard(false, () => navigator.close(route, false));
  const paragraphs = [
    texts.seeHowManyPeople,
    texts.dontStoreIpsPasswords,
    texts.turnOffAnytimeSettings,
  ];

  return (
    <div className={styles.dialog}>
      <h2 className={`${styles.title} ${hindiAdjusted}`}>{texts.settingsUsageAnalytics}</h2>
      <div className={styles.paragraphs}>
        {paragraphs.map((paragraph) => (
          <p key={paragraph}>{paragraph}</p>
        ))}
      </div>
      <div className={styles.actions}>
        <button type="button" className="text-button" onClick={() => navigator.close(route, false)}>
          {texts.notNow}
        </button>
        <button
          type="button"
          className="filled-button"
          onClick={() => navigator.close(route, true)}
        >
          {texts.allow}
        </button>
      </div>
    </div>
  );
}
