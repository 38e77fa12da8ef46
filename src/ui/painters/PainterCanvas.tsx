import { useLayoutEffect, useRef, type CSSProperties } from 'react';
import { CanvasPainting } from './canvas-painting';
import type { PaintClock, Painter } from './painter';
import styles from './PainterCanvas.module.css';

export interface PaintSize {
  readonly width: number;
  readonly height: number;
}

export interface PainterCanvasProps<Fields extends object> {
  readonly painter: Painter<Fields>;
  readonly fields: Fields;
  /** Moves the picture. Without one it is drawn once. */
  readonly clock?: PaintClock | undefined;
  /** The size of the box. Without one the picture fills the nearest positioned parent. */
  readonly size?: PaintSize | undefined;
  /** Room around the box for glows and sparks, which takes no place in the layout. */
  readonly outset?: number;
  /** For quick lights without sharp edges: one pixel for each CSS pixel, a ninth of the work on most phones. */
  readonly isSoft?: boolean;
}

/** Shows what a painter draws, as decoration: it takes no touches and is silent for screen readers. */
export function PainterCanvas<Fields extends object>({
  painter,
  fields,
  clock,
  size,
  outset = 0,
  isSoft = false,
}: PainterCanvasProps<Fields>) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const painting = useRef<CanvasPainting<Fields>>(null);

  useLayoutEffect(() => {
    const current = new CanvasPainting<Fields>(canvas.current!, isSoft);
    painting.current = current;
    return () => current.dispose();
  }, [isSoft]);

  useLayoutEffect(() => {
    painting.current?.show({ painter, fields, clock, outset });
  });

  const style = {
    '--outset': `${outset}px`,
    ...(size && { '--width': `${size.width}px`, '--height': `${size.height}px` }),
  } as CSSProperties;
  return (
    <canvas
      ref={canvas}
      aria-hidden
      className={`${styles.canvas} ${size ? styles.sized : styles.filling}`}
      style={style}
    />
  );
}
