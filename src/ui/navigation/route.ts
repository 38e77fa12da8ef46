import type { ReactNode } from 'react';

export type RouteKind = 'page' | 'sheet' | 'dialog';

/**
 * 'leaving': already closed for the app, and only drawn until its animation is over. 'replaced': closed too, and drawn
 * until the one in its place has covered it.
 */
export type RoutePhase = 'entering' | 'resting' | 'leaving' | 'replaced';

export interface RouteOptions {
  /** 'page' when missing. */
  readonly kind?: RouteKind;
  /** What a screen reader calls a sheet or dialog. */
  readonly label?: string;
  /** Whether a tap outside closes a sheet or dialog, and a pull closes a sheet. True when missing. */
  readonly isDismissible?: boolean;
}

/** Refuses the back button for as long as canPop is false, and hears of each refused press. */
export interface BackGuard {
  canPop(): boolean;
  onRefused(): void;
}

let lastId = 0;

/** Something that was opened on top of the first page of a stack, or that first page itself. */
export class Route {
  /** Routes come and go beneath others, so their place in the stack names none of them. */
  readonly id = ++lastId;
  readonly content: ReactNode;
  readonly kind: RouteKind;
  readonly label: string | undefined;
  readonly isDismissible: boolean;
  /** Resolves when the route is closed, with what it was closed with. */
  readonly result: Promise<unknown>;
  readonly #resolve: (result: unknown) => void;
  readonly #guards = new Set<BackGuard>();
  /** What the page has opened inside itself, the newest last. */
  readonly #historyEntries: (() => void)[] = [];

  constructor(
    content: ReactNode,
    { kind = 'page', label, isDismissible = true }: RouteOptions = {},
  ) {
    this.content = content;
    this.kind = kind;
    this.label = label;
    this.isDismissible = isDismissible;
    const { promise, resolve } = withResolvers<unknown>();
    this.result = promise;
    this.#resolve = resolve;
  }

  get hasHistoryEntries(): boolean {
    return this.#historyEntries.length > 0;
  }

  /** Hangs an entry on the page that the next back uses up: an open emoji panel, a selection. */
  addHistoryEntry(onBack: () => void): () => void {
    const entry = (): void => onBack(); // Its own object, as the same function may come twice.
    this.#historyEntries.push(entry);
    return () => {
      const index = this.#historyEntries.indexOf(entry);
      if (index >= 0) this.#historyEntries.splice(index, 1);
    };
  }

  useUpHistoryEntry(): boolean {
    const onBack = this.#historyEntries.pop();
    onBack?.();
    return onBack !== undefined;
  }

  addGuard(guard: BackGuard): () => void {
    this.#guards.add(guard);
    return () => void this.#guards.delete(guard);
  }

  /** Whether something on the page kept the press for itself. */
  refusesBack(): boolean {
    const refusing = [...this.#guards].filter((guard) => !guard.canPop());
    for (const guard of refusing) guard.onRefused();
    return refusing.length > 0;
  }

  /** @internal */
  complete(result: unknown): void {
    this.#resolve(result);
  }
}

function withResolvers<Value>(): {
  promise: Promise<Value>;
  resolve: (value: Value) => void;
} {
  let resolve!: (value: Value) => void;
  const promise = new Promise<Value>((settle) => (resolve = settle));
  return { promise, resolve };
}
