/** The box that a painting fills, in CSS pixels. */
export interface PaintBox {
  readonly width: number;
  readonly height: number;
  /** Device pixels for one CSS pixel. Only a filter must know: `blur()` counts device pixels. */
  readonly scale: number;
}

/** Draws one frame into a cleared canvas whose origin is the top left corner of the box. */
export type DrawFrame = (context: CanvasRenderingContext2D, value: number) => void;

/**
 * A painter prepares everything that depends on the box and the fields alone (shapes, gradients, blurred layers) and
 * gives the function that draws a frame. It runs again only when the box or a field has changed, so a frame costs no
 * more than what really moves. Fields are compared one by one, objects among them by identity.
 */
export type Painter<Fields> = (box: PaintBox, fields: Fields) => DrawFrame;

/** What moves a painting: seconds that pass, or any other number that changes with time. */
export interface PaintClock {
  /** The value for a frame at this time of the page's timeline, in milliseconds. */
  valueAt(time: number): number;
  isRunningAt(time: number): boolean;
  /** Calls back when the clock starts, stops or is set by hand, never while it runs. */
  listen(onChange: () => void): () => void;
}

/** The time of the current frame on the timeline that frames and animations share. */
export function frameTime(): number {
  return Number(document.timeline.currentTime ?? 0);
}

export function hasSameFields(first: object, second: object): boolean {
  const keys = Object.keys(first) as (keyof typeof first)[];
  return (
    keys.length === Object.keys(second).length &&
    keys.every((key) => Object.is(first[key], second[key]))
  );
}
