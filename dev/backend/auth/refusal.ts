import type { BackendAnswer } from '../http.ts';

/** Thrown to refuse a call under /auth/v1/, whose errors have a form of their own. */
export class AuthRefusal extends Error {
  readonly status: number;
  readonly word: string;

  constructor(status: number, word: string, message: string) {
    super(message);
    this.status = status;
    this.word = word;
  }

  toAnswer(): BackendAnswer {
    const { status, word, message } = this;
    const reasons = word === 'weak_password' ? { weak_password: { reasons: ['length'] } } : {};
    return { status, body: { code: status, error_code: word, msg: message, ...reasons } };
  }
}
