/** The network or the backend's host could not be reached, or the connection broke. */
export class OfflineError extends Error {
  override readonly name = 'OfflineError';
}

/** A table, a database function or a file was refused or failed on the backend's side. */
export class RequestError extends Error {
  override readonly name = 'RequestError';
  /** Gateways answer without a code, so the status is kept beside it. */
  readonly status: number;
  readonly code: string;
  readonly details: string;
  readonly hint: string;

  constructor(status: number, code: string, message: string, details = '', hint = '') {
    super(message);
    this.status = status;
    this.code = code;
    this.details = details;
    this.hint = hint;
  }
}

/** A topic or a table could not be subscribed. */
export class SubscriptionError extends Error {
  override readonly name = 'SubscriptionError';
  /** Whether the backend refused it, rather than the connection failing. */
  readonly isRefusal: boolean;

  constructor(message: string, isRefusal: boolean) {
    super(message);
    this.isRefusal = isRefusal;
  }
}

/** An edge function answered with another status than 2xx. */
export class EdgeFunctionError extends Error {
  override readonly name = 'EdgeFunctionError';
  readonly status: number;
  /** The answer's JSON, or undefined when it had none. */
  readonly body: unknown;

  constructor(status: number, body: unknown) {
    super(`Edge function answered ${status}`);
    this.status = status;
    this.body = body;
  }
}

/** Signing in, the session or the user's data was refused, or could not be asked for. */
export class AuthError extends Error {
  override readonly name = 'AuthError';
  /** The backend's word, such as 'invalid_credentials'; empty when it gave none. */
  readonly code: string;
  /** Undefined when no answer came. */
  readonly status: number | undefined;
  /** The backend could not be reached or was out of order: the same call may work later. */
  readonly isRetryable: boolean;

  constructor(code: string, message: string, status: number | undefined, isRetryable: boolean) {
    super(message);
    this.code = code;
    this.status = status;
    this.isRetryable = isRetryable;
  }
}
