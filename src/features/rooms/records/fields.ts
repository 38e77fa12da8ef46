import { parseInstant, type Instant } from '../../../core/time/instant';

/** Longer addresses are not kept: no true picture of a player has one. */
const MAX_URL_LENGTH = 300;

/** A column whose value the row can't do without. Throws when it has another type. */
export function requireText(value: unknown, column: string): string {
  if (typeof value !== 'string') throw new TypeError(`${column} is no text`);
  return value;
}

export function requireInstant(value: unknown, column: string): Instant {
  const instant = parseInstant(value);
  if (instant === undefined) throw new TypeError(`${column} is no time`);
  return instant;
}

export function isMissing(value: unknown): value is null | undefined {
  return value === null || value === undefined;
}

export function normalizeOptionalText(value: unknown): string | undefined {
  const text = typeof value === 'string' ? value.trim() : '';
  return text === '' ? undefined : text;
}

/** Two letters in capitals. */
export function normalizeCountryCode(value: unknown): string | undefined {
  const code = typeof value === 'string' ? value.toUpperCase() : '';
  return /^[A-Z]{2}$/.test(code) ? code : undefined;
}

export function secureUrlUpTo300(value: unknown): string | undefined {
  const isSafe =
    typeof value === 'string' && value.length <= MAX_URL_LENGTH && value.startsWith('https://');
  return isSafe ? value : undefined;
}
