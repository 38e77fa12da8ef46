/*
 * Checks that a throwing listener doesn't keep the value from the next one, and that its error is
 * thrown later from a microtask.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Emitter } from './stream';

afterEach(() => void vi.unstubAllGlobals());

test('a listener that fails keeps no value from the others, and its error is not lost', () => {
  const later: (() => void)[] = [];
  // Collects the work without running it, so the error can be examined below.
  vi.stubGlobal('queueMicrotask', (work: () => void) => later.push(work));
  const emitter = new Emitter<number>();
  const heard: number[] = [];
  emitter.listen((value) => {
    if (value === 1) throw new Error('broken listener');
  });
  emitter.listen((value) => heard.push(value));
  emitter.emit(1);
  emitter.emit(2);
  expect(heard).toEqual([1, 2]);
  expect(later.length).toBe(1);
  expect(later[0]).toThrow('broken listener');
});
