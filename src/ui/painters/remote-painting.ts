import { watchCanvasSize } from './canvas-size';
import type { CanvasSize } from './paint-frame';
import { frameTime, hasSameFields, type PaintClock } from './painter';
import { watchPresence, type Presence } from './presence';
import type { WorkerMessage, WorkerPainterName } from './worker-painting';

export interface RemoteView {
  readonly painter: WorkerPainterName;
  readonly fields: object;
  readonly clock: PaintClock;
  readonly outset: number;
  readonly duration: number;
}

/** One for all paintings. It is kept, as a new one would be late for the next of them. */
let worker: Worker | undefined;
let lastId = 0;

/** The page's end of a painting that the worker draws: it tells of every change, and nothing while the clock runs. */
export class RemotePainting {
  readonly #id = ++lastId;
  readonly #stopWatching: readonly (() => void)[];
  /** Until the worker has it. */
  #canvas: OffscreenCanvas | undefined;
  #view: RemoteView | undefined;
  #size: CanvasSize | undefined;
  #presence: Presence = 'away';
  #stopClock: (() => void) | undefined;

  constructor(canvas: HTMLCanvasElement, isSoft: boolean) {
    worker ??= new Worker(new URL('./painter-worker.ts', import.meta.url), { type: 'module' });
    this.#canvas = canvas.transferControlToOffscreen();
    this.#stopWatching = [
      watchCanvasSize(canvas, isSoft, (size) => {
        this.#size = size;
        this.#update();
      }),
      watchPresence(canvas, (presence) => {
        this.#presence = presence;
        this.#update();
      }),
    ];
  }

  show(next: RemoteView): void {
    const previous = this.#view;
    this.#view = next;
    if (next.clock !== previous?.clock) {
      this.#stopClock?.();
      this.#stopClock = next.clock.listen(() => this.#update());
    } else if (
      hasSameFields(next.fields, previous.fields) &&
      hasSameFields({ ...next, fields: undefined }, { ...previous, fields: undefined })
    ) {
      return;
    }
    this.#update();
  }

  dispose(): void {
    this.#stopClock?.();
    for (const stop of this.#stopWatching) stop();
    this.#send('gone');
  }

  #update(): void {
    if (this.#view === undefined || this.#size === undefined) return;
    const { clock, ...view } = this.#view;
    const now = frameTime();
    const stillValue = clock.valueAt(now);
    const isMoving = this.#presence === 'seen' && clock.isRunningAt(now);
    // What only passes by isn't there while it rests.
    if (this.#presence === 'away' || (!isMoving && view.duration < Infinity)) {
      this.#send('empty');
      return;
    }
    const startedAt = isMoving ? performance.timeOrigin + now - stillValue * 1000 : undefined;
    this.#send({ ...view, size: this.#size, stillValue, startedAt });
  }

  #send(painting: WorkerMessage['painting']): void {
    // The worker needs no canvas before there is something to draw.
    const canvas = typeof painting === 'object' ? this.#canvas : undefined;
    const message: WorkerMessage = { id: this.#id, canvas, painting };
    worker!.postMessage(message, canvas === undefined ? [] : [canvas]);
    if (canvas !== undefined) this.#canvas = undefined;
  }
}
