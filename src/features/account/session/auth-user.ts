import type { BackendIdentity, BackendUser } from '../../../backend/auth/auth';
import { isBareAnonymous } from '../../../backend/auth/bare-user';
import { asRecord } from '../../../core/json';

/** One way to sign in that the account knows. */
export interface LinkedIdentity {
  readonly identityId: string;
  readonly provider: string;
  readonly email: string | undefined;
  readonly displayName: string | undefined;
}

/** The signed-in user, as far as the app is concerned. */
export interface AuthUser {
  readonly id: string;
  readonly email: string | undefined;
  readonly isEmailConfirmed: boolean;
  /** An address that still waits for its confirmation. */
  readonly newEmail: string | undefined;
  readonly isAnonymous: boolean;
  /** A first step of a sign-up that went no further: nobody is signed in. */
  readonly isBareAnonymous: boolean;
  readonly identities: readonly LinkedIdentity[];
}

export function toAuthUser(user: BackendUser): AuthUser {
  return {
    id: user.id,
    email: readAddress(user.email),
    isEmailConfirmed: user.emailConfirmedAt !== undefined,
    newEmail: readAddress(user.newEmail),
    isAnonymous: user.isAnonymous,
    isBareAnonymous: isBareAnonymous(user),
    identities: user.identities.map(toLinkedIdentity),
  };
}

export function toLinkedIdentity({ identityId, provider, data }: BackendIdentity): LinkedIdentity {
  const { global_name: globalName } = asRecord(data['custom_claims']);
  return {
    identityId,
    provider,
    email: readText(data['email']),
    displayName: readText(globalName) ?? readText(data['full_name']) ?? readText(data['name']),
  };
}

export function hasDiscordIdentity({ identities }: AuthUser): boolean {
  return identities.some(({ provider }) => provider === 'discord');
}

/** All fields count, and the order of the identities, too. */
export function isSameUser(one: AuthUser | undefined, other: AuthUser | undefined): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}

/** The address that the user still has to confirm. */
export function unconfirmedAddress({
  newEmail,
  email,
  isEmailConfirmed,
}: AuthUser): string | undefined {
  return newEmail ?? (isEmailConfirmed ? undefined : email);
}

/** An address of blanks is none; any other is left as it is. */
function readAddress(address: string | undefined): string | undefined {
  return address?.trim() ? address : undefined;
}

function readText(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}
