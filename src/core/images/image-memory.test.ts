/*
 * Loads 500 covers through a memory of 200 pictures: each find moves the avatar to the end of the
 * order, so cover 0 is released instead.
 */
import { expect, test } from 'vitest';
import { ImageMemory } from './image-memory';

test('what is shown again and again stays, however much else comes by', async () => {
  const memory = new ImageMemory({
    load: async () => new Blob(['picture']),
    remove: async () => {},
  });
  await memory.load('avatar');
  for (let index = 0; index < 500; index++) {
    await memory.load(`cover ${index}`);
    expect(memory.find('avatar')).toBeDefined();
  }
  expect(memory.find('cover 0')).toBeUndefined();
});
