import { useState } from 'react';

/** One change of a count: a new object each time, so that an effect can tell two changes apart. */
export interface CountChange {
  readonly isRise: boolean;
}

/** The last change from one known count to another. A count that appears or goes away has not changed. */
export function useCountChange(count: number | undefined): CountChange | undefined {
  const [last, setLast] = useState<{ count: number | undefined; change?: CountChange }>({ count });
  if (count === last.count) return last.change;
  const hasChanged = count !== undefined && last.count !== undefined;
  const next = hasChanged ? { count, change: { isRise: count > last.count! } } : { ...last, count };
  setLast(next);
  return next.change;
}
