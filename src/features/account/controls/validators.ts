import type { AppLocalizations } from '../../../l10n/catalogs';

/** Gives the message for a value that can't be used, and undefined for a good one. */
export type Validator = (
  texts: AppLocalizations,
  value: string,
  /** All values of the form, by the names of their fields. */
  values: Readonly<Record<string, string>>,
) => string | undefined;

/** The backend's own rules for names. */
const MIN_USERNAME_LENGTH = 3;
export const MAX_USERNAME_LENGTH = 11;
export const usernamePattern = new RegExp(
  `^[A-Za-z0-9_]{${MIN_USERNAME_LENGTH},${MAX_USERNAME_LENGTH}}$`,
);
const emailPattern = /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/;

export const validateUsername: Validator = (texts, value) => {
  const name = value.trim();
  if (name === '') return texts.pickUsername;
  if (name.length < MIN_USERNAME_LENGTH) return texts.minCharactersCount;
  if (name.length > MAX_USERNAME_LENGTH) return texts.maxCharactersCount;
  return usernamePattern.test(name) ? undefined : texts.onlyLettersWithoutAccents;
};

export const validateEmail: Validator = (texts, value) => {
  const email = value.trim();
  if (email === '') return texts.enterYourEmail;
  return emailPattern.test(email) ? undefined : texts.thatEmailDoesntLook;
};

/** For a password that is being chosen. It is never trimmed: blanks are part of it. */
export const validateNewPassword: Validator = (texts, value) => {
  if (value === '') return texts.enterPassword;
  return value.length < 8 ? texts.passwordMinCharactersCount : undefined;
};

export const validatePasswordPresent: Validator = (texts, value) =>
  value === '' ? texts.enterPassword : undefined;

/** Against the field that is named 'password'. */
export const validateRepeatPassword: Validator = (texts, value, { password }) => {
  if (value === '') return texts.repeatPassword;
  return value === password ? undefined : texts.passwordsDontMatch;
};
