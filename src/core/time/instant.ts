/**
 * A moment in microseconds since 1970, as exact as the backend writes it: two messages of one millisecond keep their
 * order. A number holds them exactly until the year 2255.
 */
export type Instant = number;

export const MILLISECOND = 1000;
export const SECOND = 1000 * MILLISECOND;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

const ISO_DATE =
  /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:[.,](\d+))?)?(?: ?([Zz])| ?([+-])(\d\d)(?::?(\d\d))?)?)?$/;

/** Reads an ISO 8601 text. Without a zone it means the phone's local time; a day that doesn't exist is no date. */
export function parseInstant(text: unknown): Instant | undefined {
  const match = typeof text === 'string' ? ISO_DATE.exec(text.trim()) : null;
  if (match === null) return undefined;
  const [year, month, day, hour, minute, second] = match
    .slice(1, 7)
    .map((part) => Number(part ?? 0));
  const [fraction, utc, sign, zoneHours, zoneMinutes] = match.slice(7);
  const isReal =
    month! >= 1 &&
    month! <= 12 &&
    day! >= 1 &&
    day! <= daysInMonth(year!, month!) &&
    hour! < 24 &&
    minute! < 60 &&
    second! < 60;
  if (!isReal) return undefined;
  const micros = Number((fraction ?? '').slice(0, 6).padEnd(6, '0'));
  if (utc === undefined && sign === undefined) {
    const local = new Date(year!, month! - 1, day, hour, minute, second);
    return local.getTime() * MILLISECOND + micros;
  }
  const zone =
    (Number(zoneHours ?? 0) * HOUR + Number(zoneMinutes ?? 0) * MINUTE) * (sign === '-' ? -1 : 1);
  return Date.UTC(year!, month! - 1, day, hour, minute, second) * MILLISECOND + micros - zone;
}

/** UTC with three decimals, or six when there are microseconds: what the backend and the preferences keep. */
export function formatInstant(instant: Instant): string {
  const millis = Math.floor(instant / MILLISECOND);
  const micros = instant - millis * MILLISECOND;
  const text = new Date(millis).toISOString();
  return micros === 0 ? text : `${text.slice(0, -1)}${String(micros).padStart(3, '0')}Z`;
}

export function toDate(instant: Instant): Date {
  return new Date(Math.floor(instant / MILLISECOND));
}

function daysInMonth(year: number, month: number): number {
  return new Date(Date.UTC(year, month, 0)).getUTCDate();
}
