/*
 * Checks the texts of the real catalogs: plurals, selects, the places of arguments, the lookup by
 * locale and the short dates built on them. The five catalogs are loaded once, before the first
 * test, and shared by the tests, which only read them.
 */
import { describe, expect, test } from 'vitest';
import { appLocalizationsForLocale, loadCatalog, type AppLocalizations } from './catalogs';
import { formatShortDateTime, monthAbbreviation, weekdayAbbreviation } from './dates';

const [en, es, hi, pt, ru] = (await Promise.all(
  ['en', 'es', 'hi', 'pt-BR', 'ru'].map(loadCatalog),
)) as [AppLocalizations, AppLocalizations, AppLocalizations, AppLocalizations, AppLocalizations];

describe('plural forms', () => {
  // Russian goes by the last digits: 21 takes the form of 1 and 22 that of 2, but 11, 111 and 112
  // take that of 5. The common plural rules for Hindi and Portuguese put 0 with 1, yet these texts
  // want the plural word there.
  test.each([
    [en, 0, '0 players'],
    [en, 1, '1 player'],
    [en, 21, '21 players'],
    [es, 1, '1 jugador'],
    [hi, 0, '0 प्लेयर्स'],
    [hi, 1, '1 प्लेयर'],
    [pt, 0, '0 jogadores'],
    [pt, 2, '2 jogadores'],
    [ru, 0, '0 игроков'],
    [ru, 1, '1 игрок'],
    [ru, 2, '2 игрока'],
    [ru, 5, '5 игроков'],
    [ru, 11, '11 игроков'],
    [ru, 21, '21 игрок'],
    [ru, 22, '22 игрока'],
    [ru, 111, '111 игроков'],
    [ru, 112, '112 игроков'],
  ])('$0.formatLocale $1', (texts, count, expected) => {
    expect(texts.roomsPlayersCount(count)).toBe(expected);
  });

  test('each plural of a text goes by its own count', () => {
    expect(en.hoursAndMinutes(1, 5)).toBe('1 hour and 5 minutes');
    expect(ru.hoursAndMinutes(2, 21)).toBe('2 часа и 21 минута');
    expect(en.playersNowModeAllowsCount(1, 4, 2)).toBe(
      'There is 1 player now and that mode allows 4. Kick 2 players to change it.',
    );
  });
});

// A wrong key gives an empty or shorter text and no error, so a mistyped key shows up only as
// missing words.
test('a select without a matching case takes the other form', () => {
  expect(en.guideSummary('', 'Drones', '3:10', 'Ana', 'today')).toBe('Guide: Drones, today');
  expect(en.guideSummary('full', 'Drones', '3:10', 'Ana', 'today')).toBe(
    'Guide: Drones, 3:10, Ana, today',
  );
  expect(es.inviteDetectionStatus('unknown')).toBe('Detección de invitaciones: ');
  expect(es.monthShort('xyz')).toBe('');
});

test('arguments go where the language wants them, and are inserted as they are', () => {
  expect(en.dateMonthDayYear(5, 'Mar', 2025)).toBe('Mar 5, 2025');
  expect(es.dateMonthDayYear(5, 'mar', 2025)).toBe('5 mar 2025');
  expect(hi.currentOfTotal(2, 9)).toBe('9 में से 2');
  // As a replacement string, `$&` would turn into the matched text; in a template, the backticks
  // and `${y}` would be read as code.
  expect(en.joinMyRoomQuorvel('$& `x` ${y}')).toBe('Join my room on Quorvel:\n$& `x` ${y}');
});

test('a locale is found by its language alone, and an unknown one is an error', async () => {
  expect(await appLocalizationsForLocale({ languageCode: 'pt', countryCode: 'PT' })).toBe(pt);
  await expect(
    appLocalizationsForLocale({ languageCode: 'fr', countryCode: 'CA' }),
  ).rejects.toThrow('"fr_CA"');
});

test('short dates follow the language, and an impossible date still gives a text', () => {
  const date = new Date(2025, 2, 5, 9, 7);
  expect(formatShortDateTime(en, date)).toBe('Mar 5 09:07');
  expect(formatShortDateTime(es, date)).toBe('5 mar 9:07');
  // `Intl.DateTimeFormat` throws on this locale, so the digits are put together by hand, day
  // first.
  expect(formatShortDateTime({ ...en, formatLocale: 'not a locale' as 'en' }, date)).toBe(
    '05/03 09:07',
  );
  expect(monthAbbreviation(pt, 12)).toBe('dez');
  expect(weekdayAbbreviation(ru, 7)).toBe('вс');
  expect(() => monthAbbreviation(pt, 13)).toThrow(RangeError);
});
