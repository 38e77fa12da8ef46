import { Notifier, notifierProvider } from '../state/notifier';
import type { Ref } from '../state/provider';

/**
 * A view that has taken over the back button and the whole screen, such as the player in full screen. The state is true
 * while there is one.
 */
export class ShellBackHandlerNotifier extends Notifier<boolean> {
  #handler: (() => void) | undefined;
  #restore: (() => void) | undefined;

  protected build(ref: Ref): boolean {
    ref.onDispose(() => {
      this.#restore?.();
      this.#handler = undefined;
      this.#restore = undefined;
    });
    return false;
  }

  /** `restore` brings back the screen's normal state should the view end without giving back the button. */
  takeOver(handler: () => void, restore: () => void): void {
    this.#handler = handler;
    this.#restore = restore;
    this.state = true;
  }

  giveBack(): void {
    const restore = this.#restore;
    this.#handler = undefined;
    this.#restore = undefined;
    if (!this.state) return;
    this.state = false;
    restore?.();
  }

  /** Whether the view handled the press. */
  handleBack(): boolean {
    if (!this.state || this.#handler === undefined) return false;
    this.#handler();
    return true;
  }
}

export const shellBackHandlerProvider = notifierProvider(
  'shellBackHandler',
  () => new ShellBackHandlerNotifier(),
  { keepAlive: true },
);
