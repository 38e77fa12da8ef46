/*
 * Makes and redeems the short-lived codes that a browser brings back to the app, following PKCE.
 * The challenge is read from the first request, stored with the code, and compared with the
 * verifier when the code is exchanged. A code carries the user's id and, after a provider sign-in,
 * the provider's token.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { Context, Table } from '../area.ts';
import type { Row } from '../store.ts';
import { AuthRefusal } from './refusal.ts';

/** What the phone keeps a secret for, so that nobody else can use the code that comes back to it. */
export interface Challenge {
  readonly challenge: string | null;
  readonly method: string | null;
}

type Code = Challenge & {
  readonly code: string;
  readonly user_id: string;
  readonly expires_at: number;
  readonly provider_token: string | null;
};

const codes: Table<Code> = {
  name: 'auth.codes',
  key: ['code'],
  // The code itself is made here, and createCode reads it back from the inserted row. An expiry of
  // 0 means a row without its own expiry is never valid.
  blank: () => ({
    code: randomUUID(),
    user_id: '',
    expires_at: 0,
    provider_token: null,
    challenge: null,
    method: null,
  }),
};

const CODE_LIFETIME_MS = 5 * 60_000;

export function readChallenge(values: Row): Challenge {
  const { code_challenge: challenge, code_challenge_method: method } = values;
  const isGiven = typeof challenge === 'string' && challenge !== '';
  // The method is put in lower case because clients write 'S256' and isAnswerTo compares with
  // 's256'.
  return isGiven
    ? { challenge, method: String(method).toLowerCase() }
    : { challenge: null, method: null };
}

/** A code that can be exchanged once for a session. */
export function createCode(
  { store, clock }: Context,
  userId: string,
  { challenge, method }: Challenge,
  providerToken: string | null = null,
): string {
  const expires_at = clock.now() + CODE_LIFETIME_MS;
  return store.insert(codes, {
    user_id: userId,
    challenge,
    method,
    expires_at,
    provider_token: providerToken,
  }).code;
}

export function redeemCode({ store, clock }: Context, code: string, verifier: string): Code {
  const found = store.find(codes, { code });
  if (found === undefined)
    throw new AuthRefusal(
      404,
      'flow_state_not_found',
      'invalid flow state, no valid flow state found',
    );
  // At exactly five minutes the code is over.
  if (found.expires_at <= clock.now())
    throw new AuthRefusal(403, 'flow_state_expired', 'invalid flow state, flow state has expired');
  if (!isAnswerTo(found, verifier)) {
    const message = 'code challenge does not match previously saved code verifier';
    throw new AuthRefusal(400, 'bad_code_verifier', message);
  }
  // Removed only once everything matches, so a wrong verifier doesn't spoil the code for its
  // owner.
  store.remove(codes, found);
  return found;
}

function isAnswerTo({ challenge, method }: Challenge, verifier: string): boolean {
  // S256 hashes the verifier, and with another method the verifier itself is compared. A code
  // stored with a null challenge matches no verifier, as the answer is a text.
  const answer =
    method === 's256' ? createHash('sha256').update(verifier).digest('base64url') : verifier;
  return answer === challenge;
}
