import { usePhoneState } from './phone-context';

const ROWS = ['qwertyuiop', 'asdfghjkl', 'zxcvbnm'];

/** Only takes its place: one types on the keyboard of the machine. */
export function ScreenKeyboard() {
  const { keyboardHeight } = usePhoneState();
  if (keyboardHeight === 0) return null;
  return (
    <div className="keyboard" style={{ height: keyboardHeight }} aria-hidden="true">
      {ROWS.map((row) => (
        <div key={row}>
          {row.split('').map((letter) => (
            <kbd key={letter}>{letter}</kbd>
          ))}
        </div>
      ))}
    </div>
  );
}
