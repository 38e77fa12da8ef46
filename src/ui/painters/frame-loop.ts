type FrameCallback = (time: number) => void;

const callbacks = new Set<FrameCallback>();
let request: number | undefined;

/** Calls back on every frame until the returned function is called. All share one request; with none left, it ends. */
export function onEachFrame(callback: FrameCallback): () => void {
  callbacks.add(callback);
  request ??= requestAnimationFrame(runFrame);
  return () => {
    callbacks.delete(callback);
    if (callbacks.size > 0 || request === undefined) return;
    cancelAnimationFrame(request);
    request = undefined;
  };
}

function runFrame(time: number): void {
  request = requestAnimationFrame(runFrame);
  for (const callback of callbacks) callback(time);
}
