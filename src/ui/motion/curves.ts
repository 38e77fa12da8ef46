/** Progress from 0 to 1, bent. */
export type Curve = (progress: number) => number;

/** A cubic curve by its two control points, for what JavaScript moves. `theme.css` names the same ones for styles. */
export function cubicCurve(x1: number, y1: number, x2: number, y2: number): Curve {
  return (progress) => {
    if (progress <= 0) return 0;
    if (progress >= 1) return 1;
    // The x of the curve only grows, so halving finds the place; 20 steps are exact to a millionth.
    let low = 0;
    let high = 1;
    for (let step = 0; step < 20; step++) {
      const middle = (low + high) / 2;
      if (coordinate(middle, x1, x2) < progress) low = middle;
      else high = middle;
    }
    return coordinate((low + high) / 2, y1, y2);
  };
}

/** Entrances, slides and the way back to the top. */
export const entranceCurve = cubicCurve(0.215, 0.61, 0.355, 1);
/** From one rest to another, by far the fastest on the way. */
export const swingCurve = cubicCurve(0.645, 0.045, 0.355, 1);
export const easeInCurve = cubicCurve(0.42, 0, 1, 1);
export const easeOutCurve = cubicCurve(0, 0, 0.58, 1);

function coordinate(t: number, first: number, second: number): number {
  const rest = 1 - t;
  return 3 * rest * rest * t * first + 3 * rest * t * t * second + t * t * t;
}
