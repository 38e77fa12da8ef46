import type { CanvasSize } from './paint-frame';
import type { WorkerPainters } from './painter-worker';

export type WorkerPainterName = keyof WorkerPainters;
export type WorkerFields<Name extends WorkerPainterName> = Parameters<WorkerPainters[Name]>[1];

/** All that the worker must know to draw a painting, until the next message about it. */
export interface WorkerPainting {
  readonly painter: WorkerPainterName;
  readonly fields: object;
  readonly size: CanvasSize;
  readonly outset: number;
  /** The value of the clock, if it stands still. */
  readonly stillValue: number;
  /** When the clock was at 0, if it runs: milliseconds since 1970, as page and worker count from different times. */
  readonly startedAt: number | undefined;
  /** Seconds after which nothing is left to be seen. */
  readonly duration: number;
}

export interface WorkerMessage {
  readonly id: number;
  /** Comes with the first message about a painting. */
  readonly canvas?: OffscreenCanvas | undefined;
  /** An empty canvas takes no memory, one that has left the page never comes back. */
  readonly painting: WorkerPainting | 'empty' | 'gone';
}
