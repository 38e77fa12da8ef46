/*
 * Checks the two ways in which a failed page gets another try: the app is resumed, or the page
 * that covered it is popped. The test drives both by hand, through its own life cycle emitter and
 * the root navigator.
 */
import { expect, test, vi } from 'vitest';
import { renderPage } from '../../../dev/testing/render';
import { override } from '../../core/state/provider';
import { Emitter } from '../../core/stream';
import { lifeCycleProvider, type LifeCycleState } from '../../platform/life-cycle';
import { rootNavigatorProvider } from '../navigation/context';

test('a page that failed says so in the language of the user, and is tried again at each return', async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // React reports every failure there.
  // Read during render, so changing it shows nothing until the boundary renders the page again.
  let isBroken = true;
  function Page() {
    if (isBroken) throw new Error('broken page');
    return <p>whole again</p>;
  }
  const changes = new Emitter<LifeCycleState>();
  const lifeCycle = { current: 'resumed' as const, changes };
  const { screen, container } = await renderPage(<Page />, {
    language: 'pt-BR',
    overrides: [override(lifeCycleProvider, () => lifeCycle)],
  });
  const notice = screen.getByRole('alert');
  await expect.element(notice).toHaveTextContent('Volte ou abra');

  // The page is still broken, so this retry fails and the notice has to come back.
  changes.emit('resumed');
  await expect.element(notice).toBeVisible();
  isBroken = false;
  changes.emit('resumed');
  await expect.element(screen.getByText('whole again')).toBeVisible();

  isBroken = true;
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push(<Page />);
  await expect.element(notice).toBeVisible();
  void navigator.push(<p>above</p>);
  // Repaired while covered and without a 'resumed', so only the pop below can set off the retry.
  isBroken = false;
  await expect.element(screen.getByText('above')).toBeVisible();
  navigator.pop();
  await expect.poll(() => notice.query()).toBeNull();
  container.dispose();
});
