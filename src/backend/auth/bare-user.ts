import type { BackendUser } from './auth';

/** The first step of a sign-up that went no further: for the app nobody is signed in. */
export function isBareAnonymous(user: BackendUser): boolean {
  const { isAnonymous, email, newEmail, identities } = user;
  return isAnonymous && email === undefined && newEmail === undefined && identities.length === 0;
}
