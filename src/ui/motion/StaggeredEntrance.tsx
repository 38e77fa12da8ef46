import { useLayoutEffect, useRef, type ReactNode } from 'react';
import { animateEntrance } from './entrance';

const FIRST_MS = 260;
const MORE_PER_INDEX_MS = 40;

interface StaggeredEntranceProps {
  /** The later in the list, the slower the entrance. */
  readonly index: number;
  readonly className?: string;
  readonly children: ReactNode;
}

/** Fades its content in once, when it is first shown. It is short and quiet enough to do so under reduced motion too. */
export function StaggeredEntrance({ index, className, children }: StaggeredEntranceProps) {
  const element = useRef<HTMLDivElement>(null);
  const firstIndex = useRef(index);
  useLayoutEffect(() => {
    const duration = FIRST_MS + MORE_PER_INDEX_MS * firstIndex.current;
    const animation = animateEntrance(element.current!, { duration });
    return () => animation.cancel();
  }, []);
  return (
    <div ref={element} className={className}>
      {children}
    </div>
  );
}
