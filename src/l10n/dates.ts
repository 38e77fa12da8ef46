/*
 * Turns dates, month numbers and weekday numbers into short texts in the language of a catalog.
 * Whole dates go through `Intl` formatters kept by locale; single names go through the catalog's
 * own selects, by an English key.
 */
import type { AppLocalizations } from './catalogs';

/**
 * These are the keys of the catalogs' selects, not texts to show, so they stay the same in each
 * language.
 */
const MONTHS = 'jan feb mar apr may jun jul aug sep oct nov dec'.split(' ');
const WEEKDAYS = 'mon tue wed thu fri sat sun'.split(' ');

interface ShortFormats {
  readonly day: Intl.DateTimeFormat;
  readonly time: Intl.DateTimeFormat;
}

/** By locale: making a formatter takes longer than rendering a row of a list. */
const formatsByLocale = new Map<string, ShortFormats>();

/** Such as "Mar 5 09:07", in local time. */
export function formatShortDateTime({ formatLocale }: AppLocalizations, date: Date): string {
  try {
    const { day, time } = getShortFormats(formatLocale);
    return `${day.format(date)} ${time.format(date)}`;
  } catch {
    const [dayOfMonth, month, hour, minute] = [
      date.getDate(),
      date.getMonth() + 1,
      date.getHours(),
      date.getMinutes(),
    ].map((part) => String(part).padStart(2, '0'));
    return `${dayOfMonth}/${month} ${hour}:${minute}`;
  }
}

/** January is 1. */
export function monthAbbreviation(texts: AppLocalizations, month: number): string {
  return texts.monthShort(pick(MONTHS, month));
}

/** Monday is 1, Sunday 7. */
export function weekdayAbbreviation(texts: AppLocalizations, weekday: number): string {
  return texts.weekdayShort(pick(WEEKDAYS, weekday));
}

function getShortFormats(locale: string): ShortFormats {
  const known = formatsByLocale.get(locale);
  if (known !== undefined) return known;
  // `h23` counts the hours from 0 to 23, also where the locale would use am and pm.
  const formats = {
    day: new Intl.DateTimeFormat(locale, { month: 'short', day: 'numeric' }),
    time: new Intl.DateTimeFormat(locale, {
      hour: 'numeric',
      minute: '2-digit',
      hourCycle: 'h23',
    }),
  };
  formatsByLocale.set(locale, formats);
  return formats;
}

function pick(names: readonly string[], number: number): string {
  const name = names[number - 1];
  // Without this, 0 or 13 would reach the select as undefined, not as a key.
  if (name === undefined) throw new RangeError(`${number} is not between 1 and ${names.length}`);
  return name;
}
