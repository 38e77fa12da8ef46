import type { Page } from 'playwright';

export interface BenchContext {
  /** The address of the built app. */
  readonly url: string;
  /** A page of a phone on which nobody has used the app yet, as slow as an ordinary phone. */
  openFreshPage(): Promise<Page>;
  /** The same for a phone with a signed-in user who has used the app before. */
  openUsedPage(): Promise<Page>;
}

/** One figure with its limit. Each area adds its own. */
export interface Measure {
  readonly name: string;
  readonly unit: 'KB' | 'ms';
  readonly budget: number;
  readonly measure: (context: BenchContext) => Promise<number>;
}

export const median = (values: readonly number[]): number =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
