/*
 * Shows the app in a frame and lays over it what the phone's state calls for: a dialog, the home
 * screen, the browser, a settings page or the keyboard. Nothing is kept here; a press changes the
 * phone, and the new state draws the screen again.
 */
import { PhoneBrowser } from './PhoneBrowser';
import { ScreenKeyboard } from './ScreenKeyboard';
import { SettingsPage } from './SettingsPage';
import { usePhone, usePhoneState } from './phone-context';

/** The app while it runs, behind the browser or the phone's home screen when it is in the background. */
export function AppScreen() {
  const phone = usePhone();
  const { lifeCycle, openedLink, settingsPage } = usePhoneState();
  // 'inactive' still counts as in front, so the dialog appears without the home screen. In the
  // background the frame stays mounted and the app keeps its page; only 'detached' removes it.
  const isInFront = lifeCycle === 'resumed' || lifeCycle === 'inactive';
  return (
    <>
      {lifeCycle !== 'detached' && (
        <iframe name="app" title="Quorvel" src="/" allow="clipboard-write" />
      )}
      {lifeCycle === 'inactive' && <div className="system-dialog">A system dialog is on top.</div>}
      {!isInFront && (
        <button
          type="button"
          className="home-screen"
          onClick={() => phone.change({ lifeCycle: 'resumed' })}
        >
          <span className="app-icon">Q</span>
          Quorvel
        </button>
      )}
      {openedLink !== undefined && <PhoneBrowser key={openedLink} url={openedLink} />}
      {settingsPage !== undefined && <SettingsPage permission={settingsPage} />}
      <ScreenKeyboard />
    </>
  );
}
