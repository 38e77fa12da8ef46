/*
 * Renders a page that blocks for 200 ms while it is built and checks that the start time of its
 * entrance isn't earlier than the end of that work.
 */
import { expect, test } from 'vitest';
import { renderPage } from '../../../dev/testing/render';
import { useSharedEntrance } from './shared-entrance';
import { StaggeredEntranceOnAnimation } from './StaggeredEntranceOnAnimation';

test('an entrance begins when its page is there to be seen, however long that took', async () => {
  // Infinity can't be reached, so the check fails until the content has been built.
  let builtAt = Infinity;
  function SlowContent() {
    const end = performance.now() + 200;
    while (performance.now() < end);
    builtAt = end;
    return 'content';
  }
  // Index 12 waits 720 ms before its 380 ms of movement, which leaves the poll time to find the
  // animation.
  function Page() {
    return (
      <StaggeredEntranceOnAnimation entrance={useSharedEntrance()} index={12} className="piece">
        <SlowContent />
      </StaggeredEntranceOnAnimation>
    );
  }
  const { screen } = await renderPage(<Page />);
  const piece = screen.container.querySelector('.piece')!;
  // A paused animation has a null start time, which becomes 0, and a missing one gives NaN; both
  // fail, so the poll goes on until the entrance has begun.
  await expect
    .poll(() => Number(piece.getAnimations()[0]?.startTime))
    .toBeGreaterThanOrEqual(builtAt);
});
