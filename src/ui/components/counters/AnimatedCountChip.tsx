/*
 * Joins a CounterChip, a CountIcon and a SlidingValueText into one live count. useCountChange
 * yields a new object for each change between known counts, and useBump answers each with two
 * animations, one on the chip's face and one on the icon. The slide of the digits runs separately,
 * inside SlidingValueText.
 */
import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useShouldReduceMotion } from '../../motion/reduced-motion';
import { glowCurve, pulseCurve } from './count-curves';
import { CounterChip } from './CounterChip';
import { CountIcon } from './CountIcon';
import { SlidingValueText } from './SlidingValueText';
import { tabularNumberStyle } from './tabular-number-style';
import { useCountChange, type CountChange } from './use-count-change';

const BUMP_MS = 560;
/** The browser goes straight from one step to the next; 20 ms apart that can't be told from a curve. */
const BUMP_STEPS = 28;
const TINT = 'var(--accent-deep)';

interface AnimatedCountChipProps {
  /**
   * Undefined means not known: "0" is shown, and going to or from it starts no bump.
   */
  readonly count: number | undefined;
  readonly isCompact?: boolean;
  readonly formatter?: ((count: number) => string | undefined) | undefined;
  readonly tooltip?: string | undefined;
  readonly onPress?: (() => void) | undefined;
}

/** A live number of people: it slides, its chip glows and its eye opens when it changes. */
export function AnimatedCountChip({
  count,
  isCompact = false,
  formatter,
  tooltip,
  onPress,
}: AnimatedCountChipProps) {
  const { face, icon } = useBump(useCountChange(count));
  const style = isCompact
    ? tabularNumberStyle(TINT, { fontSize: 14, fontWeight: 600 })
    : tabularNumberStyle(TINT);
  return (
    <CounterChip
      faceRef={face}
      tint={TINT}
      isCompact={isCompact}
      leading={<CountIcon ref={icon} size={isCompact ? 17 : 14} color={TINT} />}
      value={<SlidingValueText value={count} placeholder="0" style={style} formatter={formatter} />}
      tooltip={tooltip}
      onPress={onPress}
    />
  );
}

function useBump(change: CountChange | undefined) {
  const face = useRef<HTMLSpanElement>(null);
  const icon = useRef<SVGSVGElement>(null);
  const shouldReduceMotion = useShouldReduceMotion();

  // An effect event reads the current motion setting without being a dependency of the effect, so
  // switching that setting doesn't replay the last bump.
  const startBump = useEffectEvent((of: CountChange): readonly Animation[] => {
    if (shouldReduceMotion) return [];
    return [
      face.current!.animate({ '--bump': sample(glowCurve, of) }, BUMP_MS),
      icon.current!.animate({ '--pulse': sample(pulseCurve, of) }, BUMP_MS),
    ];
  });

  // Runs before the browser paints, so the new count is not seen at rest first. The cleanup
  // cancels the former bump; without it quick changes would pile up animations on the same
  // elements.
  useLayoutEffect(() => {
    if (change === undefined) return;
    const animations = startBump(change);
    return () => {
      for (const animation of animations) animation.cancel();
    };
  }, [change]);

  return { face, icon };
}

/**
 * Gives 29 keyframes, both ends included, which the browser spaces evenly: 560 ms / 28 = 20 ms.
 * For a rise the glow starts at "1", is about 0.35 at index 14 (0.5 ** 1.5) and ends at "0"; for a
 * fall it is "0" throughout.
 */
function sample(curve: typeof glowCurve, change: CountChange): string[] {
  return Array.from({ length: BUMP_STEPS + 1 }, (_step, index) =>
    String(curve(index / BUMP_STEPS, change)),
  );
}
