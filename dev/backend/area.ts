import type { Clock } from './clock.ts';
import type { FileStorage } from './storage.ts';
import type { Change, Row, Store } from './store.ts';

/** What one feature of the app needs of the backend. */
export interface BackendArea {
  readonly name: string;
  readonly tables?: readonly Table[];
  /** Database functions for people who are signed in; outside the schema 'public' with the schema in front. */
  readonly functions?: FunctionsByName;
  /** Database functions that also answer without a session. */
  readonly openFunctions?: FunctionsByName;
  readonly edgeFunctions?: FunctionsByName;
  /** Who may join and use private topics. A topic that no rule names is closed. */
  readonly topics?: readonly TopicRule[];
  readonly jobs?: readonly Job[];
  /** What tests and the development page can do in this area, under /_dev/. */
  readonly switches?: Readonly<Record<string, (body: Row, context: Context) => unknown>>;
  /** What follows from a change of any table, in the same transaction. */
  onChange?(change: Change, context: Context): void;
  seed?(context: Context): void;
}

/**
 * A table with its access rights. Reading leaves out the rows that the caller may not see. A table without rules for
 * writing is only written by functions and jobs.
 */
export interface Table<R extends object = Row> {
  /** Outside the schema 'public' with the schema in front, as in 'auth.users'. */
  readonly name: string;
  readonly key: readonly string[];
  /** Columns in which no value comes twice. */
  readonly unique?: readonly string[];
  /** A row with every column and what stands there when nothing else is given. */
  blank(now: string): R;
  /** Missing: nobody reads it from outside, as if it didn't exist. */
  mayRead?(row: R, call: Call): boolean;
  /** The row to be stored for what the app sent. Throws a Refusal to say no. */
  insert?(sent: Row, call: Call): Partial<R>;
  update?(row: R, sent: Row, call: Call): Partial<R>;
  mayRemove?(row: R, call: Call): boolean;
}

/** What every part of the backend works with. */
export interface Context {
  readonly store: Store;
  readonly clock: Clock;
  readonly files: FileStorage;
  readonly settings: Settings;
  /** Sends to everybody on the topic, as the server. */
  broadcast(topic: string, event: string, payload: unknown): void;
}

/** What tests and the development page can turn while the backend runs. */
export interface Settings {
  tokenLifetimeSeconds: number;
  /** Where callers seem to be, in two letters. */
  country: string | null;
  /** How often simulated players come, go and play. */
  changesPerSecond: number;
}

export interface Caller {
  /** From the token alone; undefined without a session. */
  readonly userId: string | undefined;
  readonly sessionId: string | undefined;
}

/** Without a session. */
export const NOBODY: Caller = { userId: undefined, sessionId: undefined };

export interface Call extends Context, Caller {}

/** Gets the named parameters. Throws a Refusal to say no; all that it wrote is undone then. */
export type BackendFunction = (parameters: Row, call: Call) => unknown;

export type FunctionsByName = Readonly<Record<string, BackendFunction>>;

export interface TopicRule {
  readonly pattern: RegExp;
  mayJoin(match: RegExpExecArray, call: Call): boolean;
  maySend?(match: RegExpExecArray, call: Call): boolean;
}

export interface Job {
  readonly everySeconds: number;
  run(context: Context): void;
}

/** Rights that most tables share. */
export const isSignedIn = (_row: unknown, call: Caller): boolean => call.userId !== undefined;

export const isOwnRow = (row: { readonly user_id: string }, call: Caller): boolean =>
  row.user_id === call.userId;
