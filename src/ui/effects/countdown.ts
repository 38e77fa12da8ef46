import type { AppLocalizations } from '../../l10n/catalogs';

/** From the calmest to the most urgent: a day or more, under a day, under an hour. */
export type CountdownStage = 'far' | 'soon' | 'last';

/** How long an offer or event still runs. */
export interface PromoCountdown {
  /** Milliseconds until the end. */
  readonly remaining: number;
  /** From 0 at the start to 1 at the end. */
  readonly elapsedFraction: number;
  readonly stage: CountdownStage;
}

const MINUTE = 60_000;

/** For badges: "ENDS IN 2D 3H". */
export function timeLeftBadgeLabel(countdown: PromoCountdown, catalog: AppLocalizations): string {
  return catalog
    .endsInTime(formatDurationShort(catalog, countdown.remaining))
    .toLocaleUpperCase(catalog.formatLocale);
}

/** "2 days and 3 hours left". */
export function timeLeftText(countdown: PromoCountdown, catalog: AppLocalizations): string {
  return catalog.timeLeftSentence(formatDurationLong(catalog, countdown.remaining));
}

/** The two largest units of a duration in milliseconds, such as "2D 3H". */
export function formatDurationShort(catalog: AppLocalizations, duration: number): string {
  return writeDuration(duration, {
    days: catalog.daysShort,
    daysAndHours: catalog.daysHoursShort,
    hours: catalog.hoursShort,
    hoursAndMinutes: catalog.hoursMinutesShort,
    minutes: catalog.minutesShort,
    less: catalog.underOneMinute,
  }).toLocaleUpperCase(catalog.formatLocale);
}

/** The two largest units of a duration in milliseconds, such as "2 days and 3 hours". */
export function formatDurationLong(catalog: AppLocalizations, duration: number): string {
  return writeDuration(duration, {
    days: catalog.daysCount,
    daysAndHours: catalog.daysAndHours,
    hours: catalog.hoursCount,
    hoursAndMinutes: catalog.hoursAndMinutes,
    minutes: catalog.minutesCount,
    less: catalog.lessThanMinute,
  });
}

interface DurationTexts {
  readonly days: (days: number) => string;
  readonly daysAndHours: (days: number, hours: number) => string;
  readonly hours: (hours: number) => string;
  readonly hoursAndMinutes: (hours: number, minutes: number) => string;
  readonly minutes: (minutes: number) => string;
  readonly less: string;
}

function writeDuration(duration: number, texts: DurationTexts): string {
  const allMinutes = Math.floor(duration / MINUTE);
  const minutes = allMinutes % 60;
  const hours = Math.floor(allMinutes / 60) % 24;
  const days = Math.floor(allMinutes / (60 * 24));
  if (days >= 1) return hours === 0 ? texts.days(days) : texts.daysAndHours(days, hours);
  if (hours >= 1) return minutes === 0 ? texts.hours(hours) : texts.hoursAndMinutes(hours, minutes);
  return minutes >= 1 ? texts.minutes(minutes) : texts.less;
}
