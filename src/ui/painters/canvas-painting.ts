import { watchCanvasSize } from './canvas-size';
import { onEachFrame } from './frame-loop';
import { measureBox, paintFrame, type CanvasSize } from './paint-frame';
import { frameTime, hasSameFields, type DrawFrame, type PaintClock, type Painter } from './painter';
import { watchPresence } from './presence';

export interface Painting<Fields extends object> {
  readonly painter: Painter<Fields>;
  readonly fields: Fields;
  readonly clock: PaintClock | undefined;
  /** How far the picture reaches over its box on every side. */
  readonly outset: number;
}

/**
 * Keeps one canvas painted, in device pixels. It draws again only when the painting or its size has changed, or while a
 * running clock moves it; nothing at all happens while it can't be seen.
 */
export class CanvasPainting<Fields extends object> {
  readonly #canvas: HTMLCanvasElement;
  readonly #context: CanvasRenderingContext2D;
  readonly #stopWatching: readonly (() => void)[];
  #painting: Painting<Fields> | undefined;
  #draw: DrawFrame | undefined;
  /** Size of the canvas on the page; the box is smaller by the outset on each side. */
  #size: CanvasSize = { width: 0, height: 0, pixelWidth: 0, pixelHeight: 0 };
  /** Until the first report a canvas counts as seen: a picture must be there in the frame that shows its box. */
  #isSeen = true;
  #isOutdated = false;
  #stopClock: (() => void) | undefined;
  #stopFrames: (() => void) | undefined;

  constructor(canvas: HTMLCanvasElement, isSoft: boolean) {
    this.#canvas = canvas;
    this.#context = canvas.getContext('2d')!;
    this.#stopWatching = [
      watchCanvasSize(canvas, isSoft, (size) => this.#resize(size)),
      watchPresence(canvas, (presence) => {
        this.#isSeen = presence === 'seen';
        this.#refresh();
      }),
    ];
  }

  show(next: Painting<Fields>): void {
    const previous = this.#painting;
    this.#painting = next;
    if (next.clock !== previous?.clock) {
      this.#stopClock?.();
      this.#stopClock = next.clock?.listen(() => {
        this.#isOutdated = true;
        this.#refresh();
      });
    } else if (
      next.painter === previous?.painter &&
      next.outset === previous.outset &&
      hasSameFields(next.fields, previous.fields)
    ) {
      return;
    }
    this.#draw = undefined;
    this.#isOutdated = true;
    this.#refresh();
  }

  dispose(): void {
    this.#stopFrames?.();
    this.#stopClock?.();
    for (const stop of this.#stopWatching) stop();
  }

  #resize(size: CanvasSize): void {
    this.#canvas.width = size.pixelWidth;
    this.#canvas.height = size.pixelHeight;
    this.#size = size;
    this.#draw = undefined;
    // A new size empties the canvas, and a box that has just come into view hasn't been reported as seen yet.
    this.#paint(frameTime());
    this.#refresh();
  }

  /** Draws what has changed and joins or leaves the frame loop. */
  #refresh(): void {
    if (this.#isSeen && this.#isOutdated) this.#paint(frameTime());
    if (this.#isSeen && this.#draw !== undefined && this.#isMovingAt(frameTime())) {
      this.#stopFrames ??= onEachFrame((time) => {
        this.#paint(time);
        if (!this.#isMovingAt(time)) this.#refresh();
      });
    } else {
      this.#stopFrames?.();
      this.#stopFrames = undefined;
    }
  }

  #isMovingAt(time: number): boolean {
    return this.#painting?.clock?.isRunningAt(time) ?? false;
  }

  #paint(time: number): void {
    if (this.#painting === undefined) return;
    const { painter, fields, clock, outset } = this.#painting;
    const box = measureBox(this.#size, outset);
    if (box.width <= 0 || box.height <= 0) return;

    this.#isOutdated = false;
    this.#draw ??= painter(box, fields);
    paintFrame(this.#context, this.#size, outset, this.#draw, clock?.valueAt(time) ?? 0);
  }
}
