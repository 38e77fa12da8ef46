/*
 * Draws a row of icon buttons from one table of names, icons and actions. The name is at once
 * React's key, the tooltip and the label, so no two may be alike. Most actions go to the shared
 * phone, while the last two reload the app's frame or empty the storage.
 */
import {
  arrowBackIcon,
  deleteOutlineIcon,
  homeIcon,
  keyboardIcon,
  refreshIcon,
  smartphoneIcon,
} from '../../../src/ui/icons/icons';
import { Icon } from '../../../src/ui/icons/Icon';
import { erasePhone } from './kept-storage';
import { usePhone, usePhoneState } from './phone-context';

/** The phone's own buttons, and those for whoever develops. */
export function ButtonBar() {
  const phone = usePhone();
  const { hasScreenKeyboard, isHeldSideways } = usePhoneState();
  // Only the two switches give isOn; for the others aria-pressed is undefined and left out.
  // Switching the keyboard either way also sets its height to 0, so one in sight disappears.
  // Erasing ends with a reload because the phone still holds the old data in memory.
  const buttons: readonly [name: string, icon: string, press: () => void, isOn?: boolean][] = [
    ['Back', arrowBackIcon, () => phone.pressBack()],
    ['Home: send the app to the background', homeIcon, () => phone.goToBackground()],
    [
      'Keyboard on the screen',
      keyboardIcon,
      () => phone.change({ hasScreenKeyboard: !hasScreenKeyboard, keyboardHeight: 0 }),
      hasScreenKeyboard,
    ],
    [
      'Hold the phone sideways',
      smartphoneIcon,
      () => phone.change({ isHeldSideways: !isHeldSideways }),
      isHeldSideways,
    ],
    ['Start the app again', refreshIcon, startAgain],
    ['Erase the phone', deleteOutlineIcon, () => void erasePhone().then(() => location.reload())],
  ];
  return (
    <nav className="buttons">
      {buttons.map(([name, icon, press, isOn]) => (
        <button
          key={name}
          type="button"
          title={name}
          aria-label={name}
          aria-pressed={isOn}
          onClick={press}
        >
          <Icon icon={icon} size={20} />
        </button>
      ))}
    </nav>
  );
}

function startAgain(): void {
  // Reloads the frame alone, so the phone around it keeps its state. Without a frame, when the app
  // is detached, nothing happens.
  document.querySelector<HTMLIFrameElement>('iframe[name=app]')?.contentWindow?.location.reload();
}
