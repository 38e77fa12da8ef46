import { useLayoutEffect, type RefObject } from 'react';
import { frameTime, type PaintClock } from './painter';
import { watchPresence, type Presence } from './presence';

/** What one part of a component does in each cycle. */
export interface Movement {
  /** The class of the part. */
  readonly part: string;
  readonly keyframes: Keyframe[];
  readonly seconds: number;
  readonly timing?: EffectTiming;
}

/**
 * Moves parts of a component in step with a clock that counts seconds. With nothing but `transform` and `opacity` in the
 * keyframes the browser does it without our code: however many there are, they take no time from the page.
 */
export function useClockAnimations(
  component: RefObject<Element | null>,
  clock: PaintClock,
  movements: readonly Movement[],
): void {
  useLayoutEffect(() => {
    const root = component.current!;
    const animations = movements.map(({ part, keyframes, seconds, timing }) =>
      root
        .getElementsByClassName(part)[0]!
        .animate(keyframes, { duration: seconds * 1000, iterations: Infinity, ...timing }),
    );
    let presence: Presence = 'covered';
    const follow = () => {
      const now = frameTime();
      const position = clock.valueAt(now) * 1000;
      for (const animation of animations) {
        if (presence === 'away') {
          // Even at rest an animation keeps a layer of its own, which costs memory and time in every frame of the page.
          animation.cancel();
        } else if (presence === 'seen' && clock.isRunningAt(now)) {
          animation.startTime = now - position;
        } else {
          animation.pause();
          animation.currentTime = position;
        }
      }
    };
    follow();
    const stopListening = clock.listen(follow);
    const stopWatching = watchPresence(root, (newPresence) => {
      presence = newPresence;
      follow();
    });
    return () => {
      stopListening();
      stopWatching();
      for (const animation of animations) animation.cancel();
    };
  }, [component, clock, movements]);
}
