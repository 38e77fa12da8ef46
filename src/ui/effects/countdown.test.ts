/*
 * Checks the short and the long text of a countdown against the English catalog, mostly at the
 * edges where the largest unit changes.
 */
import { expect, test } from 'vitest';
import { loadCatalog } from '../../l10n/catalogs';
import { timeLeftBadgeLabel, timeLeftText } from './countdown';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

// Only two neighbouring units are ever told: 2 days and 30 minutes have 0 hours, so the minutes
// are dropped. Minus 3 hours gives no unit of 1 or more and ends as less than a minute.
test.each([
  [2 * DAY, 'ENDS IN 2D', '2 days left'],
  [2 * DAY + 30 * MINUTE, 'ENDS IN 2D', '2 days left'],
  [DAY + HOUR, 'ENDS IN 1D 1H', '1 day and 1 hour left'],
  [DAY - SECOND, 'ENDS IN 23H 59M', '23 hours and 59 minutes left'],
  [HOUR + 5 * MINUTE, 'ENDS IN 1H 5M', '1 hour and 5 minutes left'],
  [HOUR, 'ENDS IN 1H', '1 hour left'],
  [MINUTE, 'ENDS IN 1M', '1 minute left'],
  [59 * SECOND, 'ENDS IN <1M', 'less than a minute left'],
  [-3 * HOUR, 'ENDS IN <1M', 'less than a minute left'],
])('%i ms', async (remaining, label, text) => {
  const catalog = await loadCatalog('en');
  const countdown = { remaining, elapsedFraction: 0.5, stage: 'soon' } as const;
  expect(timeLeftBadgeLabel(countdown, catalog)).toBe(label);
  expect(timeLeftText(countdown, catalog)).toBe(text);
});
