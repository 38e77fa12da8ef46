import { useLayoutEffect } from 'react';
import { useValue } from '../core/state/react';
import { keyboardProvider } from '../platform/keyboard';
import { currentPhoneSettingsProvider } from '../platform/phone-settings';

/** Hands the phone's text size, safe areas and keyboard height to all style sheets. It draws nothing. */
export function PhoneSettingsStyles() {
  const settings = useValue(currentPhoneSettingsProvider);
  const keyboard = useValue(keyboardProvider);

  useLayoutEffect(() => {
    const { textScale, hasBoldText, safeArea, shouldReduceMotion } = settings;
    const { style, dataset } = document.documentElement;
    style.setProperty('--text-scale', String(textScale));
    // Where no phone tells of a bar, the style sheet's own value holds: what the browser knows.
    for (const [edge, size] of Object.entries(safeArea))
      style.setProperty(`--safe-${edge}`, size > 0 ? `${size}px` : '');
    dataset['boldText'] = String(hasBoldText);
    dataset['motion'] = shouldReduceMotion ? 'reduced' : 'full';
  }, [settings]);

  useLayoutEffect(() => {
    const show = (height: number): void =>
      document.documentElement.style.setProperty('--keyboard-height', `${height}px`);
    show(keyboard.height);
    return keyboard.heights.listen(show);
  }, [keyboard]);

  return null;
}
