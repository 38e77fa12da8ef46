import { expect, test } from 'vitest';
import { watchKeyboardFocus } from './keyboard-focus';

test('tells of text fields alone, also when the focused one goes away', async () => {
  const reports: boolean[] = [];
  watchKeyboardFocus((isFocused) => reports.push(isFocused));
  document.body.innerHTML = '<button>b</button><input type="checkbox"><input id="a"><textarea>';
  const focus = (selector: string): void => document.querySelector<HTMLElement>(selector)!.focus();
  focus('button');
  focus('[type=checkbox]');
  expect(reports).toEqual([]);
  focus('#a');
  focus('button');
  focus('textarea');
  expect(reports).toEqual([true, false, true]);
  document.querySelector('textarea')!.remove();
  await expect.poll(() => reports).toEqual([true, false, true, false]);
});
