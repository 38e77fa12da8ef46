import { useLayoutEffect, useRef, type CSSProperties } from 'react';
import type { PaintClock } from './painter';
import styles from './PainterCanvas.module.css';
import { RemotePainting } from './remote-painting';
import type { WorkerFields, WorkerPainterName } from './worker-painting';

export interface WorkerPainterCanvasProps<Name extends WorkerPainterName> {
  readonly painter: Name;
  readonly fields: WorkerFields<Name>;
  /** Elapsed seconds. */
  readonly clock: PaintClock;
  /** Seconds after which nothing is left to be seen. */
  readonly duration?: number;
  /** As for `PainterCanvas`. */
  readonly outset: number;
  readonly isSoft?: boolean;
}

/**
 * A `PainterCanvas` over the nearest positioned parent that is drawn beside the page. It is for lights that move in every
 * frame and that many cards of a list have: however many there are, the page stays free for the user.
 */
export function WorkerPainterCanvas<Name extends WorkerPainterName>({
  painter,
  fields,
  clock,
  duration = Infinity,
  outset,
  isSoft = false,
}: WorkerPainterCanvasProps<Name>) {
  const place = useRef<HTMLSpanElement>(null);
  const painting = useRef<RemotePainting>(null);

  useLayoutEffect(() => {
    // A canvas can be given away only once, so each painting has its own.
    const canvas = document.createElement('canvas');
    canvas.className = `${styles.canvas} ${styles.filling}`;
    place.current!.append(canvas);
    const current = new RemotePainting(canvas, isSoft);
    painting.current = current;
    return () => {
      current.dispose();
      canvas.remove();
    };
  }, [isSoft]);

  useLayoutEffect(() => {
    painting.current?.show({ painter, fields, clock, duration, outset });
  });

  return <span ref={place} aria-hidden style={{ '--outset': `${outset}px` } as CSSProperties} />;
}
