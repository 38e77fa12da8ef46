import { Notifier, notifierProvider } from '../../../core/state/notifier';

export interface EmailConfirmedSignal {
  /** How many confirmations were noticed since the start. */
  readonly count: number;
  /** Whether the newest one has not been told to the user yet. */
  readonly isConfirmed: boolean;
}

/** Says that the user's address was confirmed, to whoever shows it first. */
export class EmailConfirmedSignalNotifier extends Notifier<EmailConfirmedSignal> {
  protected build(): EmailConfirmedSignal {
    return { count: 0, isConfirmed: false };
  }

  bump(): void {
    this.state = { count: this.state.count + 1, isConfirmed: true };
  }

  consume(): void {
    if (this.state.isConfirmed) this.state = { ...this.state, isConfirmed: false };
  }
}

export const emailConfirmedSignalProvider = notifierProvider(
  'emailConfirmedSignal',
  () => new EmailConfirmedSignalNotifier(),
  { keepAlive: true },
);
