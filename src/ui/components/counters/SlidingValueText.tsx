import { useEffectEvent, useLayoutEffect, useRef, useState, type CSSProperties } from 'react';
import { ENTRANCE_EASING } from '../../motion/entrance';
import { useShouldReduceMotion } from '../../motion/reduced-motion';
import styles from './SlidingValueText.module.css';
import { useCountChange, type CountChange } from './use-count-change';

const SLIDE_MS = 260;
/** The entrance's way backwards: what leaves moves as if it came in on a film that is run back. */
const EXIT_EASING = 'cubic-bezier(0.645, 0, 0.785, 0.39)';

interface SlidingValueTextProps {
  readonly value: number | undefined;
  /** Shown while there is no value. */
  readonly placeholder: string;
  readonly style?: CSSProperties;
  /** Plain digits are shown where it gives nothing. */
  readonly formatter?: ((value: number) => string | undefined) | undefined;
}

/** A number that slides up when it grows and down when it falls. */
export function SlidingValueText({ value, placeholder, style, formatter }: SlidingValueTextProps) {
  const text = value === undefined ? placeholder : (formatter?.(value) ?? String(value));
  const change = useCountChange(value);
  const former = useFormerText(text, change !== undefined);
  const { arriving, leaving } = useSlide(former, change);
  return (
    <span className={styles.slot} style={style}>
      <span ref={arriving} className={styles.text}>
        {text}
      </span>
      {former !== undefined && (
        <span ref={leaving} className={styles.former} aria-hidden="true">
          {former.text}
        </span>
      )}
    </span>
  );
}

/** The text before the current one, for each change anew. Nothing slides before the first count has changed. */
function useFormerText(text: string, hasChanged: boolean): { readonly text: string } | undefined {
  const [last, setLast] = useState<{ text: string; former?: { readonly text: string } }>({ text });
  if (text === last.text) return last.former;
  const next = hasChanged ? { text, former: { text: last.text } } : { text };
  setLast(next);
  return next.former;
}

function useSlide(former: object | undefined, change: CountChange | undefined) {
  const arriving = useRef<HTMLSpanElement>(null);
  const leaving = useRef<HTMLSpanElement>(null);
  const shouldReduceMotion = useShouldReduceMotion();

  const startSlide = useEffectEvent((): readonly Animation[] => {
    if (shouldReduceMotion) return [];
    const below = change?.isRise === false ? '-100%' : '100%';
    const above = change?.isRise === false ? '100%' : '-100%';
    return [
      arriving.current!.animate(
        { transform: [`translateY(${below})`, 'none'] },
        { duration: SLIDE_MS, easing: ENTRANCE_EASING },
      ),
      arriving.current!.animate({ opacity: [0, 1] }, SLIDE_MS),
      leaving.current!.animate(
        { transform: ['none', `translateY(${above})`] },
        { duration: SLIDE_MS, easing: EXIT_EASING },
      ),
      // A longer text keeps its room until it is gone: without its last digit it would be another number.
      leaving.current!.animate(
        { opacity: [1, 0], width: ['max-content', 'max-content'] },
        SLIDE_MS,
      ),
    ];
  });

  useLayoutEffect(() => {
    if (former === undefined) return;
    const animations = startSlide();
    return () => {
      for (const animation of animations) animation.cancel();
    };
  }, [former]);

  return { arriving, leaving };
}
