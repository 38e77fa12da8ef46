import { useEffect } from 'react';
import { useValue } from '../../core/state/react';
import { useAppLocalizations } from '../../l10n/localizations';
import { useRoute } from '../../ui/navigation/context';
import { DiscordMarkPainter } from '../../ui/painters/DiscordMarkPainter';
import { hindiAdjusted } from '../../ui/text/hindi';
import { BusyMark } from './controls/BusyMark';
import styles from './DiscordSignInWaitScreen.module.css';
import { AuthBackdrop } from './frame/AuthBackdrop';
import { AuthThemeScope } from './frame/AuthThemeScope';
import { authFlowProvider } from './session/auth-flow';

/** Covers the app while the browser is open. It closes by itself when that comes to nothing; the screen below says why. */
export function DiscordSignInWaitScreen() {
  const texts = useAppLocalizations();
  const { navigator, route } = useRoute();
  const hasFailed = useValue(authFlowProvider, ({ failure }) => failure !== undefined);

  // Closing a route that is closed already does nothing, so a late failure closes no other screen.
  useEffect(() => {
    if (hasFailed) navigator.close(route);
  }, [hasFailed, navigator, route]);

  return (
    <AuthThemeScope>
      <AuthBackdrop isDim picture="discord" />
      <div className={styles.scroller}>
        <main className={styles.column}>
          <DiscordMarkPainter size={72} />
          <div role="progressbar" aria-label={texts.accountConnecting} className={styles.progress}>
            <BusyMark size={56} strokeWidth={4} stillSize={40} color="#f44fd1" />
          </div>
          <h1 className={`${styles.title} ${hindiAdjusted}`}>{texts.connectingDiscord}</h1>
          <p className={`${styles.text} ${hindiAdjusted}`}>{texts.pleaseWaitMoment}</p>
          <button
            type="button"
            className={`text-button ${hindiAdjusted}`}
            onClick={() => navigator.close(route)}
          >
            {texts.cancel}
          </button>
        </main>
      </div>
    </AuthThemeScope>
  );
}
