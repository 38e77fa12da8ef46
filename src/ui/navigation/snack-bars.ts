import type { ReactNode } from 'react';
import { provider } from '../../core/state/provider';
import { Emitter } from '../../core/stream';
import type { AppLocalizations } from '../../l10n/catalogs';

export const SNACK_BAR_MS = 4000;
/** For messages with an action, which takes time to decide on. */
export const LONG_SNACK_BAR_MS = 10_000;

/** Whoever waits longer than a minute for a message has forgotten what it is about, so the oldest give way. */
const MAX_WAITING = 6;

export interface SnackBar {
  /** Asked anew in each rendering, so that the message follows a change of language. */
  message(texts: AppLocalizations): ReactNode;
  readonly durationMs?: number;
  readonly action?: {
    label(texts: AppLocalizations): string;
    run(): void;
  };
}

export interface ShownSnackBar extends SnackBar {
  readonly id: number;
}

/** Short messages at the bottom of the screen, one after another. Anybody may send one, in a component or not. */
export class SnackBars {
  #queue: readonly ShownSnackBar[] = [];
  #lastId = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;
  readonly #changes = new Emitter<void>();

  /** Whether a view is there to show them. */
  get isAttached(): boolean {
    return this.#changes.hasListeners;
  }

  get current(): ShownSnackBar | undefined {
    return this.#queue[0];
  }

  readonly subscribe = (onChange: () => void): (() => void) => this.#changes.listen(onChange);

  show(snackBar: SnackBar): void {
    const waiting = this.#queue.slice(1).slice(1 - MAX_WAITING);
    this.#set([...this.#queue.slice(0, 1), ...waiting, { ...snackBar, id: ++this.#lastId }]);
  }

  /** Goes on with the next one that waits. */
  hideCurrent(): void {
    this.#set(this.#queue.slice(1));
  }

  /** For a message that makes the current one pointless. */
  replaceCurrent(snackBar: SnackBar): void {
    this.#set([{ ...snackBar, id: ++this.#lastId }, ...this.#queue.slice(1)]);
  }

  #set(queue: readonly ShownSnackBar[]): void {
    const before = this.current;
    this.#queue = queue;
    const now = this.current;
    if (now !== before) {
      clearTimeout(this.#timer);
      if (now !== undefined)
        this.#timer = setTimeout(() => this.hideCurrent(), now.durationMs ?? SNACK_BAR_MS);
    }
    this.#changes.emit();
  }
}

/** One queue for each page: the app has its own, and so has the room panel. */
export const snackBarsProvider = provider('snackBars', () => new SnackBars(), { keepAlive: true });
