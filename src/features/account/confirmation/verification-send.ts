import { Notifier, notifierProvider } from '../../../core/state/notifier';
import type { Ref } from '../../../core/state/provider';
import { effectiveLanguageTagProvider } from '../../../l10n/language';
import { asAuthFailure, type AuthFailure } from '../session/auth-failure';
import { authServiceProvider } from '../session/auth-service';
import { unconfirmedAddress } from '../session/auth-user';
import { sessionProvider } from '../session/session';

export type VerificationSendPhase = 'idle' | 'sending' | 'sent' | 'failed';

export interface VerificationSendState {
  readonly phase: VerificationSendPhase;
  readonly cooldownSeconds: number;
  /** Whether this user has got a mail before. */
  readonly wasSentOnce: boolean;
  readonly failure: AuthFailure | undefined;
  /** Where the last mail went. */
  readonly email: string | undefined;
}

/** The backend takes no second mail within this time. */
const COOLDOWN_SECONDS = 60;

/** Sends the confirmation mail again, and locks the button for a while. */
export class VerificationSendNotifier extends Notifier<VerificationSendState> {
  #timer: ReturnType<typeof setInterval> | undefined;

  protected build(ref: Ref): VerificationSendState {
    ref.watch(sessionProvider, (user) => user?.id); // Another user starts anew.
    ref.onDispose(() => clearInterval(this.#timer));
    return {
      phase: 'idle',
      cooldownSeconds: 0,
      wasSentOnce: false,
      failure: undefined,
      email: undefined,
    };
  }

  get canSend(): boolean {
    return this.state.phase !== 'sending' && this.state.cooldownSeconds === 0;
  }

  /** Without an address, to the one that the signed-in user still has to confirm. Never throws. */
  async send(email?: string): Promise<void> {
    if (!this.canSend) return;
    const user = this.ref.read(sessionProvider);
    const address = email ?? (user && unconfirmedAddress(user));
    this.state = {
      ...this.state,
      phase: 'sending',
      cooldownSeconds: 0,
      failure: undefined,
      email: address,
    };
    try {
      await this.ref
        .read(authServiceProvider)
        .resendVerification(email, this.ref.read(effectiveLanguageTagProvider));
      this.markSent(address);
    } catch (error) {
      this.#fail(asAuthFailure(error), address);
    }
  }

  /** For a mail that was sent elsewhere a moment ago. */
  markSent(email: string | undefined): void {
    this.state = {
      phase: 'sent',
      cooldownSeconds: 0,
      wasSentOnce: true,
      failure: undefined,
      email,
    };
    this.#startCooldown();
  }

  #fail(failure: AuthFailure, email: string | undefined): void {
    this.state = { ...this.state, phase: 'failed', cooldownSeconds: 0, failure, email };
    if (failure.kind === 'emailSendRateLimited') this.#startCooldown();
  }

  /** By the clock: a web view that slept has not counted the seconds. */
  #startCooldown(): void {
    clearInterval(this.#timer);
    if (this.ref.signal.aborted) return;
    const endsAt = Date.now() + COOLDOWN_SECONDS * 1000;
    this.state = { ...this.state, cooldownSeconds: COOLDOWN_SECONDS };
    this.#timer = setInterval(() => {
      const left = Math.max(0, Math.ceil((endsAt - Date.now()) / 1000));
      if (left === 0) clearInterval(this.#timer);
      this.state = { ...this.state, cooldownSeconds: left };
    }, 1000);
  }
}

export const verificationSendProvider = notifierProvider(
  'verificationSend',
  () => new VerificationSendNotifier(),
  { keepAlive: true },
);
