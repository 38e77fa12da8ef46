/*
 * Renders a 10px text and checks the computed line height and letter spacing under hindiAdjusted.
 */
import { expect, test } from 'vitest';
import { renderPage } from '../../../dev/testing/render';
import { hindiAdjusted } from './hindi';
import styles from './hindi.testing.module.css';

// In Hindi, 1.3 * 10px lifts the tight lines to 13px, while the loose ones keep 15px. Russian
// keeps the tight style's own values.
test.each([
  ['hi', 'tight', '13px', '0px'],
  ['hi', 'loose', '15px', '0px'],
  ['hi', '', '14.3px', '0px'],
  ['ru', 'tight', '10.5px', '0.8px'],
])('in %s a %s text has lines of %s', async (language, style, lineHeight, letterSpacing) => {
  const className = `${style && styles[style as keyof typeof styles]} ${hindiAdjusted}`;
  const text = (
    <p className={className} style={{ fontSize: 10 }}>
      text
    </p>
  );
  const { screen, container } = await renderPage(text, { language });
  const computed = getComputedStyle(screen.getByText('text').element());
  expect(computed.lineHeight).toBe(lineHeight);
  expect(computed.letterSpacing.replace('normal', '0px')).toBe(letterSpacing);
  container.dispose();
});
