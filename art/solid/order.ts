/*
 * Sorts faces for painting by splitting space again and again: one face is chosen as a cut, the
 * others go behind or before its plane, and each group is treated the same way until it is empty.
 * A stack takes the place of recursion. Faces that straddle the plane are clipped into two, so the
 * result can be longer than the input.
 */
import { type Vector, between, dot } from './vector.ts';

export interface Shard {
  readonly points: readonly Vector[];
  /**
   * Must point towards the viewer, since 'before' means the side it points to.
   */
  readonly normal: Vector;
  readonly color: string;
  readonly glows: boolean;
}

/**
 * Heights within this distance count as lying in the plane, so rounding doesn't split neighbours
 * that share an edge.
 */
const slack = 1e-4;
/** Faces tried as the next cut: enough to avoid most needless splits, few enough to be quick. */
const candidates = 7;

/**
 * Faces from back to front. Bodies may pass through each other: a face that lies on both sides of
 * another one's plane is cut in two. Every face must look towards the viewer.
 */
export function orderByDepth(shards: readonly Shard[]): Shard[] {
  const ordered: Shard[] = [];
  const open: (readonly Shard[] | Shard)[] = [shards];
  while (open.length > 0) {
    const next = open.pop()!;
    if (!isGroup(next)) {
      ordered.push(next);
      continue;
    }
    if (next.length === 0) continue;
    const cut = chooseCut(next);
    const { behind, before } = divide(next, cut);
    // The last one pushed is popped first, so everything behind is finished before the cut is
    // painted, and what lies before it comes last.
    open.push(before, cut, behind);
  }
  return ordered;
}

const isGroup = (item: readonly Shard[] | Shard): item is readonly Shard[] => Array.isArray(item);

function chooseCut(shards: readonly Shard[]): Shard {
  let best = shards[0]!;
  let bestCost = Infinity;
  // 30 faces give a step of 4 and 8 tries; below 14 the step is 1 and each face is tried.
  const step = Math.max(1, Math.floor(shards.length / candidates));
  for (let index = 0; index < shards.length; index += step) {
    const cut = shards[index]!;
    let [splits, balance] = [0, 0];
    for (const shard of shards) {
      const side = sideOf(shard, cut);
      if (side === 'both') splits++;
      else balance += side === 'behind' ? -1 : 1;
    }
    // A split weighs as much as an imbalance of 8: two splits with a balance of 3 cost 19 and lose
    // to a clean cut with a balance of 10.
    const cost = splits * 8 + Math.abs(balance);
    if (cost < bestCost) [best, bestCost] = [cut, cost];
  }
  return best;
}

function sideOf(shard: Shard, cut: Shard): 'before' | 'behind' | 'both' {
  const level = dot(cut.normal, cut.points[0]!);
  let [low, high] = [false, false];
  for (const point of shard.points) {
    const height = dot(cut.normal, point) - level;
    if (height > slack) high = true;
    else if (height < -slack) low = true;
  }
  if (low && high) return 'both';
  // A face in the cut's own plane counts as 'before' and is painted over it.
  return low ? 'behind' : 'before';
}

function divide(shards: readonly Shard[], cut: Shard) {
  const behind: Shard[] = [];
  const before: Shard[] = [];
  for (const shard of shards) {
    // Leaving the cut out makes each group smaller than the last, so the loop comes to an end.
    if (shard === cut) continue;
    const side = sideOf(shard, cut);
    if (side === 'behind') behind.push(shard);
    else if (side === 'before') before.push(shard);
    else {
      // Both halves stay in the old plane, so the copied normal still holds.
      behind.push({ ...shard, points: clip(shard.points, cut, -1) });
      before.push({ ...shard, points: clip(shard.points, cut, 1) });
    }
  }
  return { behind, before };
}

function clip(points: readonly Vector[], cut: Shard, sign: number): Vector[] {
  const level = dot(cut.normal, cut.points[0]!);
  const heights = points.map((point) => (dot(cut.normal, point) - level) * sign);
  return points.flatMap((point, index) => {
    const next = (index + 1) % points.length;
    const [here, there] = [heights[index]!, heights[next]!];
    const kept = here >= 0 ? [point] : [];
    // A corner on the plane goes to both halves and is itself the crossing, so no second point is
    // added there.
    if (here >= 0 === there >= 0 || here === 0 || there === 0) return kept;
    // Heights of 3 and -1 put the crossing at 3 / (3 - -1), three quarters of the way.
    return [...kept, between(point, points[next]!, here / (here - there))];
  });
}
