import type { PostgrestClient } from '@supabase/postgrest-js';
import { provider } from '../core/state/provider';
import type { Auth } from './auth/auth';
import type { LiveLists } from './live/live-list';
import type { Topics } from './live/topics';

export type Row = Readonly<Record<string, unknown>>;

/** The client's tables, to build one query with: `tables.from('rooms').select('*').eq('room_id', id)`. */
export type Tables = Pick<PostgrestClient, 'from' | 'schema'>;

export interface QueryAnswer {
  readonly data: unknown;
  readonly error: unknown;
  readonly status: number;
}

export interface CallOptions {
  /** Ends the waiting with a TimeoutError. */
  readonly timeoutMs?: number;
  readonly signal?: AbortSignal;
  /** 'public' when missing. */
  readonly schema?: string;
}

/**
 * The hosted backend as the app sees it. Every call throws one of the errors of errors.ts, at once when the phone is
 * offline, or a TimeoutError. Nothing is repeated behind the caller's back, except what was refused for an expired token.
 */
export interface Backend {
  readonly auth: Auth;
  readonly liveLists: LiveLists;
  readonly topics: Topics;
  /** The rows that a query gives; none after a write that asked for none. */
  query(
    build: (tables: Tables) => PromiseLike<QueryAnswer>,
    options?: Omit<CallOptions, 'schema'>,
  ): Promise<readonly Row[]>;
  /** A database function's answer; undefined when it has none. */
  call(name: string, parameters?: Row, options?: CallOptions): Promise<unknown>;
  /** An edge function's JSON answer. */
  invoke(name: string, body: Row, options?: Omit<CallOptions, 'schema'>): Promise<unknown>;
  publicFileUrl(bucket: string, path: string): string;
}

/** The app's start replaces it by `provideBackend`, once the address and the key are known. */
export const backendProvider = provider(
  'backend',
  (): Backend => {
    throw new Error('The backend is not connected yet');
  },
  { keepAlive: true },
);
