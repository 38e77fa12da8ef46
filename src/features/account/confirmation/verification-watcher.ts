/*
 * Asks the backend again and again for the user while an address waits to be confirmed, and raises
 * a signal once it is. Changes of the session, the end of a poll and moves to or from the
 * background all lead to `#evaluate`, which derives the status anew and sets the next timer. Each
 * timer fires once, so the polling goes on only because a finished poll evaluates again. A change
 * of language is also passed on to the backend while an address is unconfirmed.
 */
import { Notifier, notifierProvider } from '../../../core/state/notifier';
import { provider, type Ref } from '../../../core/state/provider';
import { effectiveLanguageTagProvider } from '../../../l10n/language';
import { isInBackground, lifeCycleProvider } from '../../../platform/life-cycle';
import { authServiceProvider } from '../session/auth-service';
import { hasDiscordIdentity, unconfirmedAddress } from '../session/auth-user';
import { sessionProvider, type SessionState } from '../session/session';
import { emailConfirmedSignalProvider } from './confirmed-signal';

/** 'idle': nothing to wait for. 'paused': waiting, but in the background. */
export type VerificationWatchStatus = 'idle' | 'polling' | 'paused';

export const verificationPollBaseDelayProvider = provider('verificationPollBaseDelay', () => 3000);
/** After failures in a row, each of which doubles the delay. */
const MAX_DELAY_MS = 30_000;

/** An account with Discord needs no confirmed address for anything. */
export function needsEmailConfirmation(user: SessionState): boolean {
  if (user === undefined || user.isEmailConfirmed || hasDiscordIdentity(user)) return false;
  return user.newEmail !== undefined || user.email !== undefined;
}

/**
 * Both sides must be the same user, so signing out or switching to a confirmed account doesn't
 * count.
 */
export function isJustConfirmed(previous: SessionState, next: SessionState): boolean {
  return (
    needsEmailConfirmation(previous) &&
    next !== undefined &&
    previous?.id === next.id &&
    next.isEmailConfirmed
  );
}

/** The link in the mail opens in the browser, so only the backend can tell that it was opened. */
export class VerificationWatcher extends Notifier<VerificationWatchStatus> {
  #failures = 0;
  #isInFlight = false;
  #timer: ReturnType<typeof setTimeout> | undefined;

  protected build(ref: Ref): VerificationWatchStatus {
    ref.listen(sessionProvider, (next, previous) => {
      if (isJustConfirmed(previous, next)) ref.read(emailConfirmedSignalProvider.notifier).bump();
      // The delay that one user's failures built up must not slow down the next user.
      if (previous?.id !== next?.id) this.#failures = 0;
      this.#evaluate();
    });
    ref.listen(effectiveLanguageTagProvider, (tag) => void this.#tellLanguage(tag));
    const lifeCycle = ref.read(lifeCycleProvider);
    let wasInBackground = isInBackground(lifeCycle.current);
    ref.onDispose(
      lifeCycle.changes.listen((state) => {
        // Moves between two states on the same side of the background line change nothing here.
        if (isInBackground(state) === wasInBackground) return;
        wasInBackground = !wasInBackground;
        this.#evaluate();
        // Comes after `#evaluate`, since `#poll` gives up unless the state is already 'polling'.
        // Whoever returns from the mail gets an answer without waiting for the timer.
        if (!wasInBackground) void this.#poll();
      }),
    );
    ref.onDispose(() => clearTimeout(this.#timer));
    const status = this.#findStatus();
    if (status === 'polling') this.#schedule();
    return status;
  }

  #findStatus(): VerificationWatchStatus {
    if (!needsEmailConfirmation(this.ref.read(sessionProvider))) return 'idle';
    return isInBackground(this.ref.read(lifeCycleProvider).current) ? 'paused' : 'polling';
  }

  #evaluate(): void {
    if (this.ref.signal.aborted) return;
    const status = this.#findStatus();
    if (status !== this.state) this.state = status;
    clearTimeout(this.#timer);
    // A running poll evaluates again when it ends, so a timer set here as well would be one too
    // many.
    if (status === 'polling' && !this.#isInFlight) this.#schedule();
  }

  #schedule(): void {
    const base = this.ref.read(verificationPollBaseDelayProvider);
    // With the base of 3000 ms, failures in a row give 6, 12 and 24 seconds, then 30, where the
    // limit cuts off 48.
    const delay = Math.min(MAX_DELAY_MS, base * 2 ** Math.min(this.#failures, 6));
    this.#timer = setTimeout(() => void this.#poll(), delay);
  }

  async #poll(): Promise<void> {
    if (this.ref.signal.aborted || this.#isInFlight || this.state !== 'polling') return;
    clearTimeout(this.#timer);
    this.#isInFlight = true;
    try {
      await this.ref.read(sessionProvider.notifier).refreshUser();
      this.#failures = 0;
    } catch {
      this.#failures++;
    }
    // Must be cleared before `#evaluate`, which would otherwise set no timer and end the polling.
    this.#isInFlight = false;
    this.#evaluate();
  }

  /** A mail that is sent again then leads to a page in the new language. */
  async #tellLanguage(tag: string): Promise<void> {
    const user = this.ref.read(sessionProvider);
    if (user === undefined || unconfirmedAddress(user) === undefined) return;
    await this.ref
      .read(authServiceProvider)
      .updateUserLanguage(tag)
      .catch(() => {});
  }
}

export const verificationWatcherProvider = notifierProvider(
  'verificationWatcher',
  () => new VerificationWatcher(),
  { keepAlive: true },
);
