/*
 * Checks when EmailConfirmationPoller tries to sign in and what it reports, on a clock that the
 * tests move by hand. start builds a poller with scripted answers and notes the second of each
 * try, the sign-ins and the newest state. The tests then let time pass or change the life cycle,
 * and compare what was noted.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Emitter } from '../../../core/stream';
import type { LifeCycleState } from '../../../platform/life-cycle';
import { AuthFailure, type AuthFailureKind } from '../session/auth-failure';
import { EmailConfirmationPoller, type EmailConfirmationState } from './email-confirmation-poller';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A poller whose tries end with these kinds, one after the other, and the last one for ever; 'success' signs in. */
function start(...answers: (AuthFailureKind | 'success')[]) {
  const triedAt: number[] = [];
  const startedAt = Date.now();
  const lifeCycle = {
    current: 'resumed' as LifeCycleState,
    changes: new Emitter<LifeCycleState>(),
  };
  const found = { triedAt, signIns: 0, state: undefined as EmailConfirmationState | undefined };
  const poller = new EmailConfirmationPoller({
    password: 'long enough',
    lifeCycle,
    signIn: async () => {
      triedAt.push((Date.now() - startedAt) / 1000);
      // Answers are used up until one is left, and that one is repeated. With a single answer,
      // every try ends the same way.
      const answer = answers.length > 1 ? answers.shift()! : answers[0]!;
      if (answer !== 'success') throw new AuthFailure(answer);
    },
    onSignedIn: () => found.signIns++,
    onChange: (state) => (found.state = state),
  });
  // Sets the current state before announcing it, so a listener that reads it finds the new one.
  const enter = (state: LifeCycleState): void => {
    lifeCycle.current = state;
    lifeCycle.changes.emit(state);
  };
  return { poller, found, enter };
}

// The numbers are seconds since the start. An unconfirmed address is tried every 4 seconds up to
// the sixth try at 24, then every 10: 34, 44. Without a network the gaps are 4, 8, 16, 32 and then
// 60, so the doubling stops short of 64. In the last row one refusal stretches the gap to 8, and
// the next ordinary answer brings it back to 4.
test.each<[string, AuthFailureKind[], number[]]>([
  ['slower after six tries', ['emailNotConfirmed'], [4, 8, 12, 16, 20, 24, 34, 44]],
  ['ever slower without a network', ['network'], [4, 12, 28, 60, 120]],
  ['in time again once it is back', ['rateLimited', 'emailNotConfirmed'], [4, 12, 16]],
])('tries %s', async (_name, answers, times) => {
  const { found } = start(...answers);
  // The async form lets the promise of each try settle before the clock goes on, which the timer
  // for the next try depends on.
  await vi.advanceTimersByTimeAsync(times.at(-1)! * 1000);
  expect(found.triedAt).toEqual(times);
});

test('rests in the background, and tries at once on the return', async () => {
  const { found, enter } = start('emailNotConfirmed', 'success');
  enter('inactive');
  enter('paused');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(found.triedAt).toEqual([]);
  enter('resumed');
  // The return at 60 brings a try at once, and the next follows at the usual distance, at 64. That
  // one succeeds and counts as the one sign-in.
  await vi.advanceTimersByTimeAsync(4000);
  expect(found).toMatchObject({ triedAt: [60, 64], signIns: 1 });
});

test('tells only who has asked, and gives up when the password is refused', async () => {
  const { poller, found } = start('emailNotConfirmed', 'emailNotConfirmed', 'invalidCredentials');
  poller.checkNow();
  // Asked again while the first try is still running, the poller doesn't start a second one.
  poller.checkNow();
  await vi.advanceTimersByTimeAsync(0);
  expect(found).toMatchObject({ triedAt: [0], state: { isStillWaiting: true } });
  // The try at 4 comes from the timer and not from the user, so the note that it is still waiting
  // goes away.
  await vi.advanceTimersByTimeAsync(4000);
  expect(found.state).toMatchObject({ isStillWaiting: false, failure: undefined });
  await vi.advanceTimersByTimeAsync(60_000);
  // The refusal at 8 ends the polling; the rest of the minute brings no further try.
  expect(found.triedAt).toEqual([0, 4, 8]);
  expect(found.state?.failure?.kind).toBe('invalidCredentials');
  expect(poller.isWaiting).toBe(false);
});
