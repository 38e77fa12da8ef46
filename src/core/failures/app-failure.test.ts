/*
 * Pins down which kind classifyFailure gives to each sort of thrown value, and which failures it
 * reports to the hook. The table covers typed errors, plain texts and values that are no errors;
 * the last test collects what the hook receives.
 */
import { afterEach, expect, test } from 'vitest';
import { AuthError, OfflineError, RequestError } from '../../backend/errors';
import { TimeoutError } from '../run-within';
import { AppFailure, classifyFailure, setApiErrorHook, type AppFailureKind } from './app-failure';
import { OperationFailedException, SessionExpiredException } from './exceptions';

// The hook is one variable for the whole module, so one left in place would hear the failures of
// later tests.
afterEach(() => setApiErrorHook(undefined));

// Types are tried before texts, hence a TimeoutError that names a socket is slow, while in a plain
// text the offline words are sought first. Object.create(null) can't be made a string, which
// counts as an empty text.
test.each<[string, unknown, AppFailureKind]>([
  ['no connection', new OfflineError('x'), 'offline'],
  ['a time-out that also names a socket', new TimeoutError('SocketException'), 'slow'],
  ['a refused request', new RequestError(400, 'P0001', 'no'), 'server'],
  ['an expired session', new SessionExpiredException(), 'domain'],
  ['a refused sign-in', new AuthError('invalid_credentials', 'no', 400, false), 'session'],
  [
    'an auth call that found no network',
    new AuthError('', 'Failed to fetch', undefined, true),
    'offline',
  ],
  ['an auth call to a backend out of order', new AuthError('', 'bad gateway', 502, true), 'server'],
  ['a failed fetch of the web view', new TypeError('Failed to fetch'), 'offline'],
  ['an offline text in any case', 'Connection RESET by peer', 'offline'],
  ['offline before slow', 'SocketException: timed out', 'offline'],
  ['slow by its text', 'the call timed out', 'slow'],
  [
    'an operation by its cause',
    new OperationFailedException('send failed', { cause: 'SocketException' }),
    'offline',
  ],
  [
    'an operation by an error of the backend adapter',
    new OperationFailedException('send failed', {
      cause: new OfflineError('The answer broke off'),
    }),
    'offline',
  ],
  ['a value without a text', Object.create(null), 'unknown'],
  ['a number', 7, 'unknown'],
  ['nothing', undefined, 'unknown'],
])('%s', (_name, error, kind) => {
  const failure = classifyFailure(error);
  expect(failure.kind).toBe(kind);
  expect(classifyFailure(failure)).toBe(failure);
});

test('only failures of the backend reach the hook, each once', () => {
  const reported: [AppFailure, unknown][] = [];
  setApiErrorHook((failure, error) => reported.push([failure, error]));
  const refusal = new RequestError(500, '', 'x');
  // The inner call reports the refusal. The outer one gets an AppFailure and hands it back before
  // it reaches the hook.
  classifyFailure(classifyFailure(refusal));
  classifyFailure(new OfflineError('x'));
  classifyFailure(new SessionExpiredException());
  expect(reported).toEqual([[classifyFailure(new AppFailure('server')), refusal]]);
});
