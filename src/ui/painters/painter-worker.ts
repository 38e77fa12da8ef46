/*
 * Paints canvases that the page has handed over, away from its main thread. Each message names a
 * target by its id and ends the frames of its former painting before it removes, empties or
 * repaints it. A painting without a start time is drawn once; one with a start time joins the
 * shared frame loop until its duration is over.
 */
import { paintEntranceSweep } from './entrance-sweep';
import { onEachFrame } from './frame-loop';
import { measureBox, paintFrame } from './paint-frame';
import type { Painter } from './painter';
import { paintTurningLight } from './turning-light';
import type { WorkerMessage, WorkerPainting } from './worker-painting';

const painters = { entranceSweep: paintEntranceSweep, turningLight: paintTurningLight };
export type WorkerPainters = typeof painters;

interface Target {
  readonly canvas: OffscreenCanvas;
  stopFrames: (() => void) | undefined;
}

const targets = new Map<number, Target>();

addEventListener('message', ({ data }: MessageEvent<WorkerMessage>) => {
  const { id, canvas, painting } = data;
  // The canvas is kept under its id, so later messages can leave it out.
  if (canvas !== undefined) targets.set(id, { canvas, stopFrames: undefined });
  const target = targets.get(id);
  // One that was never seen is gone before its canvas came.
  if (target === undefined) return;
  target.stopFrames?.();
  target.stopFrames = undefined;
  if (painting === 'gone') targets.delete(id);
  else if (painting === 'empty') empty(target);
  else show(target, painting);
});

function show(target: Target, painting: WorkerPainting): void {
  const { size, outset, stillValue, startedAt, duration } = painting;
  const box = measureBox(size, outset);
  // A box without an area leaves the last picture as it was, though its frames have already been
  // stopped.
  if (box.width <= 0 || box.height <= 0) return;

  const context = resize(target, size.pixelWidth, size.pixelHeight);
  const draw = (painters[painting.painter] as Painter<object>)(box, painting.fields);
  if (startedAt === undefined) {
    paintFrame(context, size, outset, draw, stillValue);
    return;
  }
  target.stopFrames = onEachFrame(() => {
    // Page and worker count performance.now() from different origins. Adding timeOrigin gives a
    // time since the epoch, which startedAt has to be as well.
    const seconds = (performance.timeOrigin + performance.now() - startedAt) / 1000;
    if (seconds < duration) {
      paintFrame(context, size, outset, draw, seconds);
    } else {
      target.stopFrames?.();
      empty(target);
    }
  });
}

function empty(target: Target): void {
  // Only a canvas into which something is drawn gives its last picture back.
  resize(target, 1, 1).clearRect(0, 0, 1, 1);
}

/**
 * Setting the width or height clears a canvas and resets its context, even when the number stays
 * the same.
 */
function resize({ canvas }: Target, width: number, height: number): CanvasRenderingContext2D {
  canvas.width = width;
  canvas.height = height;
  // It lacks nothing that painters use.
  return canvas.getContext('2d') as unknown as CanvasRenderingContext2D;
}
