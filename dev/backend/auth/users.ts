/*
 * Changes what a signed-in user's row holds: address, password, data and identities. changeUser
 * runs its checks before its single update, so a call that they refuse leaves the row as it was,
 * and the mail goes out last. checkAddress and checkPassword return the value to store or throw an
 * AuthRefusal.
 */
import type { Context } from '../area.ts';
import { readJson, type BackendRequest } from '../http.ts';
import type { Row } from '../store.ts';
import { sendMail } from './mails.ts';
import { describeUser, findUserByEmail, users, type User } from './records.ts';
import { AuthRefusal } from './refusal.ts';

const SHORTEST_PASSWORD = 8;

/** Changes address, password and data of the signed-in user. A new address waits for its confirmation. */
export function changeUser(context: Context, request: BackendRequest, user: User): Row {
  const { store } = context;
  // Whatever else the body holds goes on to sendMail as the challenge.
  const { email, password, data, ...challenge } = readJson(request) as Row;
  const address = email === undefined ? undefined : checkAddress(email);
  // Sending the present address again is no change: no new_email and no mail.
  const isNewAddress = address !== undefined && address !== user.email;
  if (isNewAddress && findUserByEmail(store, address) !== undefined) {
    const message = 'A user with this email address has already been registered';
    throw new AuthRefusal(422, 'email_exists', message);
  }
  const newPassword = password === undefined ? undefined : checkPassword(password);
  if (newPassword !== undefined) {
    // An address in the same call is enough, though it still waits for its confirmation.
    if (user.is_anonymous && address === undefined) {
      const message = 'Updating password of an anonymous user without an email is not allowed';
      throw new AuthRefusal(422, 'validation_failed', message);
    }
    if (newPassword === user.password)
      throw new AuthRefusal(
        422,
        'same_password',
        'New password should be different from the old password.',
      );
  }
  // data merges key by key: {a: 1, b: 2} with {b: 3} gives {a: 1, b: 3}.
  const changed = store.update(users, user, {
    ...(isNewAddress && { new_email: address }),
    ...(newPassword !== undefined && { password: newPassword }),
    user_metadata: { ...user.user_metadata, ...(data as Row | undefined) },
  });
  // Comes after the update, so the row passed on already holds new_email.
  if (isNewAddress) sendMail(context, request, 'email_change', address, changed, challenge);
  return describeUser(changed);
}

export function unlinkIdentity({ store }: Context, user: User, identityId: string): void {
  const identities = user.identities.filter((identity) => identity.identity_id !== identityId);
  // Equal lengths mean that no identity had this id. Tested first, so a wrong id gives 404 even
  // when the user has a single identity.
  if (identities.length === user.identities.length)
    throw new AuthRefusal(404, 'identity_not_found', 'Identity not found');
  if (identities.length === 0) {
    const message = 'User must have at least 1 identity after unlinking';
    throw new AuthRefusal(422, 'single_identity_not_deletable', message);
  }
  // The account keeps an address that one of its identities still proves.
  const addresses = identities.map(
    (identity) => identity.identity_data['email'] as string | undefined,
  );
  // A user with address A keeps it when the identities left have B and A, gets B when they have B
  // alone, and null when none has an address.
  const email = addresses.includes(user.email ?? '')
    ? user.email
    : (addresses.find((address) => address !== undefined) ?? null);
  store.update(users, user, { identities, email });
}

export function checkAddress(email: unknown): string {
  // Lower case is what findUserByEmail searches for.
  const address = String(email).trim().toLowerCase();
  if (/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(address)) return address;
  throw new AuthRefusal(
    400,
    'validation_failed',
    'Unable to validate email address: invalid format',
  );
}

export function checkPassword(password: unknown): string {
  // Seven characters fail and eight pass; a value that is no string is refused like a short one.
  if (typeof password === 'string' && password.length >= SHORTEST_PASSWORD) return password;
  const message = `Password should be at least ${SHORTEST_PASSWORD} characters.`;
  throw new AuthRefusal(422, 'weak_password', message);
}
