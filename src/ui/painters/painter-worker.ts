import { paintEntranceSweep } from './entrance-sweep';
import { onEachFrame } from './frame-loop';
import { measureBox, paintFrame } from './paint-frame';
import type { DrawFrame, Painter } from './painter';
import { paintTurningLight } from './turning-light';
import type { WorkerMessage, WorkerPainting } from './worker-painting';

const painters = { entranceSweep: paintEntranceSweep, turningLight: paintTurningLight };
export type WorkerPainters = typeof painters;

interface Shown {
  readonly canvas: OffscreenCanvas;
  stopFrames: (() => void) | undefined;
}

const shown = new Map<number, Shown>();

addEventListener('message', ({ data }: MessageEvent<WorkerMessage>) => {
  const { id, canvas, painting } = data;
  if (canvas !== undefined) shown.set(id, { canvas, stopFrames: undefined });
  const target = shown.get(id);
  // One that was never laid out is gone before its canvas came.
  if (target === undefined) return;
  target.stopFrames?.();
  target.stopFrames = undefined;
  if (painting === undefined) shown.delete(id);
  else show(target, painting);
});

function show(target: Shown, painting: WorkerPainting): void {
  const { size, outset, stillValue, startedAt, duration } = painting;
  const box = measureBox(size, outset);
  if (box.width <= 0 || box.height <= 0) return;

  const { canvas } = target;
  canvas.width = size.pixelWidth;
  canvas.height = size.pixelHeight;
  // It lacks nothing that painters use.
  const context = canvas.getContext('2d') as unknown as CanvasRenderingContext2D;
  const draw: DrawFrame = (painters[painting.painter] as Painter<object>)(box, painting.fields);
  if (startedAt === undefined) {
    paintFrame(context, size, outset, draw, stillValue);
    return;
  }
  target.stopFrames = onEachFrame(() => {
    const seconds = (performance.timeOrigin + performance.now() - startedAt) / 1000;
    paintFrame(context, size, outset, draw, seconds);
    if (seconds >= duration) target.stopFrames?.();
  });
}
