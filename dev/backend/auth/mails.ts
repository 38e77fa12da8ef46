/*
 * Keeps the mails that would be sent and carries out what their links are for. sendMail stores a
 * row with a one-time token and the challenge of the request; openMailLink finds the row by that
 * token, confirms the address and sends the browser back with a code. Requests for addresses
 * without a user leave a row too, which lets refuseMailTooSoon treat them like real ones.
 */
import { randomUUID } from 'node:crypto';
import type { Context, Table } from '../area.ts';
import type { BackendAnswer, BackendRequest } from '../http.ts';
import { createCode, readChallenge, type Challenge } from './codes.ts';
import { createIdentity, findIdentity, findUserByEmail, users, type User } from './records.ts';
import { readRedirect, redirect } from './redirects.ts';
import { AuthRefusal } from './refusal.ts';
import type { Row } from '../store.ts';

export type MailType = 'signup' | 'email_change' | 'recovery';

type Mail = Challenge & {
  readonly token: string;
  readonly type: MailType;
  readonly to: string;
  /** Null for an address that nobody has: nothing was sent. */
  readonly user_id: string | null;
  readonly link: string;
  readonly sent_at_ms: number;
  readonly is_used: boolean;
};

export const mails: Table<Mail> = {
  name: 'auth.mails',
  key: ['token'],
  blank: () => ({
    token: `pkce_${randomUUID()}`,
    type: 'signup',
    to: '',
    user_id: null,
    link: '',
    sent_at_ms: 0,
    is_used: false,
    challenge: null,
    method: null,
  }),
};

/** One address gets a mail of the same kind at most this often. */
const PAUSE_MS = 60_000;
const LINK_LIFETIME_MS = 24 * 60 * 60_000;

/** "Sends" a mail whose link proves that the address is the user's. An older link of the same kind ends. */
export function sendMail(
  context: Context,
  request: BackendRequest,
  type: MailType,
  to: string,
  user: User | undefined,
  body: Row,
): void {
  const { store, clock } = context;
  // Older unused mails are marked as used, so of several sign-up mails only the newest link works.
  // Mails of another type aren't touched.
  if (user !== undefined)
    for (const older of store.filter(mails, { type, user_id: user.id, is_used: false }))
      store.update(mails, older, { is_used: true });
  // The token is needed before the insert, because the link contains it and must agree with the
  // row.
  const token = mails.blank('').token;
  const query = new URLSearchParams({ token, type, redirect_to: readRedirect(request) });
  store.insert(mails, {
    token,
    type,
    to,
    user_id: user?.id ?? null,
    link: `${request.origin}/auth/v1/verify?${query}`,
    sent_at_ms: clock.now(),
    ...readChallenge(body),
  });
}

/** The same answer whether anybody has the address or not. */
export function refuseMailTooSoon({ store, clock }: Context, type: MailType, to: string): void {
  const last = store.filter(mails, { type, to }).at(-1);
  // Without an earlier mail the sum is -Infinity and the request passes. If the last one went out
  // 15 seconds ago, 60 - 15 leaves 45 seconds to wait.
  const waitMs = (last?.sent_at_ms ?? -Infinity) + PAUSE_MS - clock.now();
  if (waitMs <= 0) return;
  const message = `For security purposes, you can only request this after ${Math.ceil(waitMs / 1000)} seconds.`;
  throw new AuthRefusal(429, 'over_email_send_rate_limit', message);
}

/** A mail's link was opened: does what the mail was for, and brings the browser back with a code. */
export function openMailLink(context: Context, request: BackendRequest): BackendAnswer {
  const { store, clock } = context;
  const address = readRedirect(request);
  const token = request.query.get('token') ?? '';
  const mail = store.find(mails, { token, is_used: false });
  const user = mail && store.find(users, { id: mail.user_id ?? '' });
  // A link still works at exactly 24 hours and ends just after.
  const isOver = mail === undefined || mail.sent_at_ms + LINK_LIFETIME_MS < clock.now();
  // Somebody else may have taken the address since the mail was sent, and then the link must not
  // move it. The rows are compared as objects, so both lookups have to give the same one.
  const owner = mail && findUserByEmail(store, mail.to);
  // All these cases give one error, so the browser doesn't learn which it was.
  if (isOver || user === undefined || (owner !== undefined && owner !== user))
    return redirect(request, address, {
      error: 'access_denied',
      error_code: 'otp_expired',
      error_description: 'Email link is invalid or has expired',
    });
  store.update(mails, mail, { is_used: true });
  confirmAddress(context, user, mail);
  // Without a challenge the address is still confirmed, but the browser comes back without a code
  // and nobody is signed in.
  const code = mail.challenge === null ? undefined : createCode(context, user.id, mail);
  return redirect(request, address, code === undefined ? {} : { code });
}

function confirmAddress({ store, clock }: Context, user: User, { type, to }: Mail): void {
  const isNew = type === 'email_change';
  // A recovery link also proves an address that was never confirmed. If it was confirmed already,
  // only an email change has anything to do.
  if (!isNew && user.email_confirmed_at !== null) return;
  const identity = findIdentity(user, 'email') ?? createIdentity('email', user.id, {});
  const confirmed = {
    ...identity,
    identity_data: { ...identity.identity_data, email: to, email_verified: true },
  };
  const others = user.identities.filter((other) => other.provider !== 'email');
  // True if the user already had an email identity. That one is then replaced in its place, so the
  // order of the list stays; otherwise the new one goes to the end.
  const hadOne = others.length < user.identities.length;
  store.update(users, user, {
    email: to,
    email_confirmed_at: clock.timestamp(),
    ...(isNew && { new_email: null }),
    is_anonymous: false,
    identities: hadOne
      ? user.identities.map((other) => (other === identity ? confirmed : other))
      : [...others, confirmed],
  });
}
