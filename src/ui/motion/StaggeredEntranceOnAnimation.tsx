import { useLayoutEffect, useRef, type ReactNode } from 'react';
import { animateEntrance } from './entrance';
import type { SharedEntrance } from './shared-entrance';

const STEP_MS = 60;
const DURATION_MS = 380;
/** Whatever comes later enters with the last step: it is below the screen's edge anyway. */
const LAST_STEP = 12;

interface StaggeredEntranceOnAnimationProps {
  readonly entrance: SharedEntrance;
  readonly index: number;
  readonly className?: string;
  readonly children: ReactNode;
}

/** A piece of a shared entrance. What is added after its turn is in its place at once. */
export function StaggeredEntranceOnAnimation({
  entrance,
  index,
  className,
  children,
}: StaggeredEntranceOnAnimationProps) {
  const element = useRef<HTMLDivElement>(null);
  const step = Math.min(Math.max(index, 0), LAST_STEP);
  useLayoutEffect(() => {
    if (entrance === 'finished') return;
    const delay = step * STEP_MS;
    const animation = animateEntrance(element.current!, { duration: DURATION_MS, delay });
    if (entrance === 'waiting') animation.pause();
    else animation.startTime = entrance.startedAt;
    return () => animation.cancel();
  }, [entrance, step]);
  return (
    <div ref={element} className={className}>
      {children}
    </div>
  );
}
