/*
 * Checks that play hands each kind to the given vibrate function once the channel call is
 * rejected, and swallows that function's own error.
 */
import { expect, test } from 'vitest';
import { noChannels } from './channels';
import { createHaptics } from './haptics';

test('vibrates by itself when nobody answers, and never fails', async () => {
  const played: string[] = [];
  const haptics = createHaptics(noChannels, async (kind) => {
    played.push(kind);
    throw new Error('no motor');
  });
  await haptics.play('medium');
  await haptics.play('tick');
  expect(played).toEqual(['medium', 'tick']);
});
