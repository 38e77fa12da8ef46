import { AuthError, OfflineError, RequestError, SubscriptionError } from '../../backend/errors';
import type { AppLocalizations } from '../../l10n/catalogs';
import { FileError } from '../../platform/files';
import { ConnectionError } from '../../platform/http';
import { TimeoutError } from '../run-within';
import { DomainException } from './exceptions';

/** What the user is told about a failure. Telemetry knows the kinds by these names. */
export type AppFailureKind = 'offline' | 'slow' | 'server' | 'session' | 'domain' | 'unknown';

export class AppFailure {
  readonly kind: AppFailureKind;
  /** The app's own exception behind a failure of the kind 'domain'. */
  readonly cause: unknown;

  constructor(kind: AppFailureKind, cause?: unknown) {
    this.kind = kind;
    this.cause = cause;
  }

  toString(): string {
    return `AppFailure(${this.kind})`;
  }
}

const OFFLINE = new AppFailure('offline');
const SLOW = new AppFailure('slow');
const SERVER = new AppFailure('server');
const SESSION = new AppFailure('session');
const UNKNOWN = new AppFailure('unknown');

type ApiErrorHook = (failure: AppFailure, error: unknown) => void;

let apiErrorHook: ApiErrorHook | undefined;

/** Telemetry hears of the backend's failures through it while it runs. */
export function setApiErrorHook(hook: ApiErrorHook | undefined): void {
  apiErrorHook = hook;
}

/** Any thrown value as one of the few kinds of failure that the app tells apart. */
export function classifyFailure(error: unknown): AppFailure {
  if (error instanceof AppFailure) return error;
  if (error instanceof DomainException) return new AppFailure('domain', error);
  if (isConnectionFailure(error)) return OFFLINE;
  if (isTimeout(error)) return SLOW;
  if (error instanceof RequestError || error instanceof SubscriptionError) {
    apiErrorHook?.(SERVER, error);
    return SERVER;
  }
  if (error instanceof AuthError) return classifyAuthError(error);
  return classifyText(textOf(error).toLowerCase());
}

export function appFailureMessage(failure: AppFailure, texts: AppLocalizations): string {
  switch (failure.kind) {
    case 'offline':
      return texts.noInternetConnectionCheck;
    case 'slow':
      return texts.connectionTookTooLong;
    case 'server':
      return texts.serverDidntRespondProperly;
    case 'session':
      return texts.sessionExpiredSignAgain;
    case 'unknown':
      return texts.somethingWentWrongTryAgainMoment;
    case 'domain': {
      const { cause } = failure;
      const own = cause instanceof DomainException ? cause.localizedMessage(texts) : undefined;
      return own ?? texts.couldntCompleteAction;
    }
  }
}

function isConnectionFailure(error: unknown): boolean {
  return (
    error instanceof OfflineError || error instanceof ConnectionError || error instanceof FileError
  );
}

function isTimeout(error: unknown): boolean {
  if (error instanceof TimeoutError) return true;
  return error instanceof DOMException && error.name === 'TimeoutError';
}

/** Without an answer, or with a broken one, nothing is known about the session: the user is not asked to sign in. */
function classifyAuthError({ isRetryable, status }: AuthError): AppFailure {
  if (!isRetryable) return SESSION;
  return status !== undefined && status >= 500 ? SERVER : OFFLINE;
}

/** Not every value has a text form, and a failure must not fail again while it is told. */
function textOf(error: unknown): string {
  try {
    return String(error);
  } catch {
    return '';
  }
}

/** What the native layer and the web view say when a connection fails, and our own errors by name, in lower case. */
const OFFLINE_TEXTS = [
  'offlineerror',
  'connectionerror',
  'socketexception',
  'clientexception',
  'failed host lookup',
  'network is unreachable',
  'connection refused',
  'connection closed',
  'connection reset',
  'handshakeexception',
  'nodename nor servname',
  'failed to fetch',
  'networkerror',
  'network error',
  'network request failed',
  'load failed',
  'err_internet_disconnected',
  'err_network_changed',
  'unable to resolve host',
];
const SLOW_TEXTS = ['timeoutexception', 'timeouterror', 'timed out'];

function classifyText(text: string): AppFailure {
  if (OFFLINE_TEXTS.some((part) => text.includes(part))) return OFFLINE;
  if (SLOW_TEXTS.some((part) => text.includes(part))) return SLOW;
  return UNKNOWN;
}
