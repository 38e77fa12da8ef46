/*
 * Checks through a rendered component which listener `useListener` calls after a new render, and
 * that it calls none after the unmount.
 */
import { expect, test } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { Container } from './container';
import { source } from './provider';
import { ContainerContext, useListener } from './react';

test('a component hears of changes with its newest listener, until it goes away', async () => {
  // Filled in when the container builds the source, so that the test can change the value from
  // outside.
  let set = (_count: number): void => {};
  const countProvider = source<number>('count', (ref) => {
    set = (count) => ref.set(count);
    return 1;
  });
  const container = new Container();
  const heard: unknown[] = [];
  const { rerender, unmount } = await renderHook(
    (name = 'first') => useListener(countProvider, (...values) => heard.push([name, ...values])),
    {
      wrapper: ({ children }) => <ContainerContext value={container}>{children}</ContainerContext>,
    },
  );
  set(2);
  await rerender('second');
  set(3);
  await unmount();
  set(4);
  // Each entry holds the listener's name, the new value and the one before. The initial 1 is not
  // reported.
  expect(heard).toEqual([
    ['first', 2, 1],
    ['second', 3, 2],
  ]);
});
