import { watchCanvasSize } from './canvas-size';
import type { CanvasSize } from './paint-frame';
import { frameTime, hasSameFields, type PaintClock } from './painter';
import { watchPresence } from './presence';
import type { WorkerMessage, WorkerPainterName } from './worker-painting';

export interface RemoteView {
  readonly painter: WorkerPainterName;
  readonly fields: object;
  readonly clock: PaintClock;
  readonly outset: number;
  readonly duration: number;
}

/** One for all paintings. It is kept, as it would take longer to start it again than they are away. */
let worker: Worker | undefined;
let lastId = 0;

/** The page's end of a painting that the worker draws: tells it of every change, and of nothing while it runs. */
export class RemotePainting {
  readonly #id = ++lastId;
  readonly #stopWatching: readonly (() => void)[];
  /** Until the worker has it. */
  #canvas: OffscreenCanvas | undefined;
  #view: RemoteView | undefined;
  #size: CanvasSize | undefined;
  #isSeen = true;
  #stopClock: (() => void) | undefined;

  constructor(canvas: HTMLCanvasElement, isSoft: boolean) {
    worker ??= new Worker(new URL('./painter-worker.ts', import.meta.url), { type: 'module' });
    this.#canvas = canvas.transferControlToOffscreen();
    this.#stopWatching = [
      watchCanvasSize(canvas, isSoft, (size) => {
        this.#size = size;
        this.#send();
      }),
      watchPresence(canvas, (presence) => {
        const isSeen = presence === 'seen';
        if (isSeen === this.#isSeen) return;
        this.#isSeen = isSeen;
        this.#send();
      }),
    ];
  }

  show(next: RemoteView): void {
    const previous = this.#view;
    this.#view = next;
    if (next.clock !== previous?.clock) {
      this.#stopClock?.();
      this.#stopClock = next.clock.listen(() => this.#send());
    }
    const { fields, ...rest } = next;
    if (
      previous === undefined ||
      !hasSameFields(fields, previous.fields) ||
      !hasSameFields({ ...rest, fields: undefined }, { ...previous, fields: undefined })
    )
      this.#send();
  }

  dispose(): void {
    this.#stopClock?.();
    for (const stop of this.#stopWatching) stop();
    send({ id: this.#id });
  }

  #send(): void {
    if (this.#view === undefined || this.#size === undefined) return;
    const { clock, ...view } = this.#view;
    const now = frameTime();
    const value = clock.valueAt(now);
    const isMoving = this.#isSeen && clock.isRunningAt(now);
    const startedAt = isMoving ? performance.timeOrigin + now - value * 1000 : undefined;
    const painting = { ...view, size: this.#size, stillValue: value, startedAt };
    send({ id: this.#id, canvas: this.#canvas, painting });
    this.#canvas = undefined;
  }
}

function send(message: WorkerMessage): void {
  worker!.postMessage(message, message.canvas === undefined ? [] : [message.canvas]);
}
