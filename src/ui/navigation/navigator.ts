import type { ReactNode } from 'react';
import { Emitter } from '../../core/stream';
import { Route, type RouteKind, type RouteOptions, type RoutePhase } from './route';

export interface RouteEntry {
  readonly route: Route;
  readonly phase: RoutePhase;
  /** Whether its way in is over. One that is closed before never arrives. */
  readonly hasArrived: boolean;
}

/** Whether the app still counts on the route, rather than only drawing its end. */
export function isOpen({ phase }: RouteEntry): boolean {
  return phase === 'entering' || phase === 'resting';
}

/** How long a route takes to come or go. The style sheet draws it in the same time. */
export const TRANSITION_MS: Readonly<Record<RouteKind, number>> = {
  page: 280,
  sheet: 260,
  dialog: 180,
};

/** A stack of routes over a first page that always stays. */
export class Navigator {
  /** The page beneath all others, drawn by whoever shows the stack. */
  readonly first = new Route(undefined);
  #entries: readonly RouteEntry[] = [];
  readonly #changes = new Emitter<void>();
  #hasMotion = true;

  /** Everything above the first page that is still drawn. */
  get entries(): readonly RouteEntry[] {
    return this.#entries;
  }

  get top(): Route {
    return this.#open.at(-1)?.route ?? this.first;
  }

  /** Whether a pop would do something: close a route, or use up what the top page has opened in itself. */
  get canPop(): boolean {
    return this.#open.length > 0 || this.top.hasHistoryEntries;
  }

  get #open(): readonly RouteEntry[] {
    return this.#entries.filter(isOpen);
  }

  readonly subscribe = (onChange: () => void): (() => void) => this.#changes.listen(onChange);

  /** By the user's wish, which the view knows. */
  setMotion(hasMotion: boolean): void {
    this.#hasMotion = hasMotion;
  }

  /** Shows the content on top, and gives what it is closed with; undefined when it was simply left. */
  push<Result>(content: ReactNode, options?: RouteOptions): Promise<Result | undefined> {
    const route = new Route(content, options);
    this.#set([...this.#entries, { route, phase: 'entering', hasArrived: false }]);
    this.#afterTransition(route, () => this.#arrive(route));
    return route.result as Promise<Result | undefined>;
  }

  /** Puts the content in the place of the top route, which goes without a movement of its own. */
  replace<Result>(content: ReactNode, options?: RouteOptions): Promise<Result | undefined> {
    const replaced = this.top;
    const result = this.push<Result>(content, options);
    if (replaced === this.first) return result;
    this.#set(
      this.#entries.map((entry) =>
        entry.route === replaced ? { ...entry, phase: 'replaced' } : entry,
      ),
    );
    this.#afterTransition(this.top, () => this.#remove(replaced));
    replaced.complete(undefined);
    return result;
  }

  /** Uses up what the top page has opened in itself, else closes it. */
  pop(result?: unknown): boolean {
    const { top } = this;
    if (top.useUpHistoryEntry()) return true;
    if (top === this.first) return false;
    this.close(top, result);
    return true;
  }

  /** Like pop, for a press of the back button, which a page may refuse. False: nothing here wanted it. */
  handleBack(): boolean {
    return this.top.refusesBack() || this.pop();
  }

  popToFirst(): void {
    const lowest = this.#open[0];
    if (lowest !== undefined) this.closeWithAllAbove(lowest.route);
  }

  /** Closes this route, wherever it stands in the stack. */
  close(route: Route, result?: unknown): void {
    this.#leave([route], result);
  }

  closeWithAllAbove(route: Route, result?: unknown): void {
    const open = this.#open.map((entry) => entry.route);
    const index = open.indexOf(route);
    if (index < 0) return;
    this.#leave(open.slice(index), result);
  }

  /** Whether the route still stands in the stack, covered or not. */
  isOpen(route: Route): boolean {
    return route === this.first || this.#open.some((entry) => entry.route === route);
  }

  isOnTop(route: Route): boolean {
    return this.top === route;
  }

  /** Only the uppermost route is seen leaving; those beneath it are gone at once. */
  #leave(routes: readonly Route[], result: unknown): void {
    const leaving = routes.filter((route) => route !== this.first && this.isOpen(route));
    const last = leaving.at(-1);
    if (last === undefined) return;
    const wasOnTop = last === this.top;
    const gone = wasOnTop ? leaving.slice(0, -1) : leaving;
    this.#set(
      this.#entries
        // What a leaving route had replaced must not show beneath it.
        .filter(({ route, phase }) => !gone.includes(route) && phase !== 'replaced')
        .map((entry) => (entry.route === last ? { ...entry, phase: 'leaving' } : entry)),
    );
    if (wasOnTop) this.#afterTransition(last, () => this.#remove(last));
    for (const route of leaving) route.complete(route === leaving[0] ? result : undefined);
  }

  #remove(route: Route): void {
    this.#set(this.#entries.filter((entry) => entry.route !== route));
  }

  #arrive(route: Route): void {
    this.#set(
      this.#entries.map((entry) =>
        entry.route === route && entry.phase === 'entering'
          ? { route, phase: 'resting', hasArrived: true }
          : entry,
      ),
    );
  }

  /** By a timer of our own: a hidden tab draws no animation, and would never tell of its end. */
  #afterTransition(route: Route, run: () => void): void {
    if (this.#hasMotion) setTimeout(run, TRANSITION_MS[route.kind]);
    else run();
  }

  #set(entries: readonly RouteEntry[]): void {
    this.#entries = entries;
    this.#changes.emit();
  }
}
