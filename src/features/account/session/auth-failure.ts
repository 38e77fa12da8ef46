/*
 * Turns whatever an account operation throws into an AuthFailure with one kind out of a closed
 * list, and that kind into a text for the user. An operation wrapped in runAuthCall passes its
 * errors to classifyAuthError, which sorts out lost connections first and then goes by the
 * backend's code, or by its message as a last resort. Screens need only the kind, which
 * authFailureMessage looks up in the current language.
 */
import { AuthError, OfflineError } from '../../../backend/errors';
import { TimeoutError } from '../../../core/run-within';
import type { AppLocalizations } from '../../../l10n/catalogs';
import { ConnectionError } from '../../../platform/http';

export type AuthFailureKind =
  | 'invalidCredentials'
  | 'emailNotConfirmed'
  | 'userAlreadyExists'
  | 'weakPassword'
  | 'samePassword'
  | 'reauthenticationNeeded'
  | 'rateLimited'
  | 'emailSendRateLimited'
  | 'identityAlreadyExists'
  | 'manualLinkingDisabled'
  | 'singleIdentityNotDeletable'
  | 'providerEmailNeedsVerification'
  | 'signupDisabled'
  | 'validationFailed'
  | 'emailInvalid'
  | 'oauthCallbackExpired'
  | 'network'
  | 'usernameTaken'
  | 'unknown';

/** The only error that account operations throw. */
export class AuthFailure extends Error {
  override readonly name = 'AuthFailure';
  readonly kind: AuthFailureKind;
  /** The backend's word, when the failure came from one. */
  readonly code: string | undefined;

  constructor(kind: AuthFailureKind, code?: string) {
    // The kind doubles as the error's message, so logs show it without knowing this class.
    super(kind);
    this.kind = kind;
    this.code = code;
  }

  override toString(): string {
    // Without a code this reads 'AuthFailure(network, code: null)'.
    return `AuthFailure(${this.kind}, code: ${this.code ?? null})`;
  }
}

/** For what an account operation threw: anything but an AuthFailure is a fault of ours. */
export function asAuthFailure(error: unknown): AuthFailure {
  return error instanceof AuthFailure ? error : new AuthFailure('unknown');
}

export async function runAuthCall<Result>(call: () => Promise<Result>): Promise<Result> {
  try {
    // The await has to stay: a promise returned as it is would reject outside this try and skip
    // the classification.
    return await call();
  } catch (error) {
    throw classifyAuthError(error);
  }
}

export function classifyAuthError(error: unknown): AuthFailure {
  // A failure that was already classified, such as 'usernameTaken' thrown inside an operation,
  // keeps its kind through nested calls.
  if (error instanceof AuthFailure) return error;
  // Comes before the look at the code, because a retryable AuthError counts as a network failure
  // whatever its code is.
  if (isNetworkFailure(error)) return new AuthFailure('network');
  if (!(error instanceof AuthError)) return new AuthFailure('unknown');
  // An empty code becomes undefined, so that it counts as none.
  const code = error.code || undefined;
  return new AuthFailure(authFailureKindFromCode(code, error.message), code);
}

export function isNetworkFailure(error: unknown): boolean {
  return (
    error instanceof OfflineError ||
    error instanceof ConnectionError ||
    error instanceof TimeoutError ||
    (error instanceof AuthError && error.isRetryable)
  );
}

/**
 * Several codes may share a kind when the user is told the same, as with 'email_exists' and
 * 'user_already_exists'. A code that is missing here ends as 'unknown' unless the checks after the
 * lookup catch it.
 */
const KINDS_BY_CODE: Readonly<Record<string, AuthFailureKind>> = {
  invalid_credentials: 'invalidCredentials',
  email_not_confirmed: 'emailNotConfirmed',
  user_already_exists: 'userAlreadyExists',
  email_exists: 'userAlreadyExists',
  weak_password: 'weakPassword',
  same_password: 'samePassword',
  reauthentication_needed: 'reauthenticationNeeded',
  over_request_rate_limit: 'rateLimited',
  over_email_send_rate_limit: 'emailSendRateLimited',
  identity_already_exists: 'identityAlreadyExists',
  manual_linking_disabled: 'manualLinkingDisabled',
  single_identity_not_deletable: 'singleIdentityNotDeletable',
  provider_email_needs_verification: 'providerEmailNeedsVerification',
  signup_disabled: 'signupDisabled',
  email_provider_disabled: 'signupDisabled',
  anonymous_provider_disabled: 'signupDisabled',
  validation_failed: 'validationFailed',
  email_address_invalid: 'emailInvalid',
  access_denied: 'oauthCallbackExpired',
  bad_oauth_callback: 'oauthCallbackExpired',
  bad_code_verifier: 'oauthCallbackExpired',
  // The link of a mail was opened too late, or twice.
  otp_expired: 'oauthCallbackExpired',
};

export function authFailureKindFromCode(
  code: string | undefined,
  message: string,
): AuthFailureKind {
  // Own keys only: a code like 'constructor' would otherwise find something inherited from Object.
  if (code !== undefined && Object.hasOwn(KINDS_BY_CODE, code)) return KINDS_BY_CODE[code]!;
  // Takes a whole family by its prefix, so 'flow_state_expired' needs no entry in the table.
  if (code?.startsWith('flow_state_') === true) return 'oauthCallbackExpired';
  // Reached with an unlisted code as well as with none; the wording is then the only clue. Lower
  // case makes the match independent of capitals.
  const isMailMissing = message.toLowerCase().includes('error getting user email');
  return isMailMissing ? 'providerEmailNeedsVerification' : 'unknown';
}

export function authFailureMessage(texts: AppLocalizations, { kind }: AuthFailure): string {
  // The Record type demands a text for every kind, so a new kind doesn't compile until it has one
  // here.
  const messages: Readonly<Record<AuthFailureKind, string>> = {
    invalidCredentials: texts.wrongEmailOrPassword,
    emailNotConfirmed: texts.youHaventConfirmedYour,
    userAlreadyExists: texts.thatEmailAlreadyHas,
    weakPassword: texts.passwordTooWeakCount,
    samePassword: texts.newPasswordMustBe,
    reauthenticationNeeded: texts.forSecurityConfirmYour,
    rateLimited: texts.tooManyAttemptsWait,
    emailSendRateLimited: texts.justSentEmailWait,
    identityAlreadyExists: texts.discordAccountAlreadyBelongs,
    manualLinkingDisabled: texts.linkingAccountsIsntAvailable,
    singleIdentityNotDeletable: texts.youCantUnlinkYour,
    providerEmailNeedsVerification: texts.discordDidntProvideVerified,
    signupDisabled: texts.signUpsAreTurned,
    validationFailed: texts.checkWhatYouEntered,
    emailInvalid: texts.thatEmailIsntValid,
    oauthCallbackExpired: texts.linkExpiredOrWas,
    network: texts.noConnectionCheckYour,
    usernameTaken: texts.nameAlreadyTakenTryAnother,
    unknown: texts.somethingWentWrongTry,
  };
  return messages[kind];
}
