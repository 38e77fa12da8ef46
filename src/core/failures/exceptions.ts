import type { AppLocalizations } from '../../l10n/catalogs';

/** An error of the app's own that knows what to tell the user. */
export abstract class DomainException extends Error {
  /** Undefined when there is nothing better to say than the general message. */
  abstract localizedMessage(texts: AppLocalizations): string | undefined;
}

/** A call needed a signed-in user and found none, or the backend called the session expired. */
export class SessionExpiredException extends DomainException {
  override readonly name = 'SessionExpiredException';

  localizedMessage(texts: AppLocalizations): string {
    return texts.sessionExpiredSignAgain;
  }

  override toString(): string {
    return this.name;
  }
}

/** An operation on the backend that failed, with the error that made it fail. */
export abstract class OperationException extends Error {
  override toString(): string {
    const cause = this.cause === undefined ? '' : ` (cause: ${describeCause(this.cause)})`;
    return `${this.name}: ${this.message}${cause}`;
  }
}

/** Nobody is signed in, or the backend refused the session. */
export class OperationAuthException extends OperationException {
  override readonly name = 'OperationAuthException';
}

export class OperationFailedException extends OperationException {
  override readonly name = 'OperationFailedException';
}

/** An Error's text has its name in front, by which failures are told apart. */
function describeCause(cause: unknown): string {
  return cause instanceof Error ? cause.toString() : JSON.stringify(cause);
}
