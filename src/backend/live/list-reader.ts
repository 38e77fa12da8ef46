import type { Row } from '../backend';
import {
  applyChange,
  dropRepeated,
  haveSameKeys,
  type RowChange,
  type RowSelection,
} from './table-rows';

/** 'keys': a row came or went. 'period': it was time, and nobody waits for it. */
type Reason = 'gap' | 'keys' | 'period';

export interface ListReaderOptions extends RowSelection {
  readonly periodMs?: number;
  readonly shouldReadOnKeyChange?: boolean;
  readonly keyPauseMs?: number;
  readonly isWanted?: () => boolean;
  read(signal: AbortSignal): Promise<readonly Row[]>;
  onRows(rows: readonly Row[]): void;
  onError(error: unknown): void;
}

interface Reading {
  readonly abort: AbortController;
  /** The answer may have been given before or after each of them. */
  readonly changes: RowChange[];
  reason: Reason;
  haveKeysChanged: boolean;
  isOutdated: boolean;
}

/** While a table changes faster than it can be read, its rows are still shown after this many readings. */
const MAX_READINGS_IN_A_ROW = 3;

/** Failed readings are tried again after 1, 2, 4 ... seconds, at most this long. */
const MAX_RETRY_MS = 8000;

/** A lost connection is mostly back within a second or two, and then all is read anyway. */
const GAP_PATIENCE_MS = 3000;

/** Some networks never let the live connection through; this is how often the rows are read there. */
const GAP_PERIOD_MS = 15_000;

/**
 * Keeps a list of rows true: it joins what was read with the changes that are told, and reads again when either may
 * lack something. At most one reading is under way.
 */
export class ListReader {
  readonly #options: ListReaderOptions;
  #rows: readonly Row[] | undefined;
  #reading: Reading | undefined;
  /** Changes were missed, and no answer has made up for them yet. */
  #isBehind = false;
  /** Nothing is told at present. */
  #isInGap = false;
  #readingsInARow = 0;
  #failures = 0;
  #period: ReturnType<typeof setInterval> | undefined;
  #retry: ReturnType<typeof setTimeout> | undefined;
  #pause: ReturnType<typeof setTimeout> | undefined;
  /** Keys changed during the pause. */
  #isUnchecked = false;

  constructor(options: ListReaderOptions) {
    this.#options = options;
  }

  start(): void {
    this.#read('gap');
    const { periodMs } = this.#options;
    if (periodMs !== undefined)
      this.#period = setInterval(() => this.#readPeriodically(), periodMs);
  }

  stop(): void {
    clearInterval(this.#period);
    clearTimeout(this.#retry);
    clearTimeout(this.#pause);
    this.#reading?.abort.abort();
    this.#reading = undefined;
  }

  /** Changes are missed from now on. Whether that is the end of the network shows the next reading. */
  beginGap(): void {
    this.#isInGap = true;
    if (this.#reading === undefined) this.#readLater(GAP_PATIENCE_MS);
    else this.#isBehind = true;
  }

  /** Changes may have been missed until now. */
  endGap(): void {
    this.#isInGap = false;
    // A late answer is dropped, unless it brings the very first rows: they are better than none.
    if (this.#reading !== undefined && this.#rows === undefined) this.#reading.isOutdated = true;
    else this.#read('gap');
  }

  change(change: RowChange): void {
    this.#reading?.changes.push(change);
    const former = this.#rows;
    if (former === undefined) return;
    const rows = applyChange(former, change, this.#options);
    if (rows === former) return;
    this.#rows = rows;
    if (!this.#mustReadAfter(former, rows)) this.#options.onRows(rows);
    else if (this.#reading === undefined && this.#pause === undefined) this.#read('keys');
    else if (this.#reading === undefined) {
      this.#isUnchecked = true;
      this.#options.onRows(rows);
    } else {
      this.#reading.haveKeysChanged = true;
      if (this.#reading.reason === 'period') this.#reading.reason = 'keys';
    }
  }

  #mustReadAfter(former: readonly Row[], rows: readonly Row[]): boolean {
    const { key, limit, shouldReadOnKeyChange = false } = this.#options;
    const wasFull = former.length === limit;
    // The row that follows the last one of a full list is not known.
    if (wasFull && rows.length < former.length) return true;
    if (!shouldReadOnKeyChange) return false;
    // Only in a full list one change can bring a row and push out another.
    return rows.length !== former.length || (wasFull && !haveSameKeys(former, rows, key));
  }

  get #isWanted(): boolean {
    return this.#options.isWanted?.() ?? true;
  }

  #readPeriodically(): void {
    // In a gap the rows have a pace of their own.
    const isFree = this.#rows !== undefined && this.#reading === undefined && !this.#isInGap;
    if (isFree && this.#isWanted) this.#read('period');
  }

  #readLater(delayMs: number): void {
    clearTimeout(this.#retry);
    this.#retry = setTimeout(() => {
      if (this.#isWanted) this.#read('gap');
      else this.#readLater(GAP_PERIOD_MS);
    }, delayMs);
  }

  #read(reason: Reason): void {
    if (reason === 'gap') this.#isBehind = true;
    this.#reading?.abort.abort();
    clearTimeout(this.#retry);
    this.#isUnchecked = false;
    const abort = new AbortController();
    const reading = { abort, reason, changes: [], haveKeysChanged: false, isOutdated: false };
    this.#reading = reading;
    this.#options.read(abort.signal).then(
      (rows) => this.#finish(reading, () => this.#accept(reading, rows)),
      (error: unknown) => this.#finish(reading, () => this.#fail(reading, error)),
    );
  }

  #finish(reading: Reading, end: () => void): void {
    if (this.#reading !== reading) return;
    this.#reading = undefined;
    end();
  }

  #accept(reading: Reading, answer: readonly Row[]): void {
    const { key } = this.#options;
    this.#failures = 0;
    this.#isBehind = false;
    const read = dropRepeated(answer, key);
    const rows = reading.changes.reduce(
      (list, change) => applyChange(list, change, this.#options),
      read,
    );
    this.#rows = rows;
    this.#readingsInARow++;
    const isTooOld = reading.haveKeysChanged && !haveSameKeys(read, rows, key);
    this.#startPause(isTooOld);
    if (isTooOld && this.#pause === undefined && this.#readingsInARow < MAX_READINGS_IN_A_ROW) {
      this.#read('keys');
      return;
    }
    this.#readingsInARow = 0;
    if (reading.isOutdated) this.#read('gap');
    else if (this.#isInGap) this.#readLater(this.#options.periodMs ?? GAP_PERIOD_MS);
    this.#options.onRows(rows);
  }

  #startPause(isUnchecked: boolean): void {
    const { keyPauseMs } = this.#options;
    if (keyPauseMs === undefined) return;
    this.#isUnchecked = isUnchecked;
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => {
      this.#pause = undefined;
      if (this.#isUnchecked && this.#reading === undefined) this.#read('keys');
    }, keyPauseMs);
  }

  #fail({ reason }: Reading, error: unknown): void {
    this.#readingsInARow = 0;
    if (this.#isBehind) {
      this.#readLater(Math.min(1000 * 2 ** this.#failures++, MAX_RETRY_MS));
      this.#options.onError(error);
    } else if (reason === 'keys' && this.#rows !== undefined) {
      // The changes themselves are good enough.
      this.#options.onRows(this.#rows);
    }
  }
}
